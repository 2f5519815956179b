/*
 * Tests the store's home as a player sees it: texts, buttons, tracking and navigation. Each test
 * prepares the shared state (CLIENT, appState, localStorage and stubbed services), opens the
 * screen with openScreen, then changes that state or emits on the bus and waits with flushPromises
 * before it looks again. The state outlives a single test, so beforeEach puts back a guest, a
 * fixed clock, the first lottery phase and an empty list of cards.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { reactive } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { appState } from '@/appState'
import { STORE_CONTEXT } from '@/components/shared/store/storeContext'
import { toDateTime } from '@/core/dates/dateTime'
import { service } from '@/core/instanceServices'
import { CLIENT, type PlatformSession } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { card } from '@/services/cart/testing'
import { defaultStoresConfigurations } from '@/services/store/defaultStoresConfigurations'
import { stubService } from '@/testing/stubService'
import HomeStore from './HomeStore.vue'

// A screen left mounted would go on reacting to the state and bus events of the tests after it.
enableAutoUnmount(afterEach)

const { storesConfigurations: BUILT_IN } = defaultStoresConfigurations()
/**
 * The token holds "+" and "&" on purpose: both have a meaning in a query, so the last test can
 * tell whether it was encoded.
 */
const SESSION = { idContoGioco: '555001', vendorId: '7', token: 'a+b&c' } as PlatformSession
const GUEST = { endLogIn: false, logged: false, loggedSCF: false, loggedKDV: false }
const NONE = { ticketsPending: 0, ticketsClosed: 0, new: false }

/**
 * Flags that are not passed keep their value, so calls add up: loggedSCF first and logged later
 * leaves both set. Only assigning GUEST takes them away.
 */
const logIn = (platforms: Partial<typeof GUEST>) =>
  Object.assign(
    CLIENT,
    { endLogIn: true, stateClient: SESSION, stateClientKDV: SESSION },
    platforms,
  )

/**
 * Replaces the whole remote configuration. The range covers 2025, and with it the clock that
 * beforeEach sets.
 */
function setPhase(val: string) {
  const monthRange = [{ start: '2025-01-01T00:00:00Z', end: '2026-01-01T00:00:00Z', val }]
  const globalConfigurations = { nivarraVisibility: { monthRange } }
  appState.remoteConfig = { HOME_CONFIGURATIONS_CMS: { globalConfigurations } }
}

/**
 * The total is in cents and is split evenly: book(3, 1500) makes three plays of 500 each, and the
 * screen shows € 15.
 */
function book(numeroSchedine: number, total: number) {
  const play = card(7, { sorti: [{ key: 'ESTRATTO', value: total / numeroSchedine }] })
  // Changes the stubbed array in place, since a new array would not be the one the screen is
  // watching.
  service('QRCODECARDS').splice(0, Infinity, ...Array<string>(numeroSchedine).fill(play))
  const booking = { bookingId: 'B1', numeroSchedine, total, expired: '03/12/2025 10:00' }
  localStorage.setItem('ZEVOMyCart', JSON.stringify(booking))
}

/** Without layouts of the operator the screen shows all its boxes. */
async function openScreen(storesConfigurations?: object) {
  const STORE_CONFIGURATIONS_CMS = {
    HomeStore: { pageOptions: BUILT_IN.HomeStore.pageOptions },
    globalOptions: { kdv_not_in_range_text: 'Vendita chiusa' },
  }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', component: {} },
      { name: 'playCart', path: '/code/:bookingId', component: {} },
    ],
  })
  const screen = mount(HomeStore, {
    global: {
      plugins: [router],
      provide: {
        [STORE_CONTEXT]: { remoteConfig: { storesConfigurations, STORE_CONFIGURATIONS_CMS } },
      },
      stubs: { ModalCartTransfert: true, teleport: true },
    },
  })
  await flushPromises()
  // Looks for the exact aria-label, or the exact text where a button has no label. It gives
  // undefined when there is none, which the tests use to prove a button absent.
  const button = (name: string) =>
    screen.findAll('button').find((one) => (one.attributes('aria-label') ?? one.text()) === name)
  const press = async (name: string) => {
    await button(name)!.trigger('click')
    await flushPromises()
  }
  // Line breaks and runs of spaces become one space, so expectations do not hang on the template's
  // layout. An element that is missing throws.
  const textOf = (selector: string) => screen.get(selector).text().replace(/\s+/g, ' ')
  return { screen, router, button, press, textOf }
}

/**
 * The model is reactive so that a test can fill restoreBackups after mounting and see the screen
 * follow.
 */
function stubOnlineTickets(status: typeof NONE) {
  return stubService('OnlineTicketsService', {
    getStatus: vi.fn(() => status),
    model: reactive({ restoreBackups: [] as object[] }),
    settings: { globalOnlineBackupStatus: true },
  })
}

