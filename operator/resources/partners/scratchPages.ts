/*
 * Builds the pages of the scratch tickets in two branches: games played online and tickets
 * scratched in a shop. Each branch has a shelf, whose cards come from `SCRATCH_GAMES`, and a page
 * for the one game that the caller passes in. Prices stay in cents until `euro` writes them.
 */
import type { Answer } from '../../answers'
import { button, partnerDocument } from './partnerDocument'
import { SCRATCH_GAMES, type ScratchGame } from './scratchGames'

/**
 * `digits` is a minimum: 500 cents reads 5,00 €, and with 0 a prize of 50000000 cents reads
 * 500.000 €, though odd cents would still show. The fixed space keeps amount and sign on one line.
 */
const euro = (cents: number, digits = 2) =>
  `${(cents / 100).toLocaleString('it-IT', { minimumFractionDigits: digits })}&nbsp;€`

const HEART =
  '<svg class="icon" viewBox="0 0 24 24"><path d="M2 9.5a5.5 5.5 0 0 1 9.591-3.676.56.56 0 0 0 .818 0A5.49 5.49 0 0 1 22 9.5c0 2.29-1.5 4-3 5.5l-5.492 5.313a2 2 0 0 1-3 .019L5 15c-1.5-1.5-3-3.2-3-5.5"/></svg>'

/** A ticket that leads to its own page. */
function scratchCard(resourceHost: string, game: ScratchGame, open: string): string {
  const { name, picture, priceCents } = game
  const face = `<img src="${resourceHost}info/assets/img/scalfito/${picture}.svg" alt=""><b>${name}</b>
<span class="hint">${euro(priceCents)}</span>`
  // `button` escapes the values in its data but takes the label as markup, which is what lets a
  // picture stand in it.
  return button(face, { open }, 'class="picture-card"')
}

/**
 * Takes the address as a function of the id, so both branches share the cards: 11081 opens
 * /scalfito/online/giochi/11081?mode=tryGame on one shelf and /scalfito/biglietti/giochi/11081 on
 * the other.
 */
const shelf = (resourceHost: string, open: (id: number) => string) =>
  `<div class="shelf">
${SCRATCH_GAMES.map((game) => scratchCard(resourceHost, game, open(game.id))).join('\n')}
</div>`

/**
 * The path follows `resourceHost` directly, so the host has to end with a slash.
 */
const picture = (resourceHost: string, { picture: file }: ScratchGame) =>
  `<div class="picture-card picture-card--wide"><img src="${resourceHost}info/assets/img/scalfito/${file}.svg" alt=""></div>`

export function onlineShelf(resourceHost: string): Answer {
  // Without a script of its own the shelf runs partner.js and sends the default reports. Its
  // messages name their command in `action`, where the lottery shop has `type` for the same two
  // commands.
  return partnerDocument(resourceHost, {
    title: 'Scalfito online',
    game: 'scalfito',
    content: `<div class="hero">
  <img src="${resourceHost}info/assets/img/scalfito/logo.svg" alt="Scalfito">
  <h1>Gratta subito, dal telefono</h1>
</div>
${shelf(resourceHost, (id) => `/scalfito/online/giochi/${id}?mode=tryGame`)}`,
    messages: {
      'Apri i biglietti della ricevitoria': { action: 'OPEN-SECTION', url: 'vetrinaBigliettiSF' },
      'Apri il sito di Cardessa': { action: 'OPEN-LINK-EXT', url: 'https://cardessa.example' },
      'Chiedi una nuova versione': { action: 'updateApp' },
    },
  })
}

