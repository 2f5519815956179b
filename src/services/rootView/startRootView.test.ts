/*
 * Starts the root view once for the whole suite and then drives it through the real bus, checking
 * what it writes to appState, to the storages and back to the bus. The listeners and appState live
 * on from test to test, so a case begins with what the previous one left. That matters most for
 * the sound test, which needs the state the start gave it.
 */
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { appState, type ContextType } from '@/appState'
import { install } from '@/core/instanceServices'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { MenuContext, SectionName } from '@/core/sections'
import { BUS } from '@/core/events/viewBus'
import { router } from '@/router'
import { startRootView } from './startRootView'

vi.mock('@/router/screens')

const events: unknown[][] = []

beforeAll(async () => {
  localStorage.setItem('ZEVOAudioStatus', 'undefined')
  // Of these parameters `other` must be dropped, and the token must stay encoded as a%2Bb in the
  // stored copy.
  history.replaceState(null, '', '?idRivenditore=1000&token=a%2Bb&other=1#/store')
  await router.push('/store')
  install('QRCODECARDS', [])
  // The replacement records each emit and passes nothing on, so no listener reacts during the
  // start. It has to be restored afterwards, or the events of the tests would reach nobody.
  vi.spyOn(BUS, 'emit').mockImplementation((...event) => void events.push(event))
  startRootView(router)
  vi.mocked(BUS.emit).mockRestore()
})
afterEach(() => vi.restoreAllMocks())

it('keeps the start parameters and begins to load once its listeners are there', () => {
  expect(events).toEqual([['APP-READY'], ['START-LOAD-CONFIGURATIONS']])
  expect(JSON.parse(sessionStorage.getItem('ZEVOUrlParams')!)).toEqual({
    obj: { idRivenditore: '1000', token: 'a%2Bb' },
    qs: 'idRivenditore=1000&token=a%2Bb',
    isFromSiteVentor: true,
  })
})

it.each([
  ['/store', []],
  ['/home', [['HOME:LOTTERIE']]],
])('on %s the end of the loading reports %j, with no home drawn yet', async (address, reports) => {
  const track = vi.fn()
  await router.push(address)
  BUS.on('TRACKING', track)
  BUS.emit(PUBLIC_EVENTS_ZEVO.MAIN_VIEW.viewEmit_configurationsLoaded, {})
  BUS.off('TRACKING', track)
  expect(track.mock.calls).toEqual(reports)
})

it.each([true, false])(
  'a refused session ends with its login, numbers games or not: %s',
  (logged) => {
    const { client } = appState
    Object.assign(client, { logged, loggedSCF: true, endLogIn: true })
    BUS.emit(PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_No_Logged)
    expect(client).toMatchObject({ logged: false, loggedSCF: false, endLogIn: false })
  },
)

it('switches the sound over, whatever the argument says', () => {
  // The start found the text "undefined" in the storage and put the default in its place, hence
  // "on".
  expect(appState.audioStatus).toBe('on')
  BUS.emit('SET-AUDIO', 'on')
  expect(localStorage.getItem('ZEVOAudioStatus')).toBe('off')
  BUS.emit('SET-AUDIO', 'off')
  expect(appState.audioStatus).toBe('on')
})

it.each<[SectionName, ContextType]>([
  ['vetrinaSF', 'SCF'],
  ['vetrinaSF-1', 'SCF'],
  ['promo-manager', 'SCF'],
  ['storeLocator', 'STOLOC'],
  ['marbo-detail_1', 'ZEVO'],
  ['profile', 'CROSS'],
  ['vetrinaNivarra', 'KDV'],
  ['home', 'CROSS'],
])('after the section %s the context is %s', (section, contextType) => {
  BUS.emit('NEW-VIEW-SECTION', section, '', undefined, null)
  expect(appState.contextType).toBe(contextType)
})

// A name that merely contains KDV does not select that context: verifyKDV gives CROSS.
it.each<[MenuContext, ContextType]>([
  ['marbo-options', 'ZEVO'],
  ['/store', 'CROSS'],
  ['storeLocator', 'STOLOC'],
  ['verifyKDV', 'CROSS'],
])('back on %s it is %s', (context, contextType) => {
  BUS.emit('CHANGE-MENU-CONTEXT', context)
  expect(appState.contextType).toBe(contextType)
})