function listenToTracking() {
  const tracked = vi.fn()
  BUS.on('APP-TRACKING', tracked)
  // The bus is shared by the tests, so the listener has to go when its test ends.
  onTestFinished(() => BUS.off('APP-TRACKING', tracked))
  return tracked
}

beforeEach(() => {
  Object.assign(CLIENT, GUEST)
  // A day before the expiry that book writes, so a booking is valid unless a test moves the clock.
  appState.timeStampServer = toDateTime('2025-12-02T10:00:00+01:00')
  setPhase('FASE1')
  stubService('QRCODECARDS', reactive([]))
})

it.each([
  ['SCANSIONA LO SCONTRINO', 'TicketsScans', 'box:scansione-scontrino', 'scansiona lo scontrino'],
  ['Giocate Punto Vendita', 'puntoVendita', 'box:archivio-giocate:Punto-Vendita', 'Punto-Vendita'],
  ['Mostra schedine', 'myCart', 'box:gioca-pdv', 'mostra-qrcode'],
  ['Schedine preferite', 'favorite', 'box:preferite-pdv', 'schedine-preferite'],
  ['Cerca punto vendita', 'storeLocator_WIFI', 'box:preferite-pdv', 'cerca-pdv'],
])('"%s" is tracked and then leads to %s', async (label, target, type, name) => {
  const { execAction } = stubService('ActionsService', { execAction: vi.fn() })
  const tracked = listenToTracking()
  book(1, 250)
  const { press } = await openScreen(BUILT_IN)
  await press(label)

  // The first event comes from opening the screen, the second from the tap.
  expect(tracked.mock.calls).toEqual([['GIOCATE:ENTER'], ['DYNAMIC:EVENT', { type, name }]])
  expect(execAction.mock.calls).toMatchObject([[expect.any(String), { target }]])
  // Vitest numbers the calls of all mocks in one sequence, so this compares the action with the
  // second tracking call, the one of the tap.
  expect(execAction.mock.invocationCallOrder[0]).toBeGreaterThan(
    tracked.mock.invocationCallOrder[1]!,
  )
})

it('follows the booking while a game changes it, and offers no code past the expiry', async () => {
  book(1, 250)
  const { screen, router, press, button, textOf } = await openScreen()
  expect(textOf('.shop-plays')).toMatch(/Numero schedine: 1 ?Importo totale: € 2,50/)
  expect(screen.text()).toContain('Hai 1 schedina da giocare')
  expect(textOf('.booking')).toContain('2,50 € 1 Schedina')

  book(3, 1500)
  // Writing to localStorage notifies nobody in the same window, so the event tells the screen to
  // read the booking again.
  BUS.emit('UPDATE-CART')
  await flushPromises()
  expect(textOf('.shop-plays')).toMatch(/Numero schedine: 3 ?Importo totale: € 15$/)
  expect(screen.text()).toContain('Hai 3 schedine da giocare')
  await press('Apri QR Code')
  expect(router.currentRoute.value.path).toBe('/code/B1')

  // One minute past the expiry of 10:00. The booking is still stored; only the clock has moved.
  appState.timeStampServer = toDateTime('2025-12-03T10:01:00+01:00')
  await flushPromises()
  expect(textOf('.shop-plays')).toContain('GIOCA SUBITO')
  expect(button('Apri QR Code')).toBeUndefined()
})

it("counts the tickets as they change, the online ones only with the player's login", async () => {
  const scanned = reactive({ ...NONE })
  stubService('ScanTicketsService', { getStatus: () => ({ ...scanned }) })
  const { getStatus } = stubOnlineTickets({ ticketsPending: 2, ticketsClosed: 5, new: true })
  const { screen } = await openScreen()
  // One entry for each box, true where it carries the mark for something new. The scanned tickets
  // come first here, while the count lines below start with the online ones.
  const marked = () => screen.findAll('.box-card').map((one) => one.find('[role=img]').exists())
  // The online stub already reports something new, but without a login it must not show.
  expect(marked()).toEqual([false, false, false])

  Object.assign(scanned, { ticketsClosed: 1, new: true })
  logIn({ logged: true })
  await flushPromises()
  expect(marked()).toEqual([true, true, false])
  expect(getStatus).toHaveBeenCalledWith('555001', '7')
  expect(screen.findAll('.count-line').map((line) => line.text())).toEqual([
    '2 Giocate da estrarre',
    '5 Giocate estratte',
    'Nessuna giocata da estrarre',
    '1 Giocate estratte',
  ])

  Object.assign(CLIENT, GUEST)
  await flushPromises()
  // The scanned tickets belong to the device, so their mark survives the logout.
  expect(marked()).toEqual([true, false, false])
})

