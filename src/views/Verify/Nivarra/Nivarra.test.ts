/*
 * Drives the ticket check from a scanned code to its final screen, with network, dialogs and
 * actions replaced. The helper check() sets the clock and the phase, hands the code to the route,
 * mounts the page and waits until it settles; the tests then read the title, the rows, the
 * requests and the route. Problems appear as dialogs, and closeDialogs() has to press their button
 * before the page moves on. The dialogs and the action spy are renewed before each test, and
 * appState is cleared after it.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { handingOver } from '@/router/routeMemory'
import { AppDialog, markPressed } from '@/services/AppDialog'
import { relayWindowMessage } from '@/services/frames/windowMessages'
import { instanceServices } from '@/core/instanceServices'
import FooterTemp from '@/Templates/FooterTemp.vue'
import { CUT, replaceNetwork, type Answers } from '@/testing/gameNetwork'
import { hear } from '@/testing/gameScreens'
import { speakAsFrame } from '@/testing/speakAsFrame'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import Nivarra from './Nivarra.vue'

enableAutoUnmount(afterEach)
afterEach(() => Object.assign(appState, { remoteConfig: null, timeStampServer: null }))

/**
 * The plus in `tv` decodes to a space: the codice is "12 3" on the page and becomes 12+3 again in
 * an address.
 */
const QR_TEXT = 'https://qr.test/qr?s=A&n=000001&tv=12+3'
const PARTNER = 'https://partner.test'
const NOTE = 'Conserva il biglietto'

/**
 * {data_estrazione_finale} is filled while the document is read, {serie} and {numero} later from
 * the ticket. In lose, `title` speaks before the final draw and `title_2` after it.
 */
const TEXTS = {
  data_estrazione_finale: '06/01/2027',
  messages: {
    end: { title: 'Fine', subtitle: 'Edizione conclusa' },
    registered: { title: 'Registrato' },
    registered_punto_vendita: { title: 'Registrato in negozio' },
    win: { title: 'Vinto', image: 'https://a.test/win.svg' },
    lose: {
      title: 'Non ancora, fino al {data_estrazione_finale}',
      title_2: 'Perso {serie}{numero}',
    },
    error: { title: 'Non giudicato', subtitle: 'Riprova' },
  },
  footer: {
    button: { title: 'Ancora', action: { type: 'OPEN-SECTION', target: 'verify' } },
    more_info: { title: 'Altro', action: { type: 'OPEN-LINK-EXT', link: 'https://a.test/' } },
  },
  faq: {
    vincitaFinale: 'nota finale',
    vincitaTV: 'nota TV',
    lose_faq: 'nota persa',
    info: {
      text: '<p>Entro 180 giorni: <a class="faq_info_action" href="#">leggi <b>come</b></a>.</p>',
      action: { type: 'OPEN-LINK-EXT', link: 'https://a.test/?n={numero}' },
    },
    ticket: NOTE,
  },
}

/**
 * What QR_TEXT must be read as. The numero stays a string, since its leading zeros belong to it.
 */
const TICKET = { serie: 'A', numero: '000001' }
const LOST = { success: true, vincente: false, ...TICKET }
const WON = { ...LOST, vincente: true, vendutoA: 'Torino' }
/**
 * Prizes are in cents: 2_000_000 is shown as 20.000,00 €.
 */
const FINAL = { importoFinale: 2_000_000, dataEstrazioneFinale: '2027-01-06' }
const BROADCAST = { importoTv: 1_000_000, dataTrasmissione: '2026-12-14' }

const actions = { archive: { type: 'ROUTER-NAVIGATE', target: 'archive' } }
const SERVICES = {
  vvKDV: {
    esito: { checkCode: 'https://a.test/code?x=1', url: 'https://a.test/result' },
    iframe: { url: `${PARTNER}/new`, actions },
  },
}

let dialogs: AppDialog
let execAction: ReturnType<typeof vi.fn>
beforeEach(() => {
  dialogs = stubService('AppDialog', new AppDialog())
  execAction = stubService('ActionsService', { execAction: vi.fn() }).execAction
})

