/*
 * Mounts the parts of the logged-in home screen one at a time and checks their text, the session
 * that signs an opened page and the tracking events sent. The parts read the shared CLIENT and
 * appState, so a test sets these before mounting, or changes them afterwards and flushes before it
 * reads the view again. AuthService is stubbed and tracking events are gathered from the BUS. The
 * hooks give each test a fresh retailer and an empty event list, and afterwards put the shared
 * state back.
 */
import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { CLIENT, type PlatformSession } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import type { AuthService } from '@/services/account/AuthService'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import HeaderSummary from './components/HeaderSummary.vue'
import MovementsList from './components/MovementsList.vue'
import ProfilesButtons from './components/ProfilesButtons.vue'
import Remainders from './components/Remainders.vue'

const numbers = { nickname: 'anna', idContoGioco: '1', saldoContoGioco: 12.5 } as PlatformSession
const scratch = { nickname: 'bea', idContoGioco: '2', saldoContoGioco: 1000 } as PlatformSession
const lottery = { nickname: 'eva', idContoGioco: '3', saldoContoGioco: 0 } as PlatformSession

/**
 * Taken while the module loads, before a test has logged anyone in. The copy is shallow, so tests
 * replace whole values on CLIENT rather than change objects that the copy shares with it.
 */
const emptyClient = { ...CLIENT }
const openRetailerPage = vi.fn<AuthService['openRetailerPage']>()
const tracked: unknown[][] = []
const track = (...values: unknown[]) => tracked.push(values)

let view: VueWrapper
beforeEach(() => {
  tracked.length = 0
  BUS.on('TRACKING-ADOBE-EVENT-INTERACTION', track)
  // The reset also drops a queued one-time rejection, so a refusal prepared in one test cannot
  // reach the next.
  openRetailerPage.mockReset().mockResolvedValue()
  stubService('AuthService', { openRetailerPage })
  CLIENT.currentRetailer = {
    codice: '102::B',
    nome: 'Alfa',
    game: 'ZEVO',
    url_messaggi: 'https://r/m',
    url_infoPersonali: 'https://r/i',
  }
})
afterEach(() => {
  // Unmounted before the state is restored, so the old view does not react to the reset.
  view.unmount()
  BUS.off('TRACKING-ADOBE-EVENT-INTERACTION', track)
  Object.assign(CLIENT, emptyClient)
  Object.assign(appState, { timeStampServer: null, remoteConfig: null })
})

const global = { stubs: { ToolTipsTemp: true, AlertTemp: true } }
/**
 * A row's text joins name and amount without a space, as in "Nivarra0,00 €".
 */
const rows = () => view.findAll('.platform').map((row) => row.text())

it('shows a balance or a warning for each platform of the player', async () => {
  Object.assign(CLIENT, { loggedSCF: true, stateClientSCF: scratch, logged_alert: true })
  view = mount(HeaderSummary, { global })
  expect(view.find('h1').text()).toBe('bea')
  // The alert alone brings up the first row, without an amount, while the scratch balance of 1000
  // is written as "1.000,00 €".
  expect(rows()).toEqual(['Giochi Marbo', 'Scalfito1.000,00 €'])

  Object.assign(CLIENT, { logged: true, stateClient: numbers, updatingBill: true })
  await flushPromises()
  expect(view.find('h1').text()).toBe('anna')
  // While the bill is being updated both balances give way to dots, even though the sessions still
  // hold 12.5 and 1000.
  expect(rows()).toEqual(['Giochi Marbo...', 'Scalfito...'])
})

