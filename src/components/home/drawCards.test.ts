/*
 * Mounts the three draw cards on a home instance of their own and drives them through the state
 * they share with the app: the store's models, the app state, the client and the bus. Requests end
 * in a stubbed fetch, whose call count tells when a card has asked again. A test changes the
 * state, lets the promises settle and then reads the card. Because that state outlives a test, it
 * is put back after each one.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope, reactive, type Component } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { appState } from '@/appState'
import '@/core/coreControllers'
import { toDateTime } from '@/core/dates/dateTime'
import type { FrequentDraw } from '@/core/draws/drawAnswers'
import { CLIENT, ZEVO_STORE } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import { createHomeInstance } from '@/views/Home/homeInstance'
import { useOpenCard } from '@/views/Home/useOpenCard'
import EstrazioniDiecieMarbo from './EstrazioniDiecieMarbo.vue'
import EstrazioniDorabella from './EstrazioniDorabella.vue'
import EstrazioniMarbo from './EstrazioniMarbo.vue'

enableAutoUnmount(afterEach)

const { COUNTDOWN_FREQUENTE, NEXT_EXTRACTION_CINQUEEMARBO, NEXT_EXTRACTION_MARBO } = ZEVO_STORE
/**
 * Copies of the models, taken before a test can touch them; afterEach writes them back into the
 * same objects, which the cards go on watching.
 */
const initial = [COUNTDOWN_FREQUENTE, NEXT_EXTRACTION_CINQUEEMARBO, NEXT_EXTRACTION_MARBO].map(
  (model) => [model, { ...model }] as const,
)

const NOON = Date.parse('2025-12-04T13:00:00+01:00')
/**
 * The card prints the numbers without separators, so 1 and 90 read "190". The overtime numbers are
 * out of order on purpose: sorted, 30 and 4 read "430".
 */
const FREQUENT_DRAW: FrequentDraw = {
  numeri: [1, 90],
  numeriOvertime: [30, 4],
  progressivoGiornaliero: 155,
  dataRaccolta: NOON,
  concorsoSpeciale: false,
}
const MARBO_DRAW = { esito: 'OK', data: NOON, ruote: [] }
const dorabellaDraw = (progGiornaliero: number, numeri: number[]) => ({
  dataEstrazione: NOON,
  progGiornaliero,
  numeri,
  numeriOvertime: [],
})
/**
 * The second draw has no numbers yet, so the card has to go back to the first one, with 55 and 6.
 */
const DORABELLA_DRAWS = {
  esito: 'OK',
  messaggio: null,
  concorsiEstratti: [dorabellaDraw(1, [55, 6]), dorabellaDraw(2, [])],
}

/**
 * Builds a new Response for each call, since a body can be read only once. An address without
 * "ultimeEstrazioni" gets the Marbo draw.
 */
const answer = async (address: string) =>
  Response.json(address.includes('ultimeEstrazioni') ? DORABELLA_DRAWS : MARBO_DRAW)
const server = vi.fn(answer)
const openSection = vi.fn()
let owner = effectScope()
let tracked: unknown[][] = []
const track = (...event: unknown[]) => tracked.push(event)

beforeEach(() => {
  tracked = []
  // The reset clears the counted calls and any one-time answer left in the queue, so the request
  // counts start from zero in each test.
  server.mockReset().mockImplementation(answer)
  vi.stubGlobal('fetch', server)
  BUS.on('APP-TRACKING', track)
  stubService('ActionsService', { execAction: openSection })
  appState.timeStampServer = toDateTime(NOON)
})
afterEach(() => {
  // The home instance is created outside a component, so nothing else would stop its effects.
  owner.stop()
  BUS.off('APP-TRACKING', track)
  for (const [model, state] of initial) Object.assign(model, state)
  Object.assign(appState, {
    remoteConfig: null,
    timeStampServer: null,
    marboStreamingActive: false,
    qrcodeDeeplink: null,
  })
  CLIENT.endNewIDRetailer = false
})

/**
 * Opens a card as the home screen would: the home instance first, then the route, then the mount,
 * so the card finds its open state and the query of the address at setup. The final flush lets a
 * first request finish before the test looks.
 */
