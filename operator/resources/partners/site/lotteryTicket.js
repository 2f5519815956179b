import { askPlayer } from './partner.js'

/** The player's tickets, newest first; undefined for a guest. */
export async function askTickets() {
  const { accountId, token } = await askPlayer()
  if (!token) return undefined
  const player = new URLSearchParams({ gameAccount: accountId, token })
  const response = await fetch(`/cache/user/getTickets?${player}`)
  const { userTickets = [] } = await response.json()
  return userTickets
}

/** The receipt's page, which learns from its address which ticket it shows. */
export async function receiptAddress({ lotteryId, token, transactionId }) {
  const { accountId } = await askPlayer()
  return `/nivarra/vetrina/ricevuta?${new URLSearchParams({
    IDConcorso: lotteryId,
    IDContoGioco: accountId,
    Token: token,
    IDTransazione: transactionId,
    ticketIndex: 0,
    showPrintButton: false,
  })}`
}

export const pictureOf = ({ backgroundIndex }) =>
  `/games_remote_asset/receipt/img/img-${backgroundIndex}.png`
