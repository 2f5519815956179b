/*
 * Drives the embedded page of shops from both sides: by messages in the name of the page, and by
 * changes to the app's own state and events. `openSection` builds the surroundings, and its `say`
 * sends a message and gives back what the page is told. The tests then compare the address of the
 * frame, these answers and the events on `BUS`. `CLIENT` and the configuration are shared and
 * changed in place, so the address is read again only after `nextTick`.
 */
import { flushPromises } from '@vue/test-utils'
import { nextTick } from 'vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { showLayer } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { LAYERS } from '@/core/constants'
import { ZEVO_MESSAGES } from '@/core/messages'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { platform, PlatformError } from '@/platform'
import { noteEvents, openSection, PARTNER, session } from '@/services/frames/testing'
import { expectConsole } from '@/testing/expectConsole'
import { watchMessageBox } from '@/testing/watchMessageBox'
import storeLocator from './storeLocator.vue'

const channelMessage = 'STORELOCATOR'
const urlRemoteStoreLocator = { value: `${PARTNER}/shops/`, container: 'app' }
const open = (options = {}) =>
  openSection(storeLocator, 'storeLocator', { urlRemoteStoreLocator }, options)

/**
 * The query in the order in which `addressOf` joins it. `more` has its place before `tokenapp`,
 * where `logEnabled` goes; `filters` comes last and is added by the caller.
 */
const addressFor = (player: string, more = '') =>
  `/shops/?container=app&deviceid=ZEVO_1a-2b&channelMessage=STORELOCATOR&reseller=&${player}${more}&tokenapp=ZEVO1a2b&platform=APP`

it('opens at the chosen shop once, with the filters of its link, and learns no token', async () => {
  vi.useFakeTimers()
  // Ends the first address as `#/detail/101` and is removed by that reading, so the address for
  // the logged player below has no such ending.
  sessionStorage.setItem('StoreLocator_openDetailPdv', '101')
  const { address, router, takeDown } = await open({ path: '/home?filters=wil&tab=2' })
  expect(address()).toBe(`${addressFor('userId=null&isLogged=false')}&filters=wil#/detail/101`)

  ZEVO_CONFIGURATIONS.environment = 'TEST'
  // The configuration is one shared object, so the later tests would otherwise run with
  // `logEnabled=true` in their addresses.
  onTestFinished(() => void (ZEVO_CONFIGURATIONS.environment = 'PROD'))
  // Two platforms know the player now. The session behind `logged` comes first, so `userId` is 111
  // and not 333.
  CLIENT.stateClient = session('111')
  Object.assign(CLIENT, { logged: true, stateClientKDV: session('333'), loggedKDV: true })
  await nextTick()
  const player = addressFor('userId=111&isLogged=true', '&logEnabled=true')
  expect(address()).toBe(`${player}&filters=wil`)

  Object.assign(CLIENT, { stateClientKDV: null, loggedKDV: false })
  await nextTick()
  // `stateClient` still holds its session, but it doesn't count once `logged` is false, and
  // `userId` falls back to null.
  CLIENT.logged = false // the retailer has answered
  await nextTick()
  expect(address()).toContain('&userId=null&isLogged=false&')

  showLayer(LAYERS.STACK) // a game comes next
  await takeDown()
  await vi.runAllTimersAsync()
  showLayer(LAYERS.MAIN)
  await vi.runAllTimersAsync()
  // The section has taken its own `filters` out of the route and left `tab=2` alone.
  expect(router.currentRoute.value.fullPath).toBe('/home?tab=2')
})

it('tells the position, or why it is not known, only to the page that has asked', async () => {
  const getPosition = vi.spyOn(platform.geolocation, 'getPosition')
  const { say } = await open()
  const type = 'MAP.GETGEOLOCATION'
  async function ask() {
    const answers = await say({ channelMessage, type, params: {} })
    await flushPromises()
    return answers
  }
  // Neither of these counts as a question: the first has no `params`, the second comes from
  // another origin.
  await say({ channelMessage, type })
  await say({ channelMessage, type, params: {} }, { origin: 'https://evil.test' })
  expect(getPosition).not.toHaveBeenCalled()

  const position = { latitude: 41.9, longitude: 12.5 }
  getPosition.mockResolvedValueOnce(position)
  expect(await ask()).toEqual([{ channelMessage, type: 'MAP.GEOOK', params: position }])
  const refused = { code: 1, message: 'denied' }
  // The code and the message of the refusal reach the page as they are.
  getPosition.mockRejectedValueOnce(new PlatformError('geolocation', 'refused', refused))
  expect(await ask()).toMatchObject([{ type: 'MAP.GEOKO', params: refused }])
  // This error carries no code, so `askPosition` falls back to 2.
  getPosition.mockRejectedValueOnce(new PlatformError('geolocation', 'unavailable'))
  expect(await ask()).toMatchObject([{ type: 'MAP.GEOKO', params: { code: 2 } }])

  // Keeps the search open, so that the position can be found after the player has changed.
  let find: (found: typeof position) => void = () => {}
  getPosition.mockReturnValueOnce(new Promise((resolve) => (find = resolve)))
  await ask()
  // A new session means a new address for the frame. The position that the former page has asked
  // for must not reach the next one.
  CLIENT.stateClientKDV = session('333')
  await nextTick()
  const next = await say({ channelMessage, type: 'APP.INIT' })
  find(position)
  await flushPromises()
  expect(next).toEqual([])
})