/** Closes what is open, and tells what it said. */
async function closeDialogs(): Promise<string[]> {
  // The copy keeps the loop and the returned descriptions intact when a handler takes its dialog
  // out of the model.
  const open = [...dialogs.model]
  for (const dialog of open) {
    markPressed(dialog, dialog.btn[0]!)
    dialog.handler(dialog.btn[0]!, dialog)
  }
  await flushPromises()
  return open.map(({ description }) => description)
}

interface Visit {
  from?: 'camera' | 'archive'
  ticketId?: string
}

async function check(
  val: string | null,
  answers: Answers = {},
  { from = 'camera', ticketId = QR_TEXT }: Visit = {},
) {
  // The two ranges meet at 2026-02-01T00:00. For a null phase the clock stands exactly there,
  // which shows that the end of a range no longer belongs to it: otherwise FASE7 would still
  // apply.
  const range = [
    { start: '2026-01-01T00:00', end: '2026-02-01T00:00', val: 'FASE7' },
    { start: '2026-02-01T00:00', end: '2026-03-01T00:00', val },
  ]
  appState.timeStampServer = toDateTime(val === null ? '2026-02-01T00:00' : '2026-02-02T00:00')
  appState.remoteConfig = {
    services: SERVICES,
    HOME_CONFIGURATIONS_CMS: { globalConfigurations: { fasiRetailNivarra: { range } } },
  }
  // By default the ticket counts as registered (Outcome 0) and the texts load. The answers of a
  // test are spread last and so replace these.
  const requests = replaceNetwork({
    '/code': { Outcome: 0 },
    verificaVinciteKdvConfig: { esito: TEXTS },
    ...answers,
  })
  const screen = { render: () => null }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { name: 'home', path: '/home', component: screen },
      { name: 'verify', path: '/verify', component: screen },
      { name: 'NivarraVV', path: '/NivarraVV', component: Nivarra },
    ],
  })
  // The code is handed over beside the address, not in it, so route() shows `from` but no
  // ticketId. The push comes before the mount, so the page finds its ticket at once.
  await router.push(handingOver({ name: 'NivarraVV', query: { from } }, { ticketId }))
  const view = mount(RouterView, {
    global: { plugins: [router], components: { FooterTemp } },
  })
  await flushPromises()
  return {
    view,
    requests,
    title: () => (view.find('h1').exists() ? view.get('h1').text() : undefined),
    // Pairs the nth dt with the nth dd, so a term without its value would shift the rows or throw.
    rows: () =>
      view
        .findAll('dt')
        .map((term, place) => `${term.text()} ${view.findAll('dd')[place]!.text()}`),
    route: () => router.currentRoute.value.fullPath,
  }
}

