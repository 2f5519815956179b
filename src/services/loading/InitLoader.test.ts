/*
 * Runs the loader against a fake network, clock and analytics, and checks when the app opens and
 * what the user is told. The tests drive it as the services do: startLoader() lets it load up to
 * the "SERVICE" event, then report() broadcasts what a service would say. By then configuration,
 * server time and home have counted, so the count stands at three of seven. The outcome is read
 * from appState.allLoaded and from the ordered list of events. Modules are reset before each test,
 * so whatever shares state with the loader must be imported inside the test.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import type { LoadingReport } from '@/core/events/broadcast'
import { DEPLOYMENT } from '@/core/configuration/deployment'
import { expectConsole } from '@/testing/expectConsole'

vi.mock('@/router/screens')
vi.mock('@/core/utils/scripts', () => ({ loadScriptAsync: () => {} }))
/**
 * Vitest moves vi.mock above the other statements, so the function its factory hands out has to be
 * created by vi.hoisted.
 */
const startRemoteModule = vi.hoisted(() => vi.fn<() => Promise<void>>())
vi.mock('./remoteModules', () => ({ startRemoteModule }))

const SERVICE_EVENT = 'main:viewEmit:configurationReady'
const REPORTS = ['VIEW-DATA-TRACKING', 'VIEW-DATA-TRACKING-ADOBE', 'RESELLER-LIST'] as const

/**
 * The key is a piece of the address: the stubbed fetch answers with the first entry whose key the
 * address contains. An unknown address gets an empty body, which is no valid JSON.
 */
const documents: Record<string, unknown> = {
  'configurations.json': { check_version: {}, configurations: { moduliVersion: { value: '1' } } },
  'timestamp.do': 1_741_113_930_000,
  'homeConfig.json': { globalConfigurations: {} },
}

/** Fulfilled when the phone's analytics have answered. */
let answerAnalytics: () => void
afterEach(() => void vi.clearAllTimers())
beforeEach(() => {
  vi.useFakeTimers()
  vi.resetModules() // the loader listens for the rest of the page's life
  // Set anew for each test because one of them swaps in a promise that never settles.
  startRemoteModule.mockResolvedValue()
  vi.stubGlobal('fetch', (address: string) => {
    const name = Object.keys(documents).find((known) => address.includes(known))
    return Promise.resolve(new Response(JSON.stringify(name && documents[name])))
  })
})

/**
 * Imports everything after the module reset, so that test and loader share one appState and one
 * bus; a static import would hold another instance. The listeners are in place before start(), so
 * no event is missed.
 */
async function startLoader() {
  const { appState } = await import('@/appState')
  const { broadcast, subscribe } = await import('@/core/events/broadcast')
  const { BUS } = await import('@/core/events/viewBus')
  const { platform } = await import('@/platform')
  const { router } = await import('@/router')
  const { InitLoader } = await import('./InitLoader')
  // Stays pending until the test calls answerAnalytics(), which decides whether the analytics
  // count before or after the reports.
  vi.spyOn(platform.analytics, 'logStart').mockReturnValue(
    new Promise((resolve) => (answerAnalytics = resolve)),
  )

  const events: string[] = []
  subscribe('alert:emit:toModule', (request) =>
    events.push(`${request?.message?.desc} ${request?.locked ? 'locked' : 'open'}`),
  )
  BUS.on(SERVICE_EVENT, (status) => events.push(status))
  BUS.on('main:viewEmit:configurationsLoaded', () => events.push('loaded'))
  new InitLoader(router, () => events.push('reload')).start()
  BUS.emit('START-LOAD-CONFIGURATIONS')
  // Under fake timers waitFor moves the clock on between its tries, so limits inside the loader
  // can run out here too.
  await vi.waitFor(() => expect(events).toEqual(['SERVICE']))
  const report = (name: LoadingReport, isDone = true) =>
    broadcast('config:emit:stateConfiguration', name, isDone)
  return { appState, events, report }
}

// Three loaded documents, the analytics and three reports make seven. With the analytics last, the
// reports only reach six and the app stays closed until the answer comes.
it.each(['first', 'last'])('completes once when the analytics answer %s', async (turn) => {
  const { appState, events, report } = await startLoader()
  if (turn === 'first') answerAnalytics()
  await flushPromises()
  for (const name of REPORTS) {
    expect(appState.allLoaded).toBe(false)
    report(name)
  }
  await flushPromises()
  expect(appState.allLoaded).toBe(turn === 'first')
  answerAnalytics()
  await flushPromises()
  expect(appState.allLoaded).toBe(true)
  // An eighth count reaches the target again, but the completion that has begun is kept, so
  // "loaded" is not sent twice.
  report('RESELLER-LIST')
  expect(events).toEqual(['SERVICE', 'loaded'])
})

it('waits a moment for the retailers, and no longer', async () => {
  const { appState, report } = await startLoader()
  answerAnalytics()
  await flushPromises()
  // Promotions stand in for the retailers, so the count is full at seven while the retailers are
  // still awaited.
  for (const name of REPORTS) report(name === 'RESELLER-LIST' ? 'VIEW-PROMO-DATA' : name)
  await vi.advanceTimersByTimeAsync(149)
  expect(appState.allLoaded).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect(appState.allLoaded).toBe(true)
})

