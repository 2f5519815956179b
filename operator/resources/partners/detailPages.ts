/*
 * Builds the markup that shows one bought play or lottery ticket, and the partner page around it.
 * `slipDetail` and `ticketDetail` return fragments that can serve as the content of `detailPage`.
 * Without content the page opens with a waiting line and sends `ask`; when the app answers,
 * site/detail.js posts the answer to the page's own address and puts the returned markup into
 * `#detail`.
 */
import type { Answer } from '../../answers'
import { inRome } from '../../clock'
import type { DorabellaPlay } from '../../plays/dorabella'
import type { TenMarboPlay } from '../../plays/dieciEmarbo'
import type { MarboPlay } from '../../plays/marbo'
import { sum } from '../../plays/playValues'
import type { PlayedDraw, Slip } from '../../Slip'
import type { LotteryTicket } from '../../services/lotteryService'
import { partnerDocument } from './partnerDocument'

const GAMES = {
  DIECIEMARBO: { name: '10eMarbo', colours: 'is-10emarbo' },
  MARBO: { name: 'Marbo', colours: 'is-marbo' },
  DORABELLA: { name: 'Dorabella', colours: 'is-dorabella' },
}

/** What anybody sees but the owner. */
export const ACCESS_DENIED = '<h1>Accesso negato</h1><p>Accedi di nuovo e riapri la giocata.</p>'

/** The page of one play. Without its content it asks the app who plays, with this message. */
export function detailPage(
  resourceHost: string,
  title: string,
  { content, ask }: { content?: string; ask: object },
): Answer {
  // The empty `start` matters when the content is there: leaving it out would bring in the default
  // reports LOADED and READY.
  return partnerDocument(resourceHost, {
    title,
    script: 'detail',
    content: `<link rel="stylesheet" href="/partner/detail.css">
<section id="detail">${content ?? '<p role="status">Un momento…</p>'}</section>`,
    start: content ? [] : [ask],
  })
}

export function slipDetail(slip: Slip): string {
  const { name, colours } = GAMES[slip.game]
  const draws = slip.receipts.flatMap((receipt) => receipt.draws)
  const rows = combinationsOf(slip).map((numbers) => `<ul class="numbers">${items(numbers)}</ul>`)
  return `${verdict(draws)}
<section class="play ${colours}">
  <div class="play__front"><h2>${slip.variant ? 'Marbo Più' : name}</h2>${rows.join('')}</div>
  ${pairs(draws.map((draw) => [drawText(draw), outcomeText(draw)]))}
</section>
${pairs([
  ['Importo', euro(slip.priceCents)],
  ['Data giocata', momentText(slip.boughtAt)],
  ['ID giocata', slip.id],
])}`
}

export function ticketDetail(ticket: LotteryTicket, outcome: string): string {
  const { lotteryCode, backgroundIndex, purchaseTimestamp, transactionId } = ticket
  return `<h1>Biglietto ${lotteryCode}</h1>
<div class="picture-card picture-card--wide"><img src="/games_remote_asset/receipt/img/img-${backgroundIndex}.png" alt=""></div>
${pairs([
  ['Esito', outcome],
  ['Data acquisto', momentText(purchaseTimestamp)],
  ['ID transazione', transactionId],
])}`
}

/**
 * Adds up the wins before it looks at the wait: with one draw won at 500 cents and another still
 * NON_NOTO the title is "Per ora stai vincendo 5,00 €", and once that other one loses it is "Hai
 * vinto 5,00 €".
 */
function verdict(draws: PlayedDraw[]): string {
  const isRunning = draws.some(({ outcome }) => outcome === 'NON_NOTO')
  const winCents = sum(draws.map((draw) => draw.winCents))
  if (winCents > 0) {
    const title = isRunning ? 'Per ora stai vincendo' : 'Hai vinto'
    return `<h1 class="verdict verdict--won">${title} <b class="amount">${euro(winCents)}</b></h1>`
  }
  return `<h1 class="verdict">${isRunning ? 'In attesa dell’estrazione' : 'Non hai vinto'}</h1>`
}

/**
 * `game` tells which type `play` has, hence the casts. The last line takes whatever is neither
 * Marbo nor Dorabella as 10eMarbo and wraps its single row, so a new game needs a branch here as
 * well as an entry in `GAMES`.
 */
function combinationsOf({ game, play }: Slip): number[][] {
  if (game === 'MARBO') return (play as MarboPlay).groups
  if (game === 'DORABELLA') return (play as DorabellaPlay).combinations.map(({ numeri }) => numeri)
  return [(play as TenMarboPlay).numbers]
}

function drawText({ type, heldAt, numberOfDay, wheel }: PlayedDraw): string {
  const number = type === 'FREQUENTE' ? `n° ${numberOfDay} ` : ''
  const place = wheel ? `, ${wheel[0]}${wheel.slice(1).toLowerCase()}` : ''
  return `${number}${momentText(heldAt)}${place}`
}

function outcomeText({ outcome, winCents }: PlayedDraw): string {
  // The object is built before the lookup, so `euro` also runs for draws that are lost or still to
  // come.
  return { VINCENTE: euro(winCents), PERDENTE: 'Non vincente', NON_NOTO: 'Da estrarre' }[outcome]
}

const items = (texts: readonly (string | number)[]) =>
  texts.map((text) => `<li>${text}</li>`).join('')

/** Terms and what is said of them. */
const pairs = (rows: readonly (readonly [string, string])[]) =>
  `<dl class="pairs">${rows.map(([term, fact]) => `<dt>${term}</dt><dd>${fact}</dd>`).join('')}</dl>`

const momentText = (momentMs: number) => inRome(momentMs).toFormat("dd/MM/yyyy 'ore' HH:mm")

/**
 * The value "always" asks for the thousands point even in four-digit amounts, so 123450 cents
 * reads 1.234,50 €.
 */
const euro = (cents: number) =>
  `${(cents / 100).toLocaleString('it-IT', { minimumFractionDigits: 2, useGrouping: 'always' })} €`