// The columns are phase, answer, title and dialogs. A loss needs success, an explicit no in
// `vincente`, no prize and a matching ticket. Serie "a" and numero 1 still match A and 000001,
// because case and leading zeros are ignored; numero 000010 does not. An answer that is no record
// is told apart from one that cannot be read at all.
describe('only the service’s own word makes a loss', () => {
  it.each<[string, unknown, string | undefined, string[]?]>([
    ['FASE2', LOST, 'Non ancora, fino al 06 Gennaio 2027'],
    ['FASE3', { success: true, ...TICKET }, 'Non giudicato'],
    ['FASE6', { success: true, vincente: null }, 'Non giudicato'],
    ['FASE4', LOST, 'Perso A000001'],
    ['FASE6', { success: 1, vincente: 0, serie: 'a', numero: 1 }, 'Perso A000001'],
    ['FASE6', { success: true, vincente: false }, 'Perso A000001'],
    ['FASE6', { ...LOST, serie: 'B' }, 'Non giudicato'],
    ['FASE4', { ...WON, ...FINAL, numero: '000010' }, 'Non giudicato'],
    ['FASE4', { ...WON, ...FINAL }, 'Vinto'],
    ['FASE4', { ...LOST, ...FINAL }, 'Non giudicato'],
    ['FASE4', { ...LOST, importoTv: '10.000,00' }, 'Non giudicato'],
    ['FASE4', { ...LOST, vincente: 'false' }, 'Non giudicato'],
    ['FASE4', { ...WON, success: false }, 'Non giudicato'],
    ['FASE4', { vincente: false, ...TICKET }, 'Non giudicato'],
    ['FASE4', {}, 'Non giudicato'],
    ['FASE4', 'null', undefined, ['Errore risposta servizio.']],
    ['FASE4', [LOST], undefined, ['Errore risposta servizio.']],
    ['FASE4', '<html>', undefined, ['Servizio non raggiungibile.']],
    ['FASE4', CUT, undefined, ['Servizio non raggiungibile.']],
  ])('%s %j', async (phase, answer, shown, problems = []) => {
    const { title, requests, route } = await check(phase, { '/result': answer })
    expect(title()).toBe(shown)
    expect(requests('/result')[0]?.body).toEqual(TICKET)
    // The dialogs must be closed before the route is read, because pressing the button is what
    // leads to /verify.
    expect(await closeDialogs()).toEqual(problems)
    expect(route()).toBe(problems.length ? '/verify' : '/NivarraVV?from=camera')
  })
})

it('opens in each phase with what it has to ask, and stays out of the others', async () => {
  const seen: Record<string, unknown> = {}
  for (const phase of [null, 'FASE1', 'FASE2', 'FASE3', 'FASE7', 'FASE8']) {
    const { requests, title, view } = await check(phase, { '/result': LOST })
    seen[String(phase)] = [requests('').map(({ url }) => url.slice(15, 19)), title()]
    // Without a known phase there is one dialog and no request.
    if (phase === null || phase === 'FASE8') {
      expect(await closeDialogs()).toEqual(['Periodo non configurato'])
    }
    // Automatic unmounting waits for the end of the test, so each page of the loop has to go
    // before the next is mounted.
    view.unmount()
  }
  expect(seen).toEqual({
    null: [[], undefined],
    FASE1: [['code', expect.any(String)], 'Registrato in negozio'],
    FASE2: [['code', 'resu', expect.any(String)], expect.stringMatching(/^Non ancora/)],
    FASE3: [['resu', expect.any(String)], expect.stringMatching(/^Non ancora/)],
    FASE7: [[expect.any(String)], 'Fine'],
    FASE8: [[], undefined],
  })
})

it.each([
  ['no code', '', undefined],
  ['a text that only mentions the host', 'qr.test', 'Formato non valido.'],
  ['an address without a number', 'https://qr.test/qr?s=A&n=%20', 'Formato non valido.'],
])('leads home without a request for %s', async (_case, ticketId, text) => {
  // Watched before the visit, because the message appears while check() is still running. An empty
  // code leads home without any message.
  const box = watchMessageBox()
  const { requests, route } = await check('FASE4', {}, { ticketId })
  expect([requests(''), route(), box.shown?.message?.desc]).toEqual([[], '/home', text])
})

// A final prize alone hides the codice, and a TV prize alone hides the draw date even though the
// answer carries one. A prize of zero loses its row and its note.
it.each([
  [
    { ...WON, ...FINAL, ...BROADCAST },
    'nota finale nota TV',
    [
      'Biglietto A 000001',
      'Codice 12 3',
      'Venduto a Torino',
      'Importo vinto: 20.000,00 €*',
      'Data estrazione: 06/01/2027',
      'Importo vinto: 10.000,00 €**',
      'Data trasmissione: 14/12/2026',
    ],
  ],
  [
    { ...WON, ...FINAL, importoTv: 0 },
    'nota finale',
    [
      'Biglietto A 000001',
      'Venduto a Torino',
      'Importo vinto: 20.000,00 €*',
      'Data estrazione: 06/01/2027',
    ],
  ],
  [
    { ...WON, ...BROADCAST, ...FINAL, importoFinale: 0 },
    'nota TV',
    [
      'Biglietto A 000001',
      'Codice 12 3',
      'Venduto a Torino',
      'Importo vinto: 10.000,00 €**',
      'Data trasmissione: 14/12/2026',
    ],
  ],
])('tells a winner what each prize is: %j', async (answer, notes, expected) => {
  const { rows, view } = await check('FASE3', { '/result': answer })
  expect(rows()).toEqual(expected)
  expect(
    view
      .findAll('.notes p')
      .map((note) => note.text())
      .join(' '),
  ).toBe(notes)
  // In FASE3 the closing note is for winners; a loser does not get it yet.
  expect(view.text()).toContain(NOTE)
})

