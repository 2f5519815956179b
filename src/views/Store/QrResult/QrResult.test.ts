/*
 * Mounts the result screen of a scanned receipt behind a real router and compares what the player
 * reads with the answer of the scan service. An answer goes through the real `responseResolver`
 * first, so the tables cover the way from the raw code and prize to the words on the screen. The
 * last test follows the favourites button and the tracking that goes with it.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import '@/core/coreControllers'
import { button, heard, setUpCards } from '@/components/shared/cards/testing'
import { LoadingService } from '@/services/LoadingService'
import { responseResolver } from '@/services/tickets/scan/ScanTicketFactory'
import { refusal } from '@/services/tickets/ticketRecords'
import { receipt } from '@/services/tickets/testing'
import { stubService } from '@/testing/stubService'
import QrResult from './QrResult.vue'

enableAutoUnmount(afterEach)
beforeEach(() => void setUpCards())

/**
 * Without an `answer` the service refuses the ticket. `damage` is laid over the ticket after the
 * resolver has run, so it can take away fields that the resolver has filled.
 */
async function open(answer: object | undefined, typology = 'ClosedTickets', damage = {}) {
  const read = answer && responseResolver(answer, 'A')
  const ticket = read && { ...read, ...damage }
  const loading = stubService('LoadingService', new LoadingService())
  stubService('ScanTicketsService', {
    // The local search finds nothing, which leaves `getTicket` as the one source of a ticket.
    getLocalTicket: () => Promise.resolve({ esito: 'OK', result: null }),
    getTicket: () =>
      ticket ? Promise.resolve(ticket) : Promise.reject(refusal('ERRORE_GENERICO')),
  })
  const routes = [{ path: '/:typology/:qrCode', name: 'qrResult', component: QrResult }]
  const router = createRouter({ history: createMemoryHistory(), routes })
  await router.push(`/${typology}/A`)
  // `button` is given no wrapper to search in, so the screen has to hang in the document.
  const screen = mount(QrResult, { global: { plugins: [router] }, attachTo: document.body })
  await flushPromises()
  // Checked at every opening, so a screen that keeps the loader up fails after a refusal as well
  // as after a ticket.
  expect(loading.isLoading()).toBe(false)
  return screen
}

/**
 * A `vincita` of null is a receipt that tells no prize, which differs from a prize of 0.
 */
const winning = (codice: string | number, vincita: object | null, tipo = 'MARBO' as const) => ({
  ...receipt(tipo, {}, codice),
  vincita,
})
/**
 * Amounts are in cents: 250 is shown as 2,50 €.
 */
const paid = { importoVincitaNetto: 250 }

