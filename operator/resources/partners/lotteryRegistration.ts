/*
 * Builds the page that shows a paper ticket's series, number and code and offers to register it.
 * The buttons made by `ask` each send the app a message that holds nothing but a `type`, such as
 * "archive" or "close".
 */
import { escapeMarkup } from '../../../src/core/messages/fillPlaceholders'
import type { Answer } from '../../answers'
import { button, partnerDocument } from './partnerDocument'

const ask = (label: string, type: string) =>
  button(label, { message: JSON.stringify({ type }) }, 'class="btn btn--secondary btn--wide"')

/** Where a player registers a ticket that was sold on paper. */
export function lotteryRegistration(
  resourceHost: string,
  { serie = '', numero = '', codice = '' }: Record<string, string>,
): Answer {
  // The three values come from the caller's record and go into markup, hence `escapeMarkup`; one
  // that is missing shows as blank. The lower-case `ready` replaces the default reports.
  return partnerDocument(resourceHost, {
    title: 'Registra il biglietto',
    game: 'nivarra',
    script: 'lotteryRegistration',
    start: [{ type: 'ready' }],
    content: `<h1>Registra il tuo biglietto</h1>
<dl class="facts">
  <dt>Biglietto</dt><dd>${escapeMarkup(`${serie} ${numero}`)}</dd>
  <dt>Codice</dt><dd>${escapeMarkup(codice)}</dd>
</dl>
<button type="button" class="btn btn--wide" id="register">Registra</button>
<p role="status"></p>
${ask('I tuoi biglietti', 'archive')}
${ask('Acquista un biglietto', 'acquire')}
${ask('Scopri i premi', 'newsletter')}
${ask('Chiudi', 'close')}`,
    messages: { 'Segnala una registrazione fallita': { type: 'submit', result: 1 } },
  })
}