export function onlineGame(resourceHost: string, game: ScratchGame): Answer {
  const { id, name, priceCents, topPrizeCents } = game
  // Holds two states of one page: the ticket with its price, and the card to scratch, which starts
  // hidden. `data-game` and `data-price` carry the raw values, the price in cents: 500 beside a
  // label of 5,00 €. The id also makes the download tag, gioco-11083 for Sette fontane.
  return partnerDocument(resourceHost, {
    title: name,
    game: 'scalfito',
    script: 'scratchGame',
    content: `<section id="ticket" data-game="${id}">
  ${picture(resourceHost, game)}
  <div class="title-row">
    <h1>${name}</h1>
    <button type="button" class="tool" id="favourite" aria-label="Preferito" aria-pressed="false">${HEART}</button>
  </div>
  <p>Trova tre importi uguali: quell’importo è tuo. Fino a ${euro(topPrizeCents, 0)}.</p>
  <button type="button" class="btn btn--wide" id="play" data-price="${priceCents}">Gioca a ${euro(priceCents)}</button>
  ${button('Accedi e gioca per vincere', { message: '{"action":"login"}' }, 'class="btn btn--secondary btn--wide" id="login" hidden')}
  <p role="status" id="refusal"></p>
</section>
<section id="card" hidden>
  <h1>Gratta le finestre</h1>
  <div class="front">${'<button type="button"></button>'.repeat(6)}</div>
  <p role="status" id="outcome"></p>
  <button type="button" class="btn btn--wide" id="scratch">Gratta tutto</button>
  <button type="button" class="btn btn--wide" id="close" hidden>Chiudi</button>
</section>`,
    messages: {
      Vibra: { action: 'vibrate', vibrate: [200, 100, 200] },
      'Non vibrare più': { action: 'vibrate', vibrate: [] },
      'Lascia girare lo schermo': { action: 'UNLOCK-ROTATE', data: true },
      'Tieni dritto lo schermo': { action: 'UNLOCK-ROTATE', data: false },
      'Scarica le immagini': { action: 'downloadResource', tag: `gioco-${id}` },
      'Ricorda il livello': {
        action: 'SCF_SET_LOCAL_STORAGE',
        data: { key: 'livello', data: '3' },
      },
      'Che livello era?': { action: 'SCF_GET_LOCAL_STORAGE', data: { key: 'livello' } },
    },
  })
}

export function ticketShelf(resourceHost: string): Answer {
  return partnerDocument(resourceHost, {
    title: 'I biglietti Scalfito',
    game: 'scalfito',
    content: `<h1>I biglietti in ricevitoria</h1>
${shelf(resourceHost, (id) => `/scalfito/biglietti/giochi/${id}`)}`,
    messages: {
      'Apri i giochi online': { action: 'OPEN-SECTION', url: 'vetrinaSF' },
      'Apri il sito di Cardessa': { action: 'OPEN-LINK-EXT', url: 'https://cardessa.example' },
      'Chiedi una nuova versione': { action: 'updateApp' },
      'Chiedi chi gioca': { action: 'ASK-CREDENTIAL' },
      Accedi: { action: 'login' },
    },
  })
}

export function ticketPage(resourceHost: string, game: ScratchGame): Answer {
  const { name, priceCents, topPrizeCents } = game
  // With no `messages` the panel at the foot has no buttons; the search for a shop is a button in
  // the page itself, whose message is already JSON text.
  return partnerDocument(resourceHost, {
    title: name,
    game: 'scalfito',
    script: 'scratchTicket',
    content: `${picture(resourceHost, game)}
<h1>${name}</h1>
<dl class="facts">
  <dt>Costa</dt><dd>${euro(priceCents)}</dd>
  <dt>Premio massimo</dt><dd>${euro(topPrizeCents, 0)}</dd>
  <dt>Si gratta</dt><dd>in ricevitoria</dd>
</dl>
${button('Trova una ricevitoria', { message: '{"action":"OPEN-SECTION","url":"storeLocator"}' }, 'class="btn btn--wide"')}
<button type="button" class="btn btn--secondary btn--wide" id="enlarge" aria-pressed="false">Ingrandisci il biglietto</button>`,
  })
}
