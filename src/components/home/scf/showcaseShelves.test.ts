/*
 * Mounts the shelves of the online games and of the shops' tickets, which both show a partner's
 * page in a frame, and checks their addresses, the messages they exchange and what happens when a
 * page stays silent. A message takes the way of the real one: the page speaks to the window, the
 * relay passes it on and the shelf answers through postMessage. Login state and configuration are
 * global, so each test sets them and afterEach clears them.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { effectScope, nextTick, type Component } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import '@/core/coreControllers'
import { ZEVO_MESSAGES } from '@/core/messages'
import type { HomeConfiguration } from '@/core/configuration/remoteConfiguration'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { DEVICE_ID, noteEvents, PARTNER, session } from '@/services/frames/testing'
import { relayWindowMessage } from '@/services/frames/windowMessages'
import { expectConsole } from '@/testing/expectConsole'
import { speakAsFrame } from '@/testing/speakAsFrame'
import { stubService } from '@/testing/stubService'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { createHomeInstance } from '@/views/Home/homeInstance'
import { useOpenCard } from '@/views/Home/useOpenCard'
import scfClassic from './scfClassic.vue'
import scfOnline from './scfOnline.vue'

enableAutoUnmount(afterEach)

const ONLINE_PAGE = '/online?src=/config/online.json&channelMessage=VETRINAHOMESCF'
const RETAIL_PAGE = '/tickets?channelMessage=VETRINAHOMEBIGLIETTI'
const execAction = vi.fn()
let owner = effectScope()

beforeEach(() => {
  owner = effectScope()
  execAction.mockClear()
  stubService('ActionsService', { execAction })
  // The shelves hear their pages through this relay, so it has to listen before a test lets a page
  // speak.
  window.addEventListener('message', relayWindowMessage)
  localStorage.setItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID, DEVICE_ID)
  CLIENT.defaultVendorIdSCF = '2000'
})
afterEach(() => {
  owner.stop()
  window.removeEventListener('message', relayWindowMessage)
  Object.assign(CLIENT, { logged: false, loggedSCF: false, stateClientSCF: null })
  appState.remoteConfig = null
})

/**
 * Serves for the logout as well: a null id leaves no session and sets the flag to false. The tick
 * lets the shelf draw its new address.
 */
async function logIn(id: string | null) {
  Object.assign(CLIENT, { stateClientSCF: id && session(id), loggedSCF: Boolean(id) })
  await nextTick()
}

function draw(component: Component, settings = {}, removeGetParameters?: { enabled: boolean }) {
  // The timeout of 5 is in seconds; the test of the silent page advances the clock by 5000
  // milliseconds to reach it.
  const remoteConfig = (appState.remoteConfig = {
    check_version: { CACHE_VERSION: { value: 7 } },
    configurations: { urlIframeTimeOut: { value: 5 } },
    homeConfigurations: {
      urlVetrinaSF: { value: PARTNER + ONLINE_PAGE, removeGetParameters },
      urlVetrinaBiglietti: { value: PARTNER + RETAIL_PAGE },
    },
    HOME_CONFIGURATIONS_CMS: { shelf: settings } as HomeConfiguration,
  })
  const shelf = mount(component, {
    props: {
      remoteConfig,
      sectionConfigKey: 'HOME_CONFIGURATIONS_CMS',
      homeComponent: owner.run(() => createHomeInstance(useOpenCard()))!,
      name: 'shelf',
    },
  })
  return {
    shelf,
    // Looks the frame up at each call, since a login may have replaced it, and cuts off the
    // partner's origin.
    address: () => shelf.get('iframe').attributes('src')!.replace(PARTNER, ''),
    /** The page shown now says something; answers are what it is told. */
    async say(message: object, sender = {}) {
      const { postMessage, say } = speakAsFrame(shelf.get('iframe').element, PARTNER)
      say(message, sender)
      await nextTick()
      return postMessage.mock.calls as unknown[][]
    },
  }
}
/**
 * Setting the flag keeps account and token out of the address and avoids the warning about a
 * missing setting.
 */
