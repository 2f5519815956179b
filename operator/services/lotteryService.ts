/*
 * Sells online lottery tickets, lists them with their outcome, shows their receipts and pays the
 * prize after the draw. A purchase passes through session, sale, stock and payment checks before
 * anything is changed; then the number on sale is replaced, the ticket is put first in the
 * player's list, and its settlement is handed to the operator's slips for the time of the draw.
 * Tickets and numbers on sale live in memory for each call of the service. Outcomes are not
 * stored: they follow from the clock, the time of purchase and the one winning code.
 */
import { randomUUID } from 'node:crypto'
import { toEuro } from '../../src/core/displayFilters/amounts'
import type { Account } from '../Account'
import { Answer, html, OK } from '../answers'
import { inRome } from '../clock'
import type { Operator } from '../Operator'
import type { Handler, OperatorRequest } from '../OperatorRequest'
import { lotteryPicture } from '../resources/lotteryPicture'
import { lotteryYear, soldDaysAgo } from '../resources/lotteryYear'
import { ACCESS_DENIED, detailPage, ticketDetail } from '../resources/partners/detailPages'
import {
  lotteryReceipt,
  lotteryShop,
  lotteryTickets,
  TICKET_PRICE_CENTS,
} from '../resources/partners/lotteryPages'
import { refusal } from './partners/refusal'

/**
 * The time of purchase also decides which final draw the ticket belongs to.
 */
export interface LotteryTicket {
  lotteryCode: string
  /** Which picture the ticket bears. */
  backgroundIndex: number
  purchaseTimestamp: number
  lotteryId: string
  transactionId: string
  /** Opens the ticket's receipt. */
  token: string
}

/**
 * The ticket list and the picture are served on both hosts, the receipt on the partner host alone.
 */
const TICKETS_PATH = '/cache/user/getTickets'
const RECEIPT_PATH = '/receipt/ricevuta.html'
const PICTURE_PATH = '/games_remote_asset/receipt/img/img-:index.png'

/** On sale at the start, each with the picture of its place. */
const FIRST_CODES = ['B 310466', 'D 720158', 'G 045927', 'H 668301']
/** The one of them that the final draw will favour. */
const WINNER = { code: 'G 045927', prizeCents: 2_000_000 }

/** Giulia's tickets with their age in days, newest first. The last is among her movements, too. */
const SAMPLE_TICKETS = { 'M 771205': 3, 'C 090342': 18, 'A 518663': 40, 'F 204817': 75 }