it("claims no empty archive of online plays before the server's backup was read", async () => {
  const { model } = stubOnlineTickets({ ...NONE, ticketsPending: 1 })
  logIn({ logged: true })
  const { screen } = await openScreen()
  // Leaves out the last two lines, which count the scanned tickets.
  const online = () =>
    screen
      .findAll('.count-line')
      .slice(0, -2)
      .map((line) => line.text())
  // A count above zero is shown at once; the zero of the closed plays is held back, as the backup
  // may still bring some.
  expect(online()).toEqual(['1 Giocate da estrarre'])

  // The entry carries the account and the retailer of SESSION.
  model.restoreBackups = [{ contoGioco: '555001', idRivenditore: '7' }]
  await flushPromises()
  expect(online()).toEqual(['1 Giocate da estrarre', 'Nessuna giocata estratta'])
})

it('promises notifications only while the phone lets them through', async () => {
  vi.spyOn(platform, 'onDevice', 'get').mockReturnValue(true)
  const isPermitted = vi.spyOn(platform.push, 'isPermitted').mockResolvedValue(true)
  const { screen, button } = await openScreen()
  expect(screen.text().match(/notifica|faremo sapere/g)).toHaveLength(3)
  expect(button('Informazioni')).toBeUndefined() // there is none to give

  isPermitted.mockResolvedValue(false)
  // A changed permission does not announce itself; the app coming back into view makes the screen
  // ask again.
  BUS.emit('VISIBILITY-CHANGE', true)
  await flushPromises()
  expect(screen.text()).not.toMatch(/notifica|faremo sapere/)
  expect(screen.text()).toContain("trovi l'esito in archivio")
})

it('offers a player of scratch tickets alone that game, and no online archive', async () => {
  const { screen, button } = await openScreen()
  expect(button('Giocate online')).toBeDefined()

  logIn({ loggedSCF: true })
  await flushPromises()
  expect(button('Giocate online')).toBeUndefined()
  expect(screen.findAll('.online-box .house')).toHaveLength(1)

  logIn({ logged: true })
  await flushPromises()
  expect(screen.findAll('.online-box .house')).toHaveLength(4)
})

it("resets the archive's filters, and says when the lottery's phases are missing", async () => {
  // Drops the phases that beforeEach has set.
  appState.remoteConfig = {}
  const { openDialog } = stubService('AppDialog', { openDialog: vi.fn() })
  const { initFilters } = stubService('OnlineArchiveFilterService', { initFilters: vi.fn() })
  await openScreen()

  expect(initFilters).toHaveBeenCalledOnce()
  expect(openDialog.mock.calls).toMatchObject([[{ description: 'errore cod.864' }]])
})

describe('tickets of the national lottery', () => {
  // Only the length of the list is counted, so empty objects will do.
  const tickets = (count: number) => ({ success: true, userTickets: Array(count).fill({}) })
  const ARROW = 'Mostra i biglietti Nivarra'

  // The arrow needs both tickets and a login for the numbers games. "GIOCA" appears only in FASE1
  // to a player without tickets, and in FASE3 the closing text replaces even a count of 4.
  it.each([
    ['FASE1', true, tickets(4), '4 Biglietti acquistati', [ARROW]],
    ['FASE1', false, tickets(4), '4 Biglietti acquistati', []],
    ['FASE1', true, tickets(0), 'Nessun biglietto acquistato', ['GIOCA']],
    ['FASE2', true, tickets(0), 'Nessun biglietto acquistato', []],
    ['FASE2', true, { success: false }, 'Contenuto momentaneamente non disponibile', []],
    ['FASE3', true, tickets(4), 'Vendita chiusa', []],
  ])('%s, numbers games %s, %j', async (phase, logged, answer, text, buttons) => {
    vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify(answer))))
    setPhase(phase)
    logIn({ logged, loggedKDV: true })
    const { screen, button } = await openScreen()

    expect(screen.text()).toContain(text)
    expect([ARROW, 'GIOCA'].filter(button)).toEqual(buttons)
  })

  it('are asked for after a login, with a token that is encoded and not logged', async () => {
    // The rejected request also covers the failure text expected at the end.
    const fetch = vi.fn<(address: string) => Promise<Response>>().mockRejectedValue(new Error())
    vi.stubGlobal('fetch', fetch)
    const log = vi.spyOn(console, 'info')
    const { textOf } = await openScreen()
    // The screen was opened by a guest, for whom nothing is asked, so the single request below
    // comes from this login.
    logIn({ loggedKDV: true })
    await flushPromises()

    expect(fetch.mock.calls.map(([address]) => address.split('/cache/user/')[1])).toEqual([
      'getTickets?&gameAccount=555001&resellerId=7&token=a%2Bb%26c',
    ])
    expect(log.mock.calls.join()).not.toContain('token')
    expect(textOf('.lottery')).toContain('Contenuto momentaneamente non disponibile')
  })
})