it('asks again about a ticket that was not judged', async () => {
  // The first answer is about numero 2, so it does not judge this ticket; from the second call on
  // the answer is LOST.
  const judge = vi.fn(() => LOST).mockReturnValueOnce({ ...LOST, numero: '2' })
  const { view, title } = await check('FASE4', { '/result': judge })
  expect(title()).toBe('Non giudicato')
  await view.get('.message button').trigger('click')
  await flushPromises()
  expect(title()).toBe('Perso A000001')
})

it('shows what the printed code says as text', async () => {
  // The serie holds markup, a placeholder and a replacement pattern. All three must come out
  // literally: the value is escaped, and text that was just filled in is not searched again.
  const ticketId = `https://qr.test/qr?s=${encodeURIComponent('<i>{numero}$&')}&n=000001`
  const answer = { success: true, vincente: false }
  const { title } = await check('FASE6', { '/result': answer }, { ticketId })
  expect(title()).toBe('Perso <i>{numero}$&000001')
})

it('tells a loser only what still matters', async () => {
  // The note on a lost ticket belongs to the time before the final draw, the closing note to FASE4
  // and FASE5. By FASE6 a loser has just the button left.
  const shown = async (phase: string) => {
    const { view } = await check(phase, { '/result': LOST })
    const text = view.text()
    view.unmount()
    return ['nota persa', NOTE, 'Ancora'].filter((piece) => text.includes(piece))
  }
  expect(await shown('FASE3')).toEqual(['nota persa', 'Ancora'])
  expect(await shown('FASE5')).toEqual([NOTE, 'Ancora'])
  expect(await shown('FASE6')).toEqual(['Ancora'])
})

it('runs what the operator has configured, and does not lead back to the ticket', async () => {
  // The numero decodes to "1&x=2". In the action's link it is encoded again, so it stays the value
  // of `n` and adds no parameter `x`.
  const ticketId = 'https://qr.test/qr?s=A&n=1%26x%3D2'
  const answer = { ...WON, numero: '1&x=2' }
  const { route, view } = await check('FASE4', { '/result': answer }, { ticketId })
  expect(view.get('.notice').text()).toBe('Entro 180 giorni: leggi come.')
  await view.get('.notice button').trigger('click')
  await flushPromises()
  const link = { type: 'OPEN-LINK-EXT', link: 'https://a.test/?n=1%26x%3D2' }
  expect(execAction.mock.calls).toEqual([['OPEN-LINK-EXT', link]])
  // The action has taken `from` out of the address, while the result stays on the page.
  expect([route(), view.get('h1').text()]).toEqual(['/NivarraVV', 'Vinto'])
})

it('goes back to the archive that it was opened from, once for two failures', async () => {
  // Listening starts before the visit, since the page is tracked during it.
  const pages = hear('APP-TRACKING')
  // The service breaks off and the texts document lacks `esito`, so both halves of loadResult
  // fail.
  const answers = { '/result': CUT, verificaVinciteKdvConfig: {} }
  await check('FASE4', answers, { from: 'archive' })
  expect(await closeDialogs()).toEqual([
    'Servizio non raggiungibile.',
    'Errore risposta servizio CMS.',
  ])
  // Two dialogs were closed, yet the way back is taken once; a second GO-BACK would leave the
  // archive as well.
  expect(execAction.mock.calls).toEqual([['GO-BACK']])
  expect(pages).toMatchObject([
    ['DYNAMIC:PAGE', { url: '/nivarra/dettaglio giocata da rivenditore' }],
  ])
})