const drawOnline = () => draw(scfOnline, {}, { enabled: true })

/**
 * The 2000 is the default vendor set in beforeEach; for a player who is logged in, the session's
 * 1001 takes its place.
 */
const GUEST = `${ONLINE_PAGE}&cacheVersion=7&idRivenditore=2000&kind=online_app_android&tokenapp=ZEVO1a2b&appVersion=9.2`
const PLAYER = GUEST.replace('2000', '1001')

it('shows each player of the online games a page of their own', async () => {
  const { shelf, address } = drawOnline()
  expect(address()).toBe(GUEST)
  // Players 555 and 556 have the same address, so comparing addresses would not show that the page
  // was replaced. The set collects the frame elements themselves: guest, two players, guest again
  // and the one after the change of the favourite make five.
  const frames = new Set([shelf.get('iframe').element])
  for (const [id, expected] of [
    ['555', PLAYER],
    ['556', PLAYER],
    [null, GUEST],
  ] as const) {
    await logIn(id)
    expect(address()).toBe(expected)
    frames.add(shelf.get('iframe').element)
  }
  BUS.emit('FAVORITE-DEV-CHANGE')
  await nextTick()
  frames.add(shelf.get('iframe').element)
  expect(frames.size).toBe(5)
})

it('puts account and token into the address unless it is told not to', async () => {
  await logIn('555')
  expectConsole('warn', /^removeGetParameters config non presente, disattivato di default$/)
  // Without the setting, account and token go in just before the retailer. The spaces of "token of
  // 555" appear as plus signs in the query.
  expect(draw(scfOnline).address()).toBe(
    PLAYER.replace('idRiv', 'idConto=555&token=token+of+555&idRiv'),
  )
})

it('loads the page of the shops’ tickets anew only when it has learnt who plays', async () => {
  const { shelf, address, say } = draw(scfClassic)
  expect(address()).toBe(
    `${RETAIL_PAGE}&cacheVersion=7&tokenapp=ZEVO1a2b&kind=classic_app_android&appVersion=9.2`,
  )
  const frame = shelf.get('iframe').element
  // The address names no player, so this login must leave the frame as it is.
  await logIn('555')
  expect(shelf.get('iframe').element).toBe(frame)
  // By asking, the page is told who plays. After the logout it would still hold those credentials,
  // so from here on a change of player needs a new frame.
  await say({ channelMessage: 'VETRINAHOMEBIGLIETTI', type: 'ASK-CREDENTIAL' })
  await logIn(null)
  expect(shelf.get('iframe').element).not.toBe(frame)
})