it('leads home from a page that does not report itself, and frees who has left before', async () => {
  vi.useFakeTimers()
  const box = watchMessageBox()
  const events = noteEvents('CHANGE-VIEW-SECTION')
  const { say } = await open({ configurations: { urlIframeTimeOut: { value: 5 } } })
  expect(box.shown).toMatchObject({ message: ZEVO_MESSAGES.LOADING, notrasparent: true })
  await say({ channelMessage, type: 'APP.INIT' })
  expect(box.shown).toBeUndefined()

  // Selected and left at once: leaving must end the wait, or the player would be led home from
  // wherever they are by then.
  BUS.emit('CURRENT-SELECTED', 'storeLocator')
  BUS.emit('EXIT-CURRENT-SELECTED', 'storeLocator')
  expect(box.shown).toBeUndefined()
  vi.advanceTimersByTime(5000)
  expect(events).toEqual([])

  // Selected again and not left. As no further report comes from the page, the wait runs out, the
  // box says so and the way leads home.
  BUS.emit('CURRENT-SELECTED', 'storeLocator')
  vi.advanceTimersByTime(5000)
  expect(box.shown?.message).toEqual(ZEVO_MESSAGES.PAGINA_NON_DIPONIBILE)
  expect(events).toEqual([['CHANGE-VIEW-SECTION', 'home']])
})

it('does what the page asks for, as far as it makes sense', async () => {
  const events = noteEvents(
    'OPEN-DEEP-LINK',
    'LOAD-CONTENT',
    'SAVE_QRCODE_CARD',
    'UPDATE-CART',
    'CHANGE-VIEW-SECTION',
  )
  const { say } = await open()
  await say({ channelMessage, type: 'APP.INIT' })
  async function ask(type: string, params?: unknown) {
    // The listeners go on filling this one array, so it is emptied in place; each expectation then
    // sees the events of its own message alone.
    events.length = 0
    await say({ channelMessage, type, params })
    return events
  }
  // `more` lands beside `type` and `target`, which is where `openShowcase` finds `idGioco`.
  const banner = (type: string, target: string, more = {}) =>
    ask('APP.OPENBANNER', { action: { type, target, ...more } })
  const page = `${PARTNER}/news`

  expect(await ask('APP.OPENURL', { type: 'external', url: page })).toEqual([
    ['LOAD-CONTENT', { link: page, target: 'external' }],
  ])
  // An internal `url` is taken for a deep link, whereas an external one is loaded as content.
  expect(await ask('APP.OPENURL', { type: 'internal', url: 'Marbo' })).toEqual([
    ['OPEN-DEEP-LINK', 'Marbo'],
  ])
  expect(await ask('APP.SAVECARD', { proposal: '{"tipo":"MARBO"}' })).toEqual([
    ['SAVE_QRCODE_CARD', '{"tipo":"MARBO"}'],
  ])
  expect(await ask('APP.OPENCART')).toEqual([['UPDATE-CART'], ['CHANGE-VIEW-SECTION', 'myCart']])
  expect(await banner('OPEN-SECTION', 'Marbo')).toEqual([['OPEN-DEEP-LINK', 'Marbo']])
  expect(await banner('OPEN-LINK-INT', 'info/pages/a/b.html')).toEqual([
    ['LOAD-CONTENT', { link: 'info/pages/a/b.html', target: 'internal' }],
  ])

  expect(await banner('OPEN-GAME-SCF', 'vetrinaSF', { idGioco: 42 })).toEqual([
    ['OPEN-DEEP-LINK', 'vetrinaSCF'],
  ])
  // Each showcase has a key of its own in the session storage, and the number of the game stays a
  // number.
  expect(sessionStorage.getItem('ZEVOgameSF')).toBe('{"type":"OPEN-GAME","gioco":42}')
  expect(await banner('OPEN-GAME-SCF', 'vetrinaBigliettiSF')).toEqual([
    ['OPEN-DEEP-LINK', 'vetrinaBigliettiSCF'],
  ])
  expect(sessionStorage.getItem('ZEVOgameBigliettiSF')).toBe('{"type":"OPEN-ALL"}')

  // What makes no sense ends without an event: an unknown showcase, a proposal that isn't text, a
  // link without `params`. A banner without an action also leaves a warning.
  expect(await banner('OPEN-GAME-SCF', 'vetrinaNivarra')).toEqual([])
  expect(await ask('APP.SAVECARD', { proposal: { tipo: 'MARBO' } })).toEqual([])
  expect(await ask('APP.OPENURL')).toEqual([])
  expectConsole('warn', /a banner without an action/)
  expect(await ask('APP.OPENBANNER')).toEqual([])
})

it('hands the back button and the answers of the cart to the page', async () => {
  const { say, app } = await open()
  const events = noteEvents('MENU-BACK')
  // The array goes on filling after `say` has returned, so it also receives what the two events
  // below bring to the page.
  const heard: unknown[] = await say({ channelMessage, type: 'APP.INIT' })
  BUS.emit('BACK-FROM-ANDROID-EXCEPTION')
  BUS.emit('RESPONSE-QRCODE-CARD', 'QRCODE_FULL')
  // The back button becomes a message with the channel, while the answer of the cart is handed on
  // as bare text.
  expect(heard).toEqual([{ channelMessage, type: 'APP.BACK' }, 'QRCODE_FULL'])
  await app.get('button').trigger('click')
  expect(events).toEqual([['MENU-BACK', 'storeLocator']])
})