it('shows money of the national lottery at any time, a failed login there only in its season', async () => {
  // The two clock times in this test lie on either side of this start: 23:59 on 31 August is one
  // minute too early, 00:01 on 1 September is one minute inside.
  const monthRange = [{ start: '2024-09-01T00:00', end: '2025-01-06T20:00', val: 'FASE1' }]
  appState.remoteConfig = {
    HOME_CONFIGURATIONS_CMS: { globalConfigurations: { nivarraVisibility: { monthRange } } },
  }
  appState.timeStampServer = toDateTime('2024-08-31T23:59')
  Object.assign(CLIENT, { loggedKDV: true, stateClientKDV: lottery })
  view = mount(HeaderSummary, { global })
  // Out of season the row still shows for a player who is logged in there, and a balance of 0
  // counts as money to show.
  expect(rows()).toEqual(['Nivarra0,00 €'])
  await view.find('[aria-label=Messaggi]').trigger('click')
  expect(openRetailerPage).toHaveBeenCalledExactlyOnceWith('https://r/m', lottery)

  Object.assign(CLIENT, { loggedSCF: true, stateClientSCF: scratch })
  // From here the lottery login has failed, so the row depends on the season alone. The scratch
  // login keeps another row in the view for comparison.
  Object.assign(CLIENT, { loggedKDV: false, loggedKDV_alert: true })
  await flushPromises()
  expect(rows()).toEqual(['Scalfito1.000,00 €'])
  appState.timeStampServer = toDateTime('2024-09-01T00:01')
  // Nothing is mounted again: the change of the server clock alone must bring the row back.
  await flushPromises()
  expect(rows()).toEqual(['Scalfito1.000,00 €', 'Nivarra'])
})

it('signs each page with the session that it belongs to, and reports only what has opened', async () => {
  Object.assign(CLIENT, { logged: true, loggedSCF: true })
  Object.assign(CLIENT, { stateClient: numbers, stateClientSCF: scratch })
  view = mount(HeaderSummary, { global })
  await view.find('[aria-label=Messaggi]').trigger('click')
  await flushPromises()
  // With both sessions present the messages are signed with the scratch one, although the header
  // would show the name from the other. The personal data page at the end of the test takes the
  // numbers session.
  expect(openRetailerPage).toHaveBeenLastCalledWith('https://r/m', scratch)
  expect(tracked).toEqual([
    ['PROFILO', { types: 'profilo_conto_gioco:box conto gioco', action: 'inbox' }],
  ])

  // The error quotes an address with a token. The expected warning is anchored at both ends, so no
  // part of that address may appear in it.
  openRetailerPage.mockRejectedValueOnce(new Error('https://r/m?token=secret'))
  expectConsole('warn', /^the retailer page cannot be opened$/)
  await view.find('[aria-label=Messaggi]').trigger('click')
  await flushPromises()
  // Still the one event of the first click; the refused page has added none.
  expect(tracked).toHaveLength(1)

  // The hook after the test unmounts only what the variable holds by then, so the first view has
  // to go here.
  view.unmount()
  view = mount(ProfilesButtons, { global })
  await view.find('button').trigger('click')
  expect(openRetailerPage).toHaveBeenLastCalledWith('https://r/i', numbers)
})

it('shows those of the first two reminders that have something to say', () => {
  // Without a title the spread adds nothing, which leaves a reminder with no message at all.
  const reminder = (titolo?: string) => ({
    type: 'x',
    blocking: 'no_blocking' as const,
    dueDate: '',
    visibilityFlag: 0,
    timeStamp: '',
    ...(titolo && { message: { titolo, desc: '', url: 'https://r/p', openTarget: '' } }),
  })
  // Only the first two places count: the first is silent, so SECONDO is left, and TERZO does not
  // move up to fill the gap.
  CLIENT.reminders = [reminder(), reminder('SECONDO'), reminder('TERZO')]
  view = mount(Remainders)
  expect(view.text()).toBe('SECONDO')
  expect(tracked).toEqual([
    ['PROFILO', { types: 'profilo_conto_gioco gioco:alert:impression', action: 'alert:secondo' }],
  ])
})

it.each<[string, object, string]>([
  ['a page', { _enabled: '1', movements_url: 'x', filters_url: 'x' }, 'Movimenti Visualizza tutti'],
  [
    'the list',
    { _enabled: '1', movements_url: '', filters_url: '', detail_movements_url: '' },
    'MovimentiVedi tutti',
  ],
  ['nothing', { _enabled: '0', movements_url: 'x' }, ''],
])('offers the movements as %s', (_, services, text) => {
  CLIENT.logged = true
  CLIENT.currentRetailer!.movimenti_e_giocate = services
  view = mount(MovementsList, { global: { stubs: { TransactionList: true } } })
  expect(view.text().startsWith(text)).toBe(true)
  // Every text starts with an empty string, so the check above proves nothing for the last case;
  // this one requires that the view is really empty.
  expect(view.text() === '').toBe(text === '')
})