// Both pages go through the same tests. They differ in the field that carries their request for
// credentials: the online page uses action and the other one type.
describe.each([
  {
    shelf: 'online',
    open: drawOnline,
    channelMessage: 'VETRINAHOMESCF',
    asks: 'action',
    ignores: 'type',
    key: 'ZEVOinitVRT',
    target: 'vetrinaSF',
  },
  {
    shelf: 'classic',
    // Wrapped in a function so that the shelf is mounted within the test, after beforeEach has
    // prepared the state.
    open: () => draw(scfClassic),
    channelMessage: 'VETRINAHOMEBIGLIETTI',
    asks: 'type',
    ignores: 'action',
    key: 'ZEVOinitVRTClassic',
    target: 'vetrinaBigliettiSF',
  },
])('the page of $shelf', ({ open, channelMessage, asks, ignores, key, target }) => {
  it('learns who plays when it asks in its own way, and no other page does', async () => {
    await logIn('555')
    const { say } = open()
    const ask = { channelMessage, [asks]: 'ASK-CREDENTIAL' }
    // Three requests that must get no answer: from a foreign origin, from a window that is not the
    // frame, and with the request in the field that the other page uses.
    expect(await say(ask, { origin: 'https://evil.test' })).toEqual([])
    expect(await say(ask, { source: window })).toEqual([])
    expect(await say({ channelMessage, [ignores]: 'ASK-CREDENTIAL' })).toEqual([])
    const data = { accountId: '555', token: 'token of 555' }
    // The answer is addressed to the partner's origin, and its channel name ends in a colon,
    // unlike that of the request.
    expect(await say(ask)).toEqual([
      [{ channelMessage: `${channelMessage}:`, action: 'SEND-CREDENTIAL', data }, PARTNER],
    ])
  })

  it('opens the showcase at the ticket that was tapped', async () => {
    const { say } = open()
    const message = { channelMessage, action: 'change-view', url: `${PARTNER}/games/1` }
    const init = { channelMessage: `${channelMessage}:`, type: 'init', data: null }
    // The message also carries the change of view, but READY comes first: it is answered with init
    // and does not open a section.
    expect(await say({ ...message, type: 'READY' })).toEqual([[init, PARTNER]])
    expect(execAction).not.toHaveBeenCalled()
    await say(message)
    // The whole message is left in the session storage under the key of this shelf, from where the
    // ticket can still be read once the section has opened.
    expect(JSON.parse(sessionStorage.getItem(key)!)).toEqual(message)
    expect(execAction).toHaveBeenCalledExactlyOnceWith('OPEN-SECTION', { target })
  })

  it('goes without a word when it does not report itself, and can be asked for again', async () => {
    vi.useFakeTimers()
    const box = watchMessageBox()
    const { shelf, say } = open()
    // The load event must not end the waiting; only a message from the page itself does.
    await shelf.get('iframe').trigger('load') // also comes for a page that has failed
    expect(shelf.find('[role=status]').exists()).toBe(true)
    await vi.advanceTimersByTimeAsync(5000)
    expect(shelf.find('iframe').exists()).toBe(false)

    await shelf
      .findAll('button')
      .find((one) => one.text() === 'Ricarica')!
      .trigger('click')
    // The report arrives before the limit, so the waiting ends. Ten more seconds, twice the limit,
    // must not remove the page.
    await say({ channelMessage, type: 'LOADED' })
    expect(shelf.find('[role=status]').exists()).toBe(false)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(shelf.find('iframe').exists()).toBe(true)
    // Neither the removal nor the reload may bring up a message box.
    expect(box.history).toEqual([])
  })
})

// The same request gets different messages by the state of the client: one for a player who is not
// logged in at all, the other for one who lacks only the SCF login.
it.each([
  ['login', {}, ZEVO_MESSAGES.NON_LOGGATO],
  ['login', { logged: true }, ZEVO_MESSAGES.NON_LOGGATO_SCF],
  ['updateApp', {}, ZEVO_MESSAGES.SCF.AGGIORNA_APP],
])('answers "%s" of the online page for %j', async (action, client, message) => {
  const box = watchMessageBox()
  const { say } = drawOnline()
  // Set after the shelf is mounted, so the state has to be read when the message arrives.
  Object.assign(CLIENT, client)
  await say({ channelMessage: 'VETRINAHOMESCF', action })
  expect(box.shown?.message).toEqual(message)
})

it('opens into the operator’s banner, and tells which way a player goes on', async () => {
  const events = noteEvents('APP-TRACKING')
  const { shelf } = draw(scfClassic, { url: 'https://x.test/banner.svg', title: 'Novità' })
  // Finds a button by the beginning of its label, or of its text if it has no label.
  const press = (name: string) =>
    shelf
      .findAll('button')
      .find((one) => (one.attributes('aria-label') ?? one.text()).startsWith(name))!
      .trigger('click')
  const frame = shelf.get('iframe').element

  await press('Apri')
  await nextTick()
  expect(shelf.get('h3').text()).toBe('Novità')
  expect(shelf.find('.banner').exists()).toBe(true)
  await press('Riduci')
  await nextTick()
  expect(shelf.find('.banner').exists()).toBe(false)
  // Opening and closing have to keep the same frame element, as a new one would load the page
  // again.
  expect(shelf.get('iframe').element).toBe(frame)

  await press('Vedi tutti i biglietti')
  const fields = { nome_prodotto: 'scalfito', cta: 'vedi-tutti' }
  expect(events).toEqual([['APP-TRACKING', 'SCF:INTERACT', fields]])
})