it.each([
  ['fail', 150],
  ['never come', 4_150],
])('starts without promotions and analytics when they %s, and tells nobody', async (fate, ms) => {
  // Failed extras count like finished ones: 3 + 1 + 3 is seven, and only the 150 ms for the
  // retailers remain. If they never come, the timer of 4,000 ms starts the completion, which then
  // waits the same 150 ms.
  const { appState, events, report } = await startLoader()
  answerAnalytics()
  if (fate === 'fail') {
    report('VIEW-DATA-TRACKING', false)
    report('VIEW-DATA-TRACKING-ADOBE', false)
    report('VIEW-PROMO-DATA', false)
  }
  await vi.advanceTimersByTimeAsync(ms)
  expect(appState.allLoaded).toBe(true)
  expect(events).toEqual(['SERVICE', 'loaded'])
})

it('goes on without a remote module that never arrives', async () => {
  startRemoteModule.mockImplementation(() => {
    // Deferred to a microtask because the modules are started before the time limit is set up;
    // moving the clock at once would come too early for it.
    queueMicrotask(() => vi.advanceTimersByTime(4_000))
    return new Promise(() => {})
  })
  const { events } = await startLoader()
  expect(events).toEqual(['SERVICE'])
})

it('goes on without a cloud that never answers', async () => {
  const { install } = await import('@/core/instanceServices')
  const { FirebaseInstance } = await import('@/services/FirebaseInstance')
  vi.spyOn(FirebaseInstance.prototype, 'getRemoteConfig').mockImplementation(() => {
    queueMicrotask(() => vi.advanceTimersByTime(5_000))
    return new Promise(() => {})
  })
  // Installed before the loader starts, since the cookie mode is the first thing it asks for.
  install('FirebaseInstance', new FirebaseInstance(DEPLOYMENT.cloud))
  const { events } = await startLoader()
  expect(events).toEqual(['SERVICE'])
})

it('starts on a phone whose storage is full', async () => {
  const setItem = () => {
    throw new DOMException('no room', 'QuotaExceededError')
  }
  vi.stubGlobal('localStorage', { getItem: () => null, setItem, removeItem() {}, clear() {} })
  // Also removes the stubbed fetch, which beforeEach puts back for the next test.
  onTestFinished(() => void vi.unstubAllGlobals())
  expectConsole('warn', /cannot be stored/)
  const { events } = await startLoader()
  expect(events).toEqual(['SERVICE'])
  const { storedConfiguration } = await import('@/core/configuration/remoteConfiguration')
  expect(storedConfiguration()).toMatchObject(documents['configurations.json'] as object)
})

it('locks the offer to reload as long as the app cannot be used', async () => {
  const { events, report } = await startLoader()
  report('RESELLER-LIST', false)
  // Arrives after the failure and must not bring a second message; the slice leaves out the
  // leading "SERVICE".
  report('VIEW-DATA-TRACKING', false)
  expect(events.slice(1)).toEqual([expect.stringMatching(/chiudere e riaprire l'app\. locked$/)])
})

it('leaves the working app usable when a report fails late', async () => {
  const { events, report } = await startLoader()
  answerAnalytics()
  await flushPromises()
  for (const name of REPORTS) report(name)
  await flushPromises()
  report('RESELLER-LIST', false)
  await flushPromises()
  // The first two events are "SERVICE" and "loaded", so the message came after opening and does
  // not lock.
  expect(events.slice(2)).toEqual([expect.stringMatching(/ open$/)])
})

it('does not lock the app for retailers that fail in the moment before it opens', async () => {
  const { events, report } = await startLoader()
  answerAnalytics()
  await flushPromises()
  for (const name of REPORTS) report(name === 'RESELLER-LIST' ? 'VIEW-PROMO-DATA' : name)
  // The count is already full, so this failure ends the wait for the retailers and its message is
  // queued behind the completion: "loaded" comes first.
  report('RESELLER-LIST', false)
  await flushPromises()
  expect(events.slice(1)).toEqual(['loaded', expect.stringMatching(/ open$/)])
})

it('takes the documents that are on their way, and asks for none of them twice', async () => {
  const { askFirstDocuments } = await import('./startDocuments')
  const fetchNow = vi.spyOn(globalThis, 'fetch')
  // Reduces each address to its file name, so hosts and queries do not matter.
  const asked = () =>
    fetchNow.mock.calls.map(([address]) => /\w+\.(json|do|js)\b/.exec(String(address))?.[0])
  askFirstDocuments()
  expect(asked()).toEqual(['configurations.json', 'homeConfig.json'])
  await startLoader()
  expect(asked()).toEqual([
    'configurations.json',
    'homeConfig.json',
    'index.js', // the promotion manager
    'timestamp.do',
  ])
})

it('shows maintenance in place of an open tutorial, whose layer holds the screens', async () => {
  const file = JSON.stringify({ check_version: { MANUTENZIONE: true } })
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(file)))
  const { appState } = await import('@/appState')
  const { BUS } = await import('@/core/events/viewBus')
  const { router } = await import('@/router')
  const { InitLoader } = await import('./InitLoader')
  appState.showTutorial = true

  // startLoader() is no use here: in maintenance the loader returns before it sends "SERVICE", for
  // which that helper waits.
  new InitLoader(router).start()
  BUS.emit('START-LOAD-CONFIGURATIONS')
  await vi.waitFor(() => expect(appState.manutenzione).toBe(true))
  expect(appState.showTutorial).toBe(false)
})
