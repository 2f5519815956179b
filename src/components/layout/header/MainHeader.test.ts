/*
 * Drives the header through bus events, as the screens do, and compares its classes and usable
 * controls. A section event names the section itself, while a context event carries an address or
 * a context name. Both helpers wait a tick, since the header is drawn again only after that. The
 * application state and the client store are shared by the tests, so they are set before or
 * cleared after each one.
 */
import { mount, type VueWrapper } from '@vue/test-utils'
import { nextTick } from 'vue'
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import '@/core/coreControllers'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { MenuContext, SectionName } from '@/core/sections'
import { CLIENT, ZEVO_STORE, type PlatformSession } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { followContextType } from '@/services/rootView/contextTypes'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import MainHeader from './MainHeader.vue'

const RULES = { type: 'OPEN-LINK-INT', target: 'https://host/pages/a/b.html' }
/**
 * Only one of the two asks to hide the navigation bar, so the rules test can tell whether the flag
 * is passed on or left out.
 */
const MAIN_HEADER = { descrizione10eMarbo: { ...RULES, hideNavBar: true }, descrizioneMarbo: RULES }

let header: VueWrapper
let execAction: ReturnType<typeof vi.fn>

const show = () => (header = mount(MainHeader, { props: { isFull: true } }))
/**
 * The first class is left out, so a header without a look of its own gives an empty string. The
 * order of the classes counts in the comparisons.
 */
const look = () => header.find('header').classes().slice(1).join(' ')
/**
 * Throws when no control has that label, so a press also checks that the control is there.
 */
const press = (name: string) => header.get(`[aria-label="${name}"]`).trigger('click')

/** The controls that the player can use, from the left. */
const controls = () =>
  header
    .findAll('button:not(.main-header__back--off)')
    .map((button) => button.attributes('aria-label') ?? button.text())

async function enter(section: SectionName) {
  BUS.emit('NEW-VIEW-SECTION', section, '', undefined, null)
  await nextTick()
}

async function changeContext(context: MenuContext) {
  BUS.emit('CHANGE-MENU-CONTEXT', context)
  await nextTick()
}

beforeAll(followContextType)

beforeEach(() => {
  execAction = vi.fn()
  stubService('ActionsService', { execAction })
  // Some tests replace the context or the remote configuration, so both are put back here.
  Object.assign(appState, {
    currentContext: 'home',
    contextType: 'CROSS',
    remoteConfig: {
      HOME_CONFIGURATIONS_CMS: { globalConfigurations: { mainHeader: MAIN_HEADER } },
    },
  })
})

afterEach(() => {
  header.unmount()
  Object.assign(CLIENT, {
    logged: false,
    loggedKDV: false,
    updatingBill: false,
    stateClient: null,
    stateClientSCF: null,
    stateClientKDV: null,
  })
})

const BLUE = 'header--blue--bg header-short-dieciEmarbo'
const ORANGE = 'header--orange--bg header--marbo'
const SOUND = 'Audio attivo'

// An empty name in a list stands for a button that has no text or label to show. A back button
// that is switched off does not count, which is why marbo-detail_1 begins with its rules.
it.each<[SectionName, string, string[]]>([
  ['home', 'header--neutral header--home', [SOUND]],
  ['myCards', 'header--neutral header--myCards', ['Indietro', SOUND]],
  ['dieciEmarbo-detail_1', BLUE, ['Aiuto', SOUND, 'Chiudi']],
  ['marbo', ORANGE, ['Indietro', 'Regolamenti', SOUND]],
  ['marbo-detail_1', ORANGE, ['Regolamenti', SOUND]],
  ['marboPiu', 'header--orange--bg header--marboPiu', ['Indietro', 'Regolamenti', SOUND]],
  ['cinqueEmarbo', 'header--dailygame--bg header--dailygame', ['Indietro', SOUND]],
  ['iframeWrapper-game', 'header--blue--bg header--My10eMarbo', ['Indietro', SOUND]],
  ['vetrinaSF', 'header--scf--online', ['Indietro', '', SOUND]],
  ['vetrinaBigliettiSF', 'header--scf', ['Indietro', '', SOUND]],
  ['vetrinaNivarra', 'header--nivarra', ['Indietro', SOUND]],
  ['profile', 'header--neutral header--profile', [SOUND]],
])('stands for the section %s', async (section, cssClass, shown) => {
  show()
  await enter(section)
  expect([look(), controls()]).toEqual([cssClass, shown])
})

it('is the showcase’s own again when the player comes back to one of its pages', async () => {
  show()
  await changeContext('/newsinfo/pages/a/b')
  // Only the context changes here: no section event follows, so the header has to find its look
  // from the context alone.
  await changeContext('vetrinaSF-1')
  expect([look(), controls()]).toEqual(['header--scf--online', ['Indietro', '', SOUND]])
})

it('keeps the look of a game on its unlisted steps, and drops it on other screens', async () => {
  show()
  await enter('dieciEmarbo')
  // This step has no look of its own: the blue one stays, but the help button of the game goes.
  await enter('dieciEmarbo-convert-to')
  expect([look(), controls()]).toEqual([BLUE, ['Indietro', SOUND]])

  await changeContext('/store')
  // A screen outside the game takes the classes away, and the back button too.
  expect([look(), controls()]).toEqual(['', [SOUND]])
})

