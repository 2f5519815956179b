/*
 * Builds three pages of the national lottery: the shop, the receipt of one ticket and the player's
 * tickets. They share the buttons that lead from one to another, and `partnerDocument` wraps each
 * with its script. Whether the sale runs reaches the shop as the presence of `codes`, the other
 * two as `isOnSale`.
 */
import type { Answer } from '../../answers'
import { button, partnerDocument } from './partnerDocument'

/** What a ticket of the national lottery costs online. */
export const TICKET_PRICE_CENTS = 500

/**
 * The position on the shelf picks the picture and the first choice: index 0 gets img-0.png and is
 * the card that starts pressed.
 */
const ticketCard = (code: string, index: number) =>
  `<button type="button" class="picture-card picture-card--wide" data-code="${code}" aria-pressed="${index === 0}">
  <img src="/games_remote_asset/receipt/img/img-${index}.png" alt=""><b>${code}</b>
</button>`

const toTickets = button(
  'I tuoi biglietti',
  { open: '/nivarra/vetrina/biglietti' },
  'class="btn btn--secondary btn--wide"',
)
const toShop = (label: string, isOnSale: boolean) =>
  isOnSale ? button(label, { open: '/nivarra/vetrina/' }, 'class="btn btn--quiet btn--wide"') : ''

const guest = `<div id="guest" hidden>
  <p>Accedi per vedere i tuoi biglietti.</p>
  ${button('Accedi', { message: '{"stato":"login"}' }, 'class="btn btn--wide"')}
</div>`

/**
 * Price and date are written out here; a new `TICKET_PRICE_CENTS` does not reach this text, where
 * 500 cents reads 5 €.
 */
const sale = (codes: readonly string[]) => `<h1>Scegli il tuo biglietto</h1>
<p>Si estrae il 6 gennaio. Un biglietto costa 5&nbsp;€.</p>
<div class="shelf">${codes.map(ticketCard).join('\n')}</div>
<button type="button" class="btn btn--wide" id="buy">Acquista a 5 €</button>
<p role="status"></p>`

const CLOSED = `<h1>La vendita è chiusa</h1>
<p>I biglietti della prossima edizione si acquistano dal 1° ottobre.</p>`

/** Without numbers on sale it only leads to the player's own tickets. */
export function lotteryShop(resourceHost: string, codes?: readonly string[]): Answer {
  // Undefined `codes` give the closed text and no script name, so `partnerDocument` loads its
  // default, partner.js. An empty list still counts as on sale, with an empty shelf.
  return partnerDocument(resourceHost, {
    title: 'Nivarra',
    game: 'nivarra',
    script: codes && 'lotteryShop',
    content: `${codes ? sale(codes) : CLOSED}
${toTickets}`,
    messages: {
      'Apri i biglietti della ricevitoria': { type: 'OPEN-SECTION', url: 'vetrinaBigliettiSF' },
      'Apri il sito di Cardessa': { type: 'OPEN-LINK-EXT', url: 'https://cardessa.example' },
      'Chiedi chi gioca': { action: 'ASK-CREDENTIAL' },
      Chiudi: { type: 'CLOSE' },
    },
  })
}

export function lotteryReceipt(resourceHost: string, isOnSale: boolean): Answer {
  // The login block and the receipt both arrive hidden, so at first the page shows neither.
  return partnerDocument(resourceHost, {
    title: 'Ricevuta Nivarra',
    game: 'nivarra',
    script: 'lotteryReceipt',
    content: `<h1>Il tuo biglietto</h1>
${guest}
<section id="receipt" hidden>
  <button type="button" class="picture-card picture-card--wide" aria-label="Mostra il biglietto a tutto schermo"><img alt=""></button>
  <dl class="facts"></dl>
</section>
${toTickets}
${toShop('Compra un altro biglietto', isOnSale)}`,
    messages: { 'Torna all’inizio': { action: 'dettaglio' } },
  })
}

export function lotteryTickets(resourceHost: string, isOnSale: boolean): Answer {
  return partnerDocument(resourceHost, {
    title: 'I tuoi biglietti Nivarra',
    game: 'nivarra',
    script: 'lotteryTickets',
    content: `<h1>I tuoi biglietti</h1>
${guest}
<p id="none" hidden>Non hai ancora biglietti.</p>
<div class="shelf"></div>
${toShop('Compra un biglietto', isOnSale)}`,
  })
}
