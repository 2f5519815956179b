/*
 * Mounts the info page through a router and plays the part of the framed page, to check what is
 * loaded, reported and done on its messages. `open()` navigates, mounts and returns `say`, which
 * sends a message as the frame, and `postMessage`, which records the replies. Alert requests
 * gather in `shown`, actions in `execAction` and reports in `track`. Tests start on /verify, so a
 * page that is given up has somewhere to go back to. The fetch answer and the window's history
 * position must be set before `open()`, as the page relies on them from then on.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter, RouterView, type Router } from 'vue-router'
import { appState } from '@/appState'
import { subscribe } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { MessageRequest } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { leavePromotions } from '@/services/navigation/retailerPromotions'
import { speakAsFrame } from '@/testing/speakAsFrame'
import { stubService } from '@/testing/stubService'
import NewsPage from './NewsPage.vue'

enableAutoUnmount(afterEach)

const { hostResource } = ZEVO_CONFIGURATIONS
const { PAGINA_NON_DIPONIBILE } = ZEVO_MESSAGES

const execAction = vi.fn()
const track = vi.fn()
const fetchFile = vi.fn<(address: string) => Promise<Response>>()
let router: Router
let shown: (MessageRequest | undefined)[]
let stopListening: () => void

beforeEach(async () => {
  shown = []
  stopListening = subscribe('alert:emit:toModule', (request) => shown.push(request))
  for (const mock of [execAction, track, fetchFile]) mock.mockReset()
  fetchFile.mockImplementation(() => Promise.resolve(new Response('<title>Le regole</title>')))
  vi.stubGlobal('fetch', fetchFile)
  BUS.on('APP-TRACKING', track)
  stubService('ActionsService', { execAction })
  // The value counts seconds: the test about late pages lets 20,000 ms pass.
  appState.remoteConfig = { configurations: { urlIframeTimeOut: { value: 20 } } }
  // The memory router does not write to the window's history, so the position that the page looks
  // at is set by hand: 1 means there is a page to go back to, 0 that the app started here.
  history.replaceState({ position: 1 }, '')

  const empty = { render: () => null }
  router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { name: 'home', path: '/', component: empty },
      { name: 'verify', path: '/verify', component: empty },
      { name: 'NivarraVV', path: '/NivarraVV', component: empty },
      { name: 'pages', path: '/newsinfo/pages/:section/:sub/:page?', component: NewsPage },
    ],
  })
  await router.push('/verify')
})

afterEach(() => {
  stopListening()
  BUS.off('APP-TRACKING', track)
  Object.assign(appState, { remoteConfig: null, manutenzione: false, qrcodeDeeplink: null })
})

async function open(address = 'guide/app') {
  await router.push(`/newsinfo/pages/${address}`)
  const app = mount(RouterView, { global: { plugins: [router] } })
  const page = speakAsFrame(app.get('iframe').element, new URL(hostResource).origin)
  return { app, ...page, isLoading: () => app.find('.loading').exists() }
}

// The address loses `promoRetailers` but keeps other values, and the report leaves the query out.
// In the third row the router decodes the part to 'a../b?', which is encoded again for the file;
// its dots follow an 'a', so they are no step out of the folder.
it.each([
  ['guide/app?a=1&promoRetailers=[]', 'guide/app.html?a=1', 'guide_app', 'guide/app'],
  ['guide/app/faq', 'guide/app/faq.html', 'guide_app_faq', 'guide/app/faq'],
  ['guide/a..%2Fb%3F', 'guide/a..%2Fb%3F.html', 'guide_a../b?', 'guide/a../b?'],
])('shows and reports the page of %s', async (address, file, newsPage, newsPageUrl) => {
  const { app } = await open(address)
  await flushPromises()
  expect(app.get('iframe').attributes('src')).toBe(`${hostResource}info/pages/${file}`)
  expect(app.get('h1').text()).toBe('Le regole')
  expect(track.mock.calls).toEqual([['NEWS_INFO:INFOPAGE', { newsPage, newsPageUrl }]])
})

// The router decodes once, so '.%252E' reaches the check as '.%2E', which a server could decode to
// '..'. An escaped slash or backslash counts as a separator as well: 'a%5C../b' gives 'a\..' as
// its first part.
it.each(['%2E%2E/%2e%2e/app', '../app', 'guide/./app', 'guide/..%2Fapp', 'a%5C../b', '.%252E/app'])(
  'refuses the path %s, which steps out of its folder',
  async (address) => {
    await router.push(`/newsinfo/pages/${address}`)
    const app = mount(RouterView, { global: { plugins: [router] } })
    expect(app.find('iframe').exists()).toBe(false)
    expect(fetchFile).not.toHaveBeenCalled()
    expect(shown).toEqual([{ message: PAGINA_NON_DIPONIBILE, buttons: true }])
    await flushPromises()
    expect(router.currentRoute.value.path).toBe('/verify')
  },
)

it('waits for the configuration and the final address, then opens the page once', async () => {
  const { remoteConfig } = appState
  appState.remoteConfig = null
  await router.push('/newsinfo/pages/guide/app?forceMainLayer=true')
  const app = mount(RouterView, { global: { plugins: [router] } })
  // The configuration alone is not enough: the page also waits until `forceMainLayer` is gone from
  // the query.
  appState.remoteConfig = remoteConfig
  await flushPromises()
  expect(app.find('iframe').exists()).toBe(false)
  await router.replace('/newsinfo/pages/guide/app')
  await flushPromises()
  expect(app.find('iframe').exists()).toBe(true)
  expect(track).toHaveBeenCalledOnce()
})

it('gives up a page that does not report itself in time, and not one that did', async () => {
  vi.useFakeTimers()
  const { say, isLoading } = await open()
  say({ type: 'iframeLoaded' }) // before the answer about the page's existence
  await flushPromises()
  expect(isLoading()).toBe(false)
  // A minute is three times the limit, so a timer that is still running would have shown its
  // message.
  vi.advanceTimersByTime(60_000)
  expect(shown).toEqual([])

  // Another page in the same frame has to report itself anew, so the wait starts again.
  say({ type: 'changeUrl' })
  await flushPromises()
  expect(isLoading()).toBe(true)
  // Neither counts as a report, the one for its source window and the other for its origin, so the
  // time runs out.
  say({ type: 'iframeLoaded' }, { source: window })
  say({ type: 'iframeLoaded' }, { origin: 'https://elsewhere.example.test' })
  vi.advanceTimersByTime(20_000)
  expect(shown).toEqual([{ message: PAGINA_NON_DIPONIBILE, buttons: true }])
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/verify')
})

// The columns after the title are the history position, maintenance, the path where the player
// ends up and the number of alerts.
it.each([
  ['goes back', 1, false, '/verify', 1],
  ['leads home when the app started there', 0, false, '/', 1],
  ['stays in maintenance, with words of its own', 1, true, '/newsinfo/pages/guide/app', 0],
])('%s when the page is missing', async (_, position, manutenzione, path, messageCount) => {
  history.replaceState({ position }, '')
  appState.manutenzione = manutenzione
  fetchFile.mockImplementation(() => Promise.resolve(new Response('', { status: 404 })))
  const { app } = await open()
  await flushPromises()
  expect(router.currentRoute.value.path).toBe(path)
  expect(shown).toHaveLength(messageCount)
  expect(app.text()).toBe(
    manutenzione ? 'Lavori in corsoCi scusiamo per la temporanea sospensione del servizio.' : '',
  )
})

// The host is put in front when `relative` is the text 'true'; the boolean in the second row does
// not count, so that link stays whole.
it.each<[object, string, object]>([
  [
    { type: 'openUrl', url: 'info/x.pdf', relative: 'true' },
    'OPEN-LINK-EXT',
    { target: 'external', link: `${hostResource}info/x.pdf` },
  ],
  [
    { type: 'openUrl', url: 'https://x.example.test/', relative: true },
    'OPEN-LINK-EXT',
    { target: 'external', link: 'https://x.example.test/' },
  ],
  [
    { type: 'openDeepLink', target: 'marbo', query: { a: 1 } },
    'OPEN-SECTION',
    { target: 'marbo', query: { a: 1 } },
  ],
  [
    { type: 'openComponent', name: '@stats' },
    'OPEN-COMPONENT',
    { target: 'component', link: '@stats' },
  ],
  [
    { type: 'openInternal', link: 'pages/a/b.html' },
    'OPEN-LINK-INT',
    { target: 'internal', link: 'pages/a/b.html', query: { forceMainLayer: true } },
  ],
])('answers %o with %s', async (message, action, data) => {
  const { say } = await open()
  say(message)
  await flushPromises()
  expect(execAction).toHaveBeenCalledExactlyOnceWith(action, data)
})

it('passes the query on in a web view that cannot count its values', async () => {
  // With `size` undefined, a test of the count would drop the query; the address must come from
  // the text of the values.
  vi.spyOn(URLSearchParams.prototype, 'size', 'get').mockReturnValue(undefined as never)
  const { app } = await open('guide/app?anno=2025')
  expect(app.get('iframe').attributes('src')).toMatch(/app\.html\?anno=2025$/)
})

it('shows and closes the messages of the page', async () => {
  const { say } = await open()
  const message = { message: { titolo: 'Fatto' }, buttons: true }
  say({ type: 'iframeMessageAlert', message })
  say({ type: 'iframeMessageAlert' })
  expect(shown).toEqual([message, undefined])
})

it('lets the page lock the box only with a button that unlocks it', async () => {
  const { say } = await open()
  // None of these offers a way out of a locked box: no buttons, an empty list, and a progress
  // message, whose `buttons` do not count. They differ from one another, so none is skipped as a
  // repeat.
  const requests = [
    { message: { titolo: 'Fatto' } },
    { message: { titolo: 'Fatto' }, buttons: [] },
    { message: { type: 'progress' }, buttons: true },
  ]
  for (const request of requests) {
    say({ type: 'iframeMessageAlert', message: { ...request, locked: true } })
  }
  expect(shown).toEqual(requests)
})

it('hands over the footer with its text cut at the links, and the promotions', async () => {
  // The address carries other values, [2] and 'domani'; the reply must contain those left here
  // under the page's path.
  leavePromotions('guide/app', { promoRetailers: [1], scadenzaPromo: '31/12/2035' })
  const { say, postMessage } = await open('guide/app?promoRetailers=[2]&scadenzaPromo=domani')
  const replyWith = (microcopy: string) =>
    fetchFile.mockImplementation(() =>
      Promise.resolve(Response.json({ content: { microcopy, logo: '{hostResource}a.svg' } })),
    )
  // Without `$link$` in its text the footer file yields no message, so the first round posts
  // nothing.
  for (const microcopy of ['senza link', 'Leggi $link$ o $secondLink$.']) {
    replyWith(microcopy)
    say({ type: 'footerLoaded' })
    await flushPromises()
  }
  say({ type: 'promo_retailers' })

  const content = {
    microcopy: 'Leggi $link$ o $secondLink$.',
    logo: `${hostResource}a.svg`,
    firstMicrocopy: 'Leggi ',
    secondMicrocopy: ' o ',
    thirdMicrocopy: '.',
  }
  const { origin } = new URL(hostResource)
  expect(postMessage.mock.calls).toEqual([
    [{ type: 'populateFooter', footerConfig: { content } }, origin],
    [
      {
        type: 'populatePromoRetailersList',
        promoRetailers: '[1]',
        scadenzaPromo: '31/12/2035',
      },
      origin,
    ],
  ])
})

it('leads a scanned ticket to its check, and reports each ticket once', async () => {
  // The same object serves the three visits, because the last reported address is remembered in
  // it.
  const entry: Record<string, unknown> = {}
  appState.remoteConfig = { deepLinksMap: { qrcodeDeepLinkQR: entry } }
  appState.qrcodeDeeplink = 'qrcodeDeepLinkQR'
  for (const serial of ['n=1', 'n=1', 'n=2']) {
    const url = `https://ticket.example.test/v?s=A&${serial}`
    entry.nativeQrScan = { url }
    const { app, say } = await open()
    say({ type: 'openVVNivarra' })
    await flushPromises()
    expect(router.currentRoute.value.fullPath).toBe('/NivarraVV?from=camera')
    expect(router.options.history.state.NivarraVV).toEqual({ ticketId: url })
    app.unmount()
  }
  const reports = track.mock.calls.filter(([key]) => key === 'DYNAMIC:PAGE')
  const campaign = 'utm_source=biglietto&utm_medium=qrcode&utm_campaign=nivarra'
  // s=A with n=1 gives 'A_1'. The second visit has the address already reported and adds nothing,
  // so three visits leave two reports.
  expect(reports.map(([, fields]) => fields)).toEqual(
    ['A_1', 'A_2'].map((ticket) => ({
      url: `guide/app?${campaign}&utm_content=biglietto_${ticket}`,
      name: 'guide_app',
      section: 'news-info',
    })),
  )

  // The last scan has been taken, so there is no ticket to hand over and the request leads to
  // /verify instead.
  const { say } = await open()
  say({ type: 'openVVNivarra' })
  await flushPromises()
  expect(router.currentRoute.value.path).toBe('/verify')
})