/** The national lottery's own service: the tickets that a player has bought online. */
export function lotteryService(operator: Operator) {
  // A player's list is filled at first use by ticketsOf, so read it through that function and not
  // from the map.
  const tickets = new Map<Account, LotteryTicket[]>()
  // A copy, because buying overwrites its places and the constant is shared by all operators.
  const codesOnSale = [...FIRST_CODES]
  const isOnSale = () => !lotteryYear(inRome(operator.clock.now())).isFinalDrawn

  // A session opened for another platform counts as none, even when its token and account match.
  function findPlayer(token: unknown, accountId: unknown): Account | undefined {
    const session = operator.accounts.session(token, accountId)
    return session?.platform === 'KDV' ? session.account : undefined
  }

  // The array is stored and returned itself, so what a caller adds to it stays. The samples are
  // dated from the clock at the first call and are not made again.
  function ticketsOf(account: Account): LotteryTicket[] {
    const owned = tickets.get(account) ?? sampleTickets(account, operator.clock.now())
    tickets.set(account, owned)
    return owned
  }

  // The outcome is added to copies at each request. The copies carry the ticket's token, which the
  // receipt asks for.
  function getTickets({ gameAccount, token }: Record<string, unknown>) {
    const account = findPlayer(token, gameAccount)
    if (!account) return { success: false }
    const userTickets = ticketsOf(account).map((one) => ({ ...one, esito: outcomeText(one) }))
    return { success: true, userTickets }
  }

  // Nothing is awaited between the checks and the changes, so two requests cannot take the same
  // number.
  function buy({ fields }: OperatorRequest) {
    const account = findPlayer(fields.token, fields.accountId)
    if (!account) return refusal('SESSIONE_NON_VALIDA')
    if (!isOnSale()) return refusal('VENDITA_CHIUSA')
    const ticketId = String(fields.biglietto)
    const place = codesOnSale.indexOf(ticketId)
    if (place === -1) return refusal('BIGLIETTO_VENDUTO')
    // Paying is the last check because it already takes the money; a refusal after it would leave
    // the player charged.
    if (!account.pay('KDV', TICKET_PRICE_CENTS)) return refusal('CREDITO_INSUFFICIENTE')
    // The new number takes the same place, so the shop keeps its length and the place still tells
    // the picture.
    codesOnSale[place] = codeAfter(ticketId)

    const at = operator.clock.now()
    const owned = ticketsOf(account)
    // Counts before the ticket is added: Giulia has four samples, so her first purchase is number
    // 5 and its transaction id does not repeat one of theirs.
    const biglietto = newTicket(account, ticketId, at, place, owned.length + 1)
    owned.unshift(biglietto)
    const bought = { type: 'GIOCATA', title: 'Giocata Nivarra', game: 'NV' } as const
    account.addMovement({ ...bought, at, amountCents: -TICKET_PRICE_CENTS, ticketId })
    const drawAt = drawAtOf(biglietto)
    // Bought tickets are handed over for settlement, the samples are not. The time of the draw is
    // passed on, so that the win is dated by the draw.
    operator.slips.settleAt(drawAt, () => payOut(account, biglietto, drawAt))
    return { ...OK, biglietto }
  }

  function outcomeText(ticket: LotteryTicket): string {
    const drawAt = drawAtOf(ticket)
    // At the very moment of the draw the ticket counts as drawn.
    const isDrawn = operator.clock.now() >= drawAt
    if (!isDrawn) return `Si estrae il ${inRome(drawAt).toFormat('d MMMM yyyy')}`
    const winCents = prizeCentsOf(ticket)
    return winCents ? `Hai vinto ${toEuro(winCents)} €` : 'Non vincente'
  }

  /** The receipt is shown to who knows the ticket's own token. */
  function receiptFor(accountId: unknown, token: unknown, transactionId: unknown): string {
    const account = operator.accounts.list().find(({ id }) => id === accountId)
    const ticket = account && ticketsOf(account).find((one) => one.transactionId === transactionId)
    return ticket && ticket.token === token
      ? ticketDetail(ticket, outcomeText(ticket))
      : ACCESS_DENIED
  }

  // Without a Token in the address no receipt is looked up, and the page gets only the message to
  // ask with.
  function openReceipt({ query: { IDContoGioco, Token, IDTransazione } }: OperatorRequest) {
    return detailPage(resourceHost(), 'Ricevuta Nivarra', {
      content: Token && receiptFor(IDContoGioco, Token, IDTransazione),
      ask: { channelMessage: 'VETRINANIVRA-DETAIL', action: 'ASK-CREDENTIAL' },
    })
  }

  // Reads the origin at each call. openReceipt stands above this line but runs only for requests,
  // when the constant is set.
  const resourceHost = () => `${operator.origin}/app/`
  operator.answerPartner('GET', '/nivarra/vetrina/', () =>
    lotteryShop(resourceHost(), isOnSale() ? codesOnSale : undefined),
  )
  operator.answerPartner('GET', '/nivarra/vetrina/biglietti', () =>
    lotteryTickets(resourceHost(), isOnSale()),
  )
  operator.answerPartner('GET', '/nivarra/vetrina/ricevuta', () =>
    lotteryReceipt(resourceHost(), isOnSale()),
  )
  operator.answerPartner('POST', '/nivarra/acquista', buy)
  operator.answerPartner('GET', RECEIPT_PATH, openReceipt)
  // The transaction still comes from the address here, while account and token come from the body.
  operator.answerPartner('POST', RECEIPT_PATH, ({ query, fields }) =>
    html(receiptFor(fields.accountId, fields.token, query.IDTransazione)),
  )

  const handlers: [method: 'GET' | 'POST', path: string, handler: Handler][] = [
    ['GET', TICKETS_PATH, ({ query }) => getTickets(query)],
    ['POST', TICKETS_PATH, ({ fields }) => getTickets(fields)],
    ['GET', PICTURE_PATH, ({ params }) => picture(Number(params.index))],
  ]
  for (const handler of handlers) {
    operator.answerPartner(...handler)
    // The app itself looks for the lottery where it finds every host of a local build.
    operator.answer(...handler)
  }
}

const picture = (index: number) => new Answer(200, 'image/svg+xml', lotteryPicture(index))

/**
 * Goes by the purchase and not by the present, so an old ticket keeps its own draw when a new
 * edition begins.
 */
const drawAtOf = ({ purchaseTimestamp }: LotteryTicket) =>
  lotteryYear(inRome(purchaseTimestamp)).finalDrawAt

const prizeCentsOf = ({ lotteryCode }: LotteryTicket) =>
  lotteryCode === WINNER.code ? WINNER.prizeCents : 0

/**
 * A ticket without a prize leaves neither a credit nor a movement.
 */
function payOut(account: Account, ticket: LotteryTicket, at: number) {
  const amountCents = prizeCentsOf(ticket)
  if (!amountCents) return
  account.credit('KDV', amountCents)
  const won = { type: 'VINCITA', title: 'Vincita Nivarra', game: 'NV' } as const
  account.addMovement({ ...won, at, amountCents, ticketId: ticket.lotteryCode })
}

/** Takes the place of a sold number. In these steps a series comes to its end before it repeats. */
function codeAfter(code: string): string {
  const [series, number] = code.split(' ')
  // H 929027 goes on to 1059390, which wraps to H 059390; the padding restores the leading zero.
  return `${series} ${String((Number(number) + 130_363) % 1_000_000).padStart(6, '0')}`
}

/**
 * Only Giulia starts with tickets. Index and count run down from 4 to 1, so the oldest has the
 * lowest transaction number although the newest comes first.
 */
function sampleTickets(account: Account, now: number): LotteryTicket[] {
  if (account.username !== 'giulia') return []
  return Object.entries(SAMPLE_TICKETS).map(([code, ageDays], index, all) =>
    newTicket(account, code, soldDaysAgo(ageDays, now), all.length - index, all.length - index),
  )
}

function newTicket(
  { id }: Account,
  lotteryCode: string,
  purchaseTimestamp: number,
  backgroundIndex: number,
  count: number,
): LotteryTicket {
  const transactionId = `NV${id}${count}`
  const token = randomUUID()
  return { lotteryCode, backgroundIndex, purchaseTimestamp, lotteryId: 'NV1', transactionId, token }
}