// Outcome must be a number: the string "0" is no registration.
it.each([
  [{ Outcome: '0' }, 'Errore risposta servizio.'],
  ['null', 'Errore risposta servizio.'],
  [CUT, 'Servizio non raggiungibile.'],
])('leads home when the registration is unknown: %j', async (answer, text) => {
  const { route, requests } = await check('FASE1', { '/code': answer })
  // checkCode already has a query, so the ticket's values are appended after x=1.
  expect(requests('/code')[0]?.url).toBe(
    'https://a.test/code?x=1&serie=A&numero=000001&codice=12+3',
  )
  expect(await closeDialogs()).toEqual([text])
  expect(route()).toBe('/home')
})

it('keeps a ticket once its page says that it is registered', async () => {
  window.addEventListener('message', relayWindowMessage)
  // Registered before the first assertion, so the listener and the service instance are removed
  // even when the test fails.
  onTestFinished(() => {
    window.removeEventListener('message', relayWindowMessage)
    delete instanceServices.VVKdvScanTicketService
  })
  // Outcome 1 means that the ticket can still be registered, which opens the partner's page in a
  // frame.
  const { view } = await check('FASE1', { '/code': { Outcome: 1 } })
  const frame = view.get('iframe')
  expect(frame.attributes('src')).toBe(`${PARTNER}/new?serie=A&numero=000001&codice=12+3`)

  const page = speakAsFrame(frame.element as HTMLIFrameElement, PARTNER)
  const say = async (message: object, sender = {}) => {
    page.say({ channelMessage: 'BRVSYSNETIFRAME', ...message }, sender)
    await flushPromises()
  }
  // The load event alone does not end the waiting; the page has to say that it is ready.
  await frame.trigger('load')
  expect(view.find('.loading').exists()).toBe(true)
  await say({ type: 'ready' })
  expect(view.find('.loading').exists()).toBe(false)

  const saved = () => JSON.parse(localStorage.getItem('kdv-vv-ticket-scans') ?? '[]') as unknown[]
  // None of these three may store the ticket: a result other than 0, a "0" that is a string, and
  // the right message from a foreign origin.
  await say({ type: 'submit', result: 1 })
  await say({ type: 'submit', result: '0' })
  await say({ type: 'submit', result: 0 }, { origin: 'https://other.test' })
  expect(saved()).toEqual([])
  await say({ type: 'submit', result: 0 })
  // A repeated confirmation must not store the ticket twice.
  await say({ type: 'submit', result: 0 })
  expect(saved()).toEqual([
    { id: expect.any(Number) as number, ...TICKET, codice: '12 3', qrCode: QR_TEXT },
  ])

  // Every plain object inherits toString, so this name would be found by a lookup that does not
  // check for own members. Just the configured archive action may run.
  await say({ type: 'toString' })
  await say({ type: 'archive' })
  expect(execAction.mock.calls).toEqual([['ROUTER-NAVIGATE', actions.archive]])
})

it('takes its problem along when the player steps back from it', async () => {
  const { view } = await check('FASE4', { '/result': CUT })
  // Proves that the dialog was open, so the empty model below is the work of the unmount.
  expect(dialogs.model).toHaveLength(1)
  view.unmount()
  await flushPromises()
  expect(dialogs.model).toEqual([])
})

it('drops an answer that comes after the player has left', async () => {
  let answer: (value: unknown) => void = () => {}
  // The answer stays pending, so check() returns while the page is still waiting for it.
  const { view } = await check('FASE1', { '/code': new Promise((done) => (answer = done)) })
  view.unmount()
  // On an open page null would raise a problem dialog; after the unmount it must have no effect.
  answer(null)
  await flushPromises()
  expect(dialogs.model).toEqual([])
})
