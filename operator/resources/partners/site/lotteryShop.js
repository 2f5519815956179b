/* global document */
import { receiptAddress } from './lotteryTicket.js'
import { askPlayer, askService, openPage, REFUSALS, send } from './partner.js'

const cards = [...document.querySelectorAll('[data-code]')]
const buy = document.querySelector('#buy')

for (const card of cards) {
  // Pressing one card releases the others, because setAttribute writes the comparison as "true" or
  // "false". The purchase finds its ticket by that "true".
  card.onclick = () => cards.forEach((one) => one.setAttribute('aria-pressed', one === card))
}

buy.onclick = async () => {
  if (!(await askPlayer()).token) return send({ stato: 'login' })
  const { code } = document.querySelector('[aria-pressed=true]').dataset
  buy.disabled = true
  // The chosen code joins the player's credentials in askService. The button stays disabled until
  // the answer, so a second press cannot buy twice.
  const { messaggio, biglietto } = await askService('/nivarra/acquista', { biglietto: code })
  buy.disabled = false
  document.querySelector('[role=status]').textContent = messaggio ? REFUSALS[messaggio] : ''
  if (biglietto) openPage(await receiptAddress(biglietto))
}
