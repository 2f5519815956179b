/*
 * Builds the page of a 10eMarbo game with a board of 90 numbers, a draw button, a sound switch and
 * a login button. The markup carries no behaviour: site/game.js finds these elements by their ids,
 * classes and `data-sound`, so a rename has to happen in both places.
 */
import type { Answer } from '../../answers'
import { partnerDocument } from './partnerDocument'

/**
 * The prefix that site/game.js also puts before what it sends; the two must stay alike.
 */
const TO_APP = 'IFRAME_WRAPPER:APPtoWRAPPER:'

const NUMBERS = Array.from({ length: 90 }, (_, index) => index + 1)

/** A partner's game, played for nothing: it talks to the app through the game wrapper. */
export function gamePage(resourceHost: string): Answer {
  // This `start` replaces the default LOADED and READY, which here carry the wrapper's prefix.
  return partnerDocument(resourceHost, {
    title: 'My10eMarbo',
    game: '10emarbo',
    script: 'game',
    start: [
      { type: 'FRAME:REQUESTCONFIG' },
      { type: `${TO_APP}LOADED` },
      { type: `${TO_APP}READY` },
      { type: 'TRACKING-ADOBE', trackingType: 'page', trackingData: { page: 'gioco' } },
    ],
    content: `<link rel="stylesheet" href="/partner/stile/numbers.css">
<link rel="stylesheet" href="/partner/game.css">
<div>
  <p class="hint">Gioco del partner</p>
  <h1>Accendi le tue finestre</h1>
</div>
<p id="outcome" role="status"></p>
<div class="numbers-board">
  ${NUMBERS.map((number) => `<button type="button" class="number">${number}</button>`).join('')}
</div>
<button type="button" class="btn btn--wide" id="draw" disabled>Estrai 20 numeri</button>
<div class="segment" role="group" aria-label="Audio">
  <button type="button" data-sound="on">Audio acceso</button>
  <button type="button" data-sound="off">Audio spento</button>
</div>
<p id="player" hidden>Stai giocando con il tuo conto.</p>
<button type="button" class="btn btn--secondary btn--wide" id="login">Accedi</button>`,
    messages: {
      'Segnala una partita': {
        type: 'TRACKING-ADOBE',
        trackingType: 'event',
        trackingData: { event: 'partita' },
        extraData: { numeri: 5 },
      },
    },
  })
}
