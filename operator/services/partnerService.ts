import { html } from '../answers'
import type { Operator } from '../Operator'
import { CHANNEL_PAGE, GAME_PAGE, partnerPage } from '../resources/partnerPages'

/** Pages that the app frames or sends the player to. */
export function partnerService(operator: Operator) {
  operator.answerPartner('GET', '/nivarra', () => html(partnerPage('Nivarra')))
  operator.answerPartner('GET', '/cardessa', () => html(partnerPage('Le novità di Cardessa')))
  operator.answerPartner('GET', '/pallavista', () => html(partnerPage('Pallavista')))
  operator.answerPartner('GET', '/store/:name', () => html(partnerPage('Aggiorna Brivana')))
  operator.answerPartner('GET', '/canale/', () => html(CHANNEL_PAGE))
  operator.answerPartner('GET', '/gioco/', () => html(GAME_PAGE))
}
