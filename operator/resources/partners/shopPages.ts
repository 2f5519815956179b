/*
 * Builds the shop finder: a list of shops with filters, and a hidden section for a single shop,
 * with a proposed play and four banners. Each card carries its shop's id and service codes as
 * data. What the buttons say to the app is prepared here as JSON text, in messages whose types
 * begin with "APP.".
 */
import type { Answer } from '../../answers'
import { SHOPS } from '../shops'
import { button, partnerDocument } from './partnerDocument'

/** Services of a shop, by the code that a filter names. */
const SERVICES = { wil: 'WIFI', mcp: 'PREMIUM' }

/**
 * Feeds both the saved play and the list on the page, so the player sees the numbers that go into
 * the cart.
 */
const PROPOSED_NUMBERS = [9, 18, 27, 54, 81]
/**
 * Shared by the three kinds of draw in `PROPOSAL`. FREQUENTE spreads it first and then sets
 * `selezionata`; the other way round the spread would set it back to false.
 */
const NOT_CHOSEN = { selezionata: false, numeroMultiple: 1, numeroAbbonamenti: 1 }
/** A play as the app keeps it: a text whose members stand in the order of its games. */
const PROPOSAL = JSON.stringify({
  numeri: PROPOSED_NUMBERS,
  importo: 100,
  estrazioni: {
    FREQUENTE: { ...NOT_CHOSEN, selezionata: true },
    MARBO: NOT_CHOSEN,
    IMMEDIATA: NOT_CHOSEN,
  },
  numeroSpeciale: false,
  doppioOro: false,
  numeroGong: null,
  tipo: 'DIECIEMARBO',
})

const ARROW =
  '<svg class="icon" viewBox="0 0 24 24" aria-hidden="true"><path d="M5 12h14M12 5l7 7-7 7"/></svg>'

const tags = (business: readonly (keyof typeof SERVICES)[]) =>
  business.map((code) => `<b class="tag">${SERVICES[code]}</b>`).join('')

/**
 * Writes the service codes twice: raw in `data-services`, as in "wil mcp", and as the names WIFI
 * and PREMIUM for the reader.
 */
const shopCard = ({ id_ps, categoria, indirizzo, business }: (typeof SHOPS)[number]) =>
  `<li><button type="button" class="near-pdv-card" data-shop="${id_ps}" data-services="${business.join(' ')}">
  <b>${categoria}</b>${ARROW}
  <span>${indirizzo}</span>
  <span class="near-pdv-card__tags">${tags(business)}<i></i></span>
</button></li>`

/**
 * A `code` has to be a key of `SERVICES` to match what the cards carry; "Tutti" passes none.
 */
const filter = (label: string, code = '') =>
  `<button type="button" data-filter="${code}">${label}</button>`

/**
 * Wraps the action in an APP.OPENBANNER message, so the app finds the actual command one level
 * down, in `params.action`.
 */
function banner(resourceHost: string, picture: string, alt: string, action: object): string {
  const message = JSON.stringify({ type: 'APP.OPENBANNER', params: { action } })
  const image = `<img src="${resourceHost}info/assets/img/banner/${picture}.svg" alt="${alt}">`
  return button(image, { message }, 'class="offer"')
}

/** The shops, the nearest first once the app has said where the player is, and the page of each. */
export function shopFinder(resourceHost: string, partnerOrigin: string): Answer {
  const banners = [
    banner(resourceHost, 'varur-ezaz', 'Gioca a 10eMarbo', {
      type: 'OPEN-SECTION',
      target: '10eMarbo',
    }),
    banner(resourceHost, 'gran-pavese', 'Prova Gran pavese', {
      type: 'OPEN-GAME-SCF',
      target: 'vetrinaSF',
      idGioco: 11080,
    }),
    banner(resourceHost, 'nivarra', 'Il sito di Nivarra', {
      type: 'OPEN-LINK-EXT',
      target: `${partnerOrigin}/nivarra`,
    }),
    banner(resourceHost, 'misura', 'Gioca con misura', {
      type: 'OPEN-LINK-INT',
      target: 'info/pages/generiche/gioco-responsabile.html',
    }),
  ]
  // `PROPOSAL` is text already, so it is encoded a second time inside APP.SAVECARD: whoever
  // decodes the message still finds a string in `proposal`.
  return partnerDocument(resourceHost, {
    title: 'Punti vendita',
    script: 'shopFinder',
    start: [{ type: 'APP.INIT' }],
    content: `<link rel="stylesheet" href="/partner/shopFinder.css">
<section id="shops">
  <div class="segment" role="group" aria-label="Servizi">
    ${filter('Tutti')}${filter('WIFI', 'wil')}${filter('PREMIUM', 'mcp')}
  </div>
  <p id="place" aria-live="polite"></p>
  <button type="button" class="btn btn--secondary btn--wide" id="locate" hidden>Usa la mia posizione</button>
  <ul>${SHOPS.map(shopCard).join('\n')}</ul>
</section>
<section id="shop" hidden>
  <button type="button" class="link" id="back"><span>Tutti i punti vendita</span></button>
  <div><h1></h1><p></p></div>
  <div class="card is-10emarbo">
    <h2>La schedina del giorno</h2>
    <ul class="numbers">${PROPOSED_NUMBERS.map((number) => `<li>${number}</li>`).join('')}</ul>
    <p class="hint">10eMarbo, prossima estrazione 5 minuti: 1&nbsp;€</p>
    ${button(
      'Aggiungi al carrello',
      { message: JSON.stringify({ type: 'APP.SAVECARD', params: { proposal: PROPOSAL } }) },
      'class="btn btn--wide"',
    )}
    <p role="status"></p>
    ${button('Apri il carrello', { message: '{"type":"APP.OPENCART"}' }, 'class="btn btn--secondary btn--wide"')}
  </div>
  ${banners.join('\n')}
</section>`,
    messages: {
      'Apri il sito di Cardessa': {
        type: 'APP.OPENURL',
        params: { type: 'external', url: `${partnerOrigin}/cardessa` },
      },
      'Apri le notizie': { type: 'APP.OPENURL', params: { type: 'internal', url: 'nivarra' } },
      'Apri il menu': { type: 'APP.MENU' },
      'Torna indietro': { type: 'APP.BACK' },
    },
  })
}