async function openCard(card: Component, { isOpen = false, address = '/home' } = {}) {
  owner = effectScope()
  const homeComponent = owner.run(() => createHomeInstance(useOpenCard()))!
  if (isOpen) homeComponent.toggleCardCollapse('card', false)
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/home', name: 'home', component: {} },
      { path: '/verify', name: 'verify', component: {} },
    ],
  })
  await router.push(address)
  const mounted = mount(card, {
    attachTo: document.body,
    props: reactive({
      remoteConfig: { HOME_CONFIGURATIONS_CMS: {} },
      sectionConfigKey: 'HOME_CONFIGURATIONS_CMS',
      homeComponent,
      name: 'card',
    }),
    global: { plugins: [router], stubs: { MarboTableExtraction: true } },
  })
  await flushPromises()
  // Runs of white space become one space. Texts of neighbouring elements may still touch, which is
  // why the expectations contain pieces such as "alle20:30".
  const textOf = (selector: string) => mounted.get(selector).text().replace(/\s+/g, ' ')
  return { mounted, router, textOf }
}

describe('texts', () => {
  const evening = {
    startExtrationDate: toDateTime('2025-12-04T20:30:00'),
    progGiornaliero: 2,
  }

  // Each row gives the model, whether the card is open, the whole header and a piece of the
  // footer's button. 157 seconds are 2 minutes and 37 seconds, so the header shows 02:37 and the
  // footer spells the same time out. At zero, "visible" decides whether the header announces the
  // draw or stays empty.
  it.each([
    ['before any data', { timeSecondCountDown: null }, false, '', "Segui l'estrazione"],
    ['closed', { timeSecondCountDown: 157 }, false, 'Estrazione tra02:37', 'Qui tra 2 minuti e 37'],
    [
      'open',
      { timeSecondCountDown: 5 },
      true,
      "Vedi qui l'estrazione tra00:05",
      'Qui tra 5 secondi',
    ],
    [
      'at zero',
      { timeSecondCountDown: 0, visible: true },
      false,
      'Estrazione in corso',
      "Segui l'estrazione",
    ],
    ['at zero, cut off', { timeSecondCountDown: 0, visible: false }, false, '', 'Segui'],
  ])('10eMarbo %s', async (state, model, isOpen, head, follow) => {
    const listExtrations = state === 'before any data' ? null : [FREQUENT_DRAW]
    Object.assign(COUNTDOWN_FREQUENTE, model, { listExtrations })
    const { mounted, textOf } = await openCard(EstrazioniDiecieMarbo, { isOpen })
    expect(textOf('header')).toBe(head)
    expect(textOf('footer .btn')).toContain(follow)
    // A countdown or date that is not known yet must not be printed into the sentence as the word
    // null.
    expect(textOf('footer')).not.toContain('null')
    // The old numbers would pass for those of the draw that is on.
    const hasNumbers = state !== 'before any data' && head !== 'Estrazione in corso'
    const text = mounted.text()
    expect(['190', '430'].map((numbers) => text.includes(numbers))).toEqual([
      hasNumbers,
      hasNumbers,
    ])
  })

  // The start is 20:30 in each row with data; the state alone decides between "stasera", "domani"
  // and the text for a draw in progress.
  it.each([
    ['before any data', {}, "Vedi qui l'estrazione", "Segui l'estrazione"],
    ['today', { ...evening, state: 'TODAY' }, 'alle20:30', 'Qui stasera alle 20:30'],
    ['tomorrow', { ...evening, state: 'TOMORROW' }, 'domani alle20:30', 'Qui domani alle 20:30'],
    ['on air', { ...evening, state: 'IN_PROGRESS' }, 'Estrazione in corso', "Segui l'estrazione"],
  ])('Dorabella %s', async (_, model, head, follow) => {
    Object.assign(NEXT_EXTRACTION_CINQUEEMARBO, model)
    const { textOf } = await openCard(EstrazioniDorabella)
    expect(textOf('header')).toContain(head)
    expect(textOf('footer .btn')).toContain(follow)
  })

  // The last two rows share the same date, so the difference between them comes from the streaming
  // flag alone, which outranks the announced time.
  it.each([
    ['before any data', null, false, "Vedi qui l'estrazione", "Guarda l'estrazione in diretta"],
    ['with a next draw', 'stasera alle 20:00', false, 'stasera', 'direttaQui stasera alle 20:00'],
    [
      'on air',
      'stasera alle 20:00',
      true,
      'Estrazione in corso',
      'Guarda le estrazioni precedenti',
    ],
  ])('Marbo %s', async (_, date, isLive, head, follow) => {
    NEXT_EXTRACTION_MARBO.date = date
    appState.marboStreamingActive = isLive
    const { textOf } = await openCard(EstrazioniMarbo)
    expect(textOf('header')).toContain(head)
    expect(textOf('footer .btn')).toContain(follow)
  })
})