// The code and the prize have to agree. P003 with a prize of 0 is a loss, but P003 with 250
// contradicts itself and shows no outcome; so does code 0 with 250 beside the word PERDENTE. A
// damaged amount such as -5 takes away only the sum, not the win.
it.each([
  ['a win', winning(0, paid), 'GIOCATA VINCENTE HAI VINTO 2,50 € Marbo'],
  [
    'a win beside the sum that its check has told',
    winning(0, { ...paid, importoVincita: 272 }),
    'HAI VINTO 2,50 € netti, su una vincita di 2,72 € Marbo',
  ],
  [
    'a win that is told by that sum alone',
    winning(0, { importoVincita: 272 }),
    'HAI VINTO 2,72 € Marbo',
  ],
  [
    'a big win',
    winning('P012', paid),
    'GIOCATA VINCENTE Premio superiore a 10.500 € Come riscuotere la vincita Marbo',
  ],
  ['a win without its amount', winning(0, null), 'GIOCATA VINCENTE Marbo'],
  [
    'a win with a damaged amount',
    winning(0, { importoVincitaNetto: -5 }),
    'GIOCATA VINCENTE Marbo',
  ],
  ['a loss', winning('P003', { importoVincitaNetto: 0 }), 'GIOCATA NON VINCENTE Marbo'],
  [
    'no loss beside a prize',
    winning('P003', paid),
    'Esito non disponibile Verifica lo scontrino in un punto vendita. Marbo',
  ],
  [
    'no win beside a word for a loss',
    { ...winning(0, paid), messaggio: 'PERDENTE' },
    'Esito non disponibile Verifica lo scontrino in un punto vendita. Marbo',
  ],
  [
    'a win that is not paid',
    winning('P041', paid),
    'Rivolgiti al tuo ricevitore con lo scontrino. HAI VINTO 2,50 € Marbo',
  ],
  [
    'an unknown code',
    winning('P999', paid),
    'Esito non ancora disponibile Ricontrolla in seguito lo scontrino. Marbo',
  ],
  [
    'a special draw on several bets',
    { ...receipt('10EMARBO_MULTIBET', {}, 'GENERIC_1'), vincita: { vincitaSpeciale: true } },
    'GIOCATA VINCENTE Per riscuotere la vincita presenta lo scontrino per la validazione. Estrazione con premi speciali ID Schedina: S-1 Questa schedina',
  ],
  ['a failure', undefined, 'Attenzione! Il servizio è momentaneamente non disponibile.'],
])('shows %s', async (_case, answer, text) => {
  const screen = await open(answer)
  // Without white space the markup between two texts does not matter, yet they must follow each
  // other directly: "GIOCATA VINCENTE Marbo" fails if a sum stands between them.
  expect(screen.text().replace(/\s/g, '')).toContain(text.replace(/\s/g, ''))
  // The game's name in the expected text also says that there is a card to replay. The receipt
  // with several bets and the failure have neither, so a new row with a card must name "Marbo".
  expect(button('Gioca di nuovo') !== undefined).toBe(text.includes('Marbo'))
})

// With `codiceEsito` gone, `codice` decides: P003 is a loss. The last row is built with P003 too,
// but loses its code and type afterwards, and falls back to waiting.
it.each([
  ['ATTESA', {}, 'Giocata in attesa di estrazione'],
  ['P003', {}, 'GIOCATA NON VINCENTE'],
  ['P003', { codice: undefined, tipo: undefined }, 'Giocata in attesa di estrazione'],
])('reads a stored receipt without its outcome by its code: %s %o', async (codice, more, text) => {
  const screen = await open(receipt('MARBO', {}, codice), 'PendingTickets', {
    codiceEsito: undefined,
    ...more,
  })
  expect(screen.get('.verdict').text()).toBe(text)
})

it('follows the play’s place among the favourites, and names the game in its tracking', async () => {
  // Listening starts before the screen opens, since the first expected event belongs to the
  // opening.
  const tracked = heard('APP-TRACKING')
  await open(receipt('MARBO'), 'PendingTickets')
  // Each click turns the button into its opposite, so the second name exists only after the first
  // click has settled.
  for (const name of ['Aggiungi alle preferite', 'Rimuovi dalle preferite']) {
    button(name)!.click()
    await flushPromises()
  }
  expect(button('Aggiungi alle preferite')).toBeDefined()

  const own = tracked.filter(([key]) => String(key).startsWith('ARCHIVIO_GIOCATE_PUNTOVENDITA:'))
  const state = { StatoGiocata: 'da-estrarre', NomeGioco: 'marbo' }
  // The whole list is compared in order, so an event sent twice fails as well.
  expect(own).toEqual([
    ['ARCHIVIO_GIOCATE_PUNTOVENDITA:DETAIL_DA_ESTRARRE', { NomeGioco: 'marbo' }],
    ['ARCHIVIO_GIOCATE_PUNTOVENDITA:ACTION_GIOCATE', { ...state, Azione: 'aggiungi-preferita' }],
    ['ARCHIVIO_GIOCATE_PUNTOVENDITA:ACTION_GIOCATE', { ...state, Azione: 'rimuovi-preferita' }],
  ])
})