it('shows the section that a link opened before there was a header', async () => {
  // Set before the mount and with no event after it, so the header must read the context when it
  // starts.
  appState.currentContext = 'dieciEmarbo'
  show()
  const closed = vi.fn()
  BUS.on('CLOSE-GAME', closed)
  await press('Chiudi')
  // Taken off before the check, so that a failed expectation leaves no listener on the bus.
  BUS.off('CLOSE-GAME', closed)
  expect(closed).toHaveBeenCalledWith('dieciEmarbo')
})

it('turns blue late for the framed game, unless the player has gone on', async () => {
  vi.useFakeTimers()
  show()
  await changeContext('/generic/My10eMarbo')
  // The service is a stub, so going back changes no context and the delayed blue still arrives.
  await press('Indietro')
  expect(execAction).toHaveBeenCalledWith('GO-BACK')
  await vi.advanceTimersByTimeAsync(200)
  expect(look()).toBe('header--blue--bg header--My10eMarbo')

  await changeContext('/generic/My10eMarbo')
  // Comes within the 200 ms: a change still pending from the framed game must not paint over the
  // marbo look.
  await enter('marbo')
  await vi.advanceTimersByTimeAsync(200)
  expect(look()).toBe(ORANGE)
})

it('opens the rules so that leaving them leads back to the game', async () => {
  show()
  const tracked = vi.fn()
  BUS.on('TRACKING-ADOBE-EVENT-INTERACTION', tracked)
  await enter('dieciEmarbo')
  await press('Aiuto')
  await enter('marbo')
  await header.get('.main-header__rules').trigger('click')
  BUS.off('TRACKING-ADOBE-EVENT-INTERACTION', tracked)

  // Only the help of 10eMarbo sends this event; the rules of marbo open without it.
  expect(tracked.mock.calls).toEqual([['HEADER_HELP', { context: '10eMarbo' }]])
  // The stack layer in the query goes with both links, and hideNavBar only where the configuration
  // has it.
  expect(execAction.mock.calls).toEqual([
    [RULES.type, { link: RULES.target, query: { layerFrom: 'stack', hideNavBar: true } }],
    [RULES.type, { link: RULES.target, query: { layerFrom: 'stack' } }],
  ])
})

it('goes without rules when the home configuration has none', async () => {
  appState.remoteConfig = {}
  show()
  // Announced before the section is entered, because entering it is what logs the error.
  expectConsole('error', /openInfo CMS :/)
  await enter('marbo')
  // Just the rules button is missing; the others do not depend on the configuration.
  expect(controls()).toEqual(['Indietro', SOUND])
})

it('follows Varur Ezaz at once while 10eMarbo shows', async () => {
  show()
  await enter('dieciEmarbo')
  // No section event follows, so the class has to come from the store alone. It is still set when
  // marbo opens, where it must not show.
  ZEVO_STORE.COUNTDOWN_FREQUENTE.happyHour = true
  await nextTick()
  expect(look()).toBe(`${BLUE} happyHour`)
  await enter('marbo')
  expect(look()).toBe(ORANGE)
  // The store is shared, so the flag would reach later tests.
  ZEVO_STORE.COUNTDOWN_FREQUENTE.happyHour = false
})

it('shows the balance of the account that the section plays with', async () => {
  const refreshBills = vi.fn()
  stubService('AuthService', { refreshBills })
  // Only the balance is filled in, with a different amount for each account, so a mix-up would
  // show in the text.
  const session = (saldoContoGioco: number) => ({ saldoContoGioco }) as PlatformSession
  Object.assign(CLIENT, {
    logged: true,
    loggedSCF: true,
    loggedKDV: true,
    stateClient: session(12.5),
    stateClientSCF: session(1234),
    stateClientKDV: session(0.1),
  })
  show()
  const balances: Record<string, string | undefined> = {}
  // The last two sections show no balance even though the three accounts are logged in.
  for (const section of ['marbo', 'vetrinaSF', 'vetrinaNivarra', 'dieciEmarbo', 'store'] as const) {
    await enter(section)
    const balance = header.find('.balance')
    balances[section] = balance.exists() ? balance.text() : undefined
    if (balance.exists()) await balance.trigger('click')
  }
  expect(balances).toEqual({
    marbo: 'SALDO 12,50 €',
    vetrinaSF: 'SALDO 1.234,00 €',
    vetrinaNivarra: 'SALDO 0,10 €',
  })
  // Flattens the list of calls and, within it, arguments that are lists themselves, which leaves
  // the names of the accounts in the order of the taps.
  expect(refreshBills.mock.calls.flat(2)).toEqual(['ZEVO', 'SCF', 'KDV'])

  await enter('vetrinaNivarra')
  // The changes add up. A refresh hides the balance; then the KDV login alone is enough to show
  // it, with the main one gone; without that login it disappears, though its session is still
  // there.
  for (const [change, isShown] of [
    [{ updatingBill: true }, false],
    [{ updatingBill: false, logged: false, loggedKDV: true }, true],
    [{ loggedKDV: false }, false],
  ] as const) {
    Object.assign(CLIENT, change)
    await nextTick()
    expect(header.find('.balance').exists()).toBe(isShown)
  }
})

it('has no sound switch on iOS', () => {
  const { channel } = ZEVO_CONFIGURATIONS
  ZEVO_CONFIGURATIONS.channel = 'APP_IOS'
  show()
  // Put back before the check, so a failure does not leave the other tests on iOS. The mount has
  // already drawn the header by then, and on the home the sound switch was its only control.
  ZEVO_CONFIGURATIONS.channel = channel
  expect(controls()).toEqual([])
})