it('reports a link with its card and opens it', async () => {
  const { mounted } = await openCard(EstrazioniDiecieMarbo)
  await mounted.get('footer .btn').trigger('click')
  await mounted.get('nav button').trigger('click')

  // The card was opened collapsed, so the link to the live draw is reported with "ridotto". The
  // second event belongs to the first button of the navigation.
  expect(tracked).toEqual([
    ['10EMARBO:DIRETTA', { nome_prodotto: '10emarbo', diretta_details: 'visualizzazione:ridotto' }],
    ['10EMARBO:INTERACT', { nome_prodotto: '10emarbo', cta: 'statistiche' }],
  ])
  expect(openSection.mock.calls.map(([, { target }]) => target as string)).toEqual([
    'estrazione5minuti',
    'ritardatariFrequenti10eMarbo',
  ])
})

it('asks for the Dorabella draws once the retailer is settled, even with no news of the next draw', async () => {
  const { textOf } = await openCard(EstrazioniDorabella)
  expect(server).not.toHaveBeenCalled()

  // This flag is what the request has been waiting for. The model of the next draw is left
  // untouched, so the card must not wait for that too.
  CLIENT.endNewIDRetailer = true
  await flushPromises()
  // The evening's draw has no numbers yet.
  expect(textOf('ol')).toBe('655')
})

it('asks for the Dorabella draws again when one has been held, not at the first news of the next', async () => {
  CLIENT.endNewIDRetailer = true
  await openCard(EstrazioniDorabella)
  const startExtrationDate = toDateTime('2025-12-04T20:30:00')
  // The one request at TODAY is that of the opening; the first news adds none. The change to
  // TOMORROW means that today's evening draw has been held, so a second request follows.
  for (const [state, requests] of [
    ['TODAY', 1],
    ['TOMORROW', 2],
  ] as const) {
    Object.assign(NEXT_EXTRACTION_CINQUEEMARBO, { startExtrationDate, progGiornaliero: 2, state })
    await flushPromises()
    expect(server).toHaveBeenCalledTimes(requests)
  }
})

it('asks for the Dorabella draws up to today after a night in which the phone has slept', async () => {
  CLIENT.endNewIDRetailer = true
  await openCard(EstrazioniDorabella)
  // The model brings a server time of 5 December, while beforeEach has set the app state to the
  // fourth. The last request has to name the fifth, or the draws of the new day would be missing.
  Object.assign(NEXT_EXTRACTION_CINQUEEMARBO, {
    startExtrationDate: toDateTime('2025-12-05T20:30:00'),
    timeStampServer: toDateTime('2025-12-05T14:00:00'),
  })
  // Flushing after each state lets the card see both changes; set in one go, they would reach its
  // watchers as the last one only.
  for (const state of ['TOMORROW', 'TODAY'] as const) {
    NEXT_EXTRACTION_CINQUEEMARBO.state = state
    await flushPromises()
  }
  const [, request] = server.mock.lastCall as unknown as [string, RequestInit]
  expect(JSON.parse(String(request.body))).toMatchObject({ mese: 12, giorno: 5 })
})

it.each([
  ['Dorabella', EstrazioniDorabella],
  ['Marbo', EstrazioniMarbo],
])('makes up for a failed first request for the %s draw', async (_, card) => {
  CLIENT.endNewIDRetailer = true
  // Only the first request fails; later ones fall back to the normal answer.
  server.mockRejectedValueOnce(new Error('no connection'))
  expectConsole('warn', /Network error/)
  const { mounted } = await openCard(card)
  expect(mounted.text()).not.toContain('04/12')

  // The tick of the server time at 10 seconds makes the card repeat the failed request. The tick
  // at 20 must not cause another, as the draw is there by then: two requests in all.
  for (const second of [10, 20]) {
    appState.timeStampServer = toDateTime(NOON + second * 1000)
    await flushPromises()
    expect(mounted.text()).toContain('04/12')
  }
  expect(server).toHaveBeenCalledTimes(2)
})

it('takes no empty answer for a Marbo draw: it keeps the one it has, and asks again', async () => {
  // An answer that is accepted as OK but carries no draw.
  const answerEmptyOnce = () => server.mockResolvedValueOnce(Response.json({ esito: 'OK' }))
  CLIENT.endNewIDRetailer = true
  NEXT_EXTRACTION_MARBO.date = 'stasera'
  answerEmptyOnce()
  const { mounted } = await openCard(EstrazioniMarbo)

  // The first answer was empty, so this tick brings the second request, and with it the draw.
  appState.timeStampServer = toDateTime(NOON + 10_000)
  await flushPromises()
  expect(mounted.text()).toContain('04/12')

  // The new date causes the third request, which comes back empty. The draw already shown has to
  // stay.
  answerEmptyOnce()
  NEXT_EXTRACTION_MARBO.date = 'sabato'
  await flushPromises()
  expect(server).toHaveBeenCalledTimes(3)
  expect(mounted.text()).toContain('04/12')

  // The tick at 20 seconds makes up for the empty answer with the fourth request; the one at 30
  // finds nothing left to do.
  for (const second of [20, 30]) {
    appState.timeStampServer = toDateTime(NOON + second * 1000)
    await flushPromises()
    expect(server).toHaveBeenCalledTimes(4)
  }
})

it('asks for the Marbo draw again when the next one moves on, and links its bulletin', async () => {
  const opened = vi.fn()
  BUS.on('LOAD-CONTENT', opened)
  const { mounted } = await openCard(EstrazioniMarbo)
  // The bulletin is the third button of the navigation. Before a draw is known, pressing it must
  // not open anything, as the link is made from the date of the draw.
  const openBulletin = () => mounted.findAll('nav button')[2]!.trigger('click')
  await openBulletin()
  expect(opened).not.toHaveBeenCalled()

  // Going from no date to a first one is news but no sign of a held draw; only the change from one
  // date to another asks again. The retailer flag is left unset, so no request from the opening
  // blurs the count.
  NEXT_EXTRACTION_MARBO.date = 'stasera'
  await flushPromises()
  expect(server).not.toHaveBeenCalled()
  NEXT_EXTRACTION_MARBO.date = 'sabato'
  await flushPromises()
  await openBulletin()
  BUS.off('LOAD-CONTENT', opened)
  expect(opened).toHaveBeenCalledWith({
    link: expect.stringMatching(/\/stampaEstrazione\.do\?data=20251204$/) as string,
    target: 'external',
  })
})

it('asks for the Marbo draw again when the next one is in the evening, too', async () => {
  Object.assign(NEXT_EXTRACTION_MARBO, { date: 'stasera', timestamp: NOON })
  await openCard(EstrazioniMarbo)
  expect(server).not.toHaveBeenCalled()
  // The next draw moves on by 24 hours while its text remains "stasera". The text alone would hide
  // the change, so the timestamp has to count as well.
  NEXT_EXTRACTION_MARBO.timestamp = NOON + 86_400_000
  await flushPromises()
  expect(server).toHaveBeenCalledOnce()
})

it('opens for a scanned link and reports it once, though a new draw comes in between', async () => {
  // Only the two timeout functions are faked; promises and the date go on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const key = 'qrcodeDeepLinkESTRAZIONI'
  const entry = { scrollTo: '.estrazione_marbo_scrollTo', tracking: 'utm=a' }
  appState.remoteConfig = { deepLinksMap: { [key]: entry } }
  NEXT_EXTRACTION_MARBO.date = 'stasera'
  const { mounted } = await openCard(EstrazioniMarbo)

  appState.qrcodeDeeplink = key
  // The button to collapse the card exists only once it is open, so its label proves that the link
  // has opened it.
  await vi.advanceTimersByTimeAsync(600)
  expect(mounted.find('[aria-label^="Riduci"]').exists()).toBe(true)
  // The new draw arrives while the report is still pending. It must neither repeat the report nor
  // cancel it, and the link is cleared at the end so that it is not handled again.
  NEXT_EXTRACTION_MARBO.date = 'sabato'
  await vi.advanceTimersByTimeAsync(2000)
  expect(tracked).toEqual([['HOME:ENTER_DEEP_LINK', { queryString: 'utm=a' }]])
  expect(appState.qrcodeDeeplink).toBeNull()
})

it('scrolls to the card on request, and leaves the next screen alone', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const scrolled = await openCard(EstrazioniDiecieMarbo, { address: '/home?scroll=10emarbo' })
  await vi.advanceTimersByTimeAsync(1000)
  // Once the scroll is done the query is taken out of the address.
  expect(scrolled.router.currentRoute.value.fullPath).toBe('/home')

  const left = await openCard(EstrazioniDiecieMarbo, { address: '/home?scroll=10emarbo' })
  const replaceQuery = vi.spyOn(left.router, 'replace')
  // The card goes away before its timer is due, so the router must not be touched any more.
  left.mounted.unmount()
  await vi.advanceTimersByTimeAsync(1000)
  expect(replaceQuery).not.toHaveBeenCalled()

  const keptAlive = await openCard(EstrazioniDiecieMarbo, { address: '/home?scroll=10emarbo' })
  // Here the card stays mounted while the route changes. Its late clean-up must not strip the
  // query from the address of the other screen.
  await keptAlive.router.push('/verify?ticket=7')
  await vi.advanceTimersByTimeAsync(1000)
  expect(keptAlive.router.currentRoute.value.fullPath).toBe('/verify?ticket=7')
})
