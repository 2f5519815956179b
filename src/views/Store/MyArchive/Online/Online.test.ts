/*
 * Runs the online archive with a memory router, the default store configuration and a real tickets
 * service whose loading is mocked. The slips are put straight into the service's model, and logins
 * are changes to the shared CLIENT object, which the mounted screens follow. Since these changes
 * take effect asynchronously, a test flushes promises before it looks at the text or the route.
 * The tests cover whose plays are listed, what is said when loading fails, where login and logout
 * lead, and how a slip opens.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { showLayer } from '@/appState'
import { STORE_CONTEXT } from '@/components/shared/store/storeContext'
import { toDateTime } from '@/core/dates/dateTime'
import { install, service } from '@/core/instanceServices'
import { CLIENT, type PlatformSession } from '@/core/store'
import { defaultStoresConfigurations } from '@/services/store/defaultStoresConfigurations'
import type { OnlineTicket } from '@/services/tickets/online/onlineTicket'
import { newOnlineService, stopServices } from '@/services/tickets/testing'
import { stubService } from '@/testing/stubService'
import { installArchiveFilters } from '../filters/ArchiveFilterService'
import ArchivioGiochiMarbo from './ArchivioGiochiMarbo/ArchivioGiochiMarbo.vue'
import Online from './Online.vue'

enableAutoUnmount(afterEach)
afterEach(stopServices)

/**
 * Assigned over CLIENT, it undoes each field that logIn sets. The test that clears just the logged
 * flag leaves stateClient in place instead.
 */
const GUEST = { endLogIn: false, logged: false, loggedKDV: false, stateClient: null }
const NOW = toDateTime('2026-05-10T12:00')

/**
 * The day serves as purchase date, draw date and amount: day 4 costs 400 cents and is shown as "4
 * €", so an amount in the list tells which slip it is.
 */
function slip(idSchedina: string, contoGioco: string, idRivenditore: string, day: number) {
  const dataAcquisizione = NOW.set({ day }).toMillis()
  const scontrini = [{ tipoGiocata: 'MARBO', dataConcorso: dataAcquisizione }]
  const account = { contoGioco, idRivenditore }
  const detail = { ...account, idSchedina, dataAcquisizione, scontrini, tipo: 'MARBO' }
  const flag_new = { status: false, updateDate: null }
  return { tipo: 'MARBO', detail: { ...detail, totalAmount: day * 100 }, flag_new } as unknown
}

const logIn = (idContoGioco: string, vendorId: string) =>
  Object.assign(CLIENT, {
    endLogIn: true,
    logged: true,
    stateClient: { idContoGioco, vendorId, token: 'a&b=$TOKEN' } as PlatformSession,
  })

async function openArchive(address: string, openDetail?: object) {
  const { storesConfigurations } = defaultStoresConfigurations()
  const { config } = storesConfigurations.MyArchive.Online.ArchivioGiochiMarbo
  // Merged into the options before mounting; without it the configured way of opening a slip stays
  // as it is.
  if (openDetail) Object.assign(config.options, { openDetail })
  // The other routes render nothing, because the tests look only at where the router ends up.
  const screen = (name: string) => ({ name, path: `/${name}`, component: { render: () => null } })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      {
        path: '/online',
        name: 'online',
        component: Online,
        children: [
          { path: 'games', name: 'ArchivioGiochiMarbo', component: ArchivioGiochiMarbo },
          screen('ArchivioNivarra'),
        ],
      },
      { ...screen('RemoteOnlineDetail'), path: '/detail/:typology/:from/:idSchedina' },
      screen('store'),
    ],
  })
  await router.push(address)
  // The archive's periods are counted back from this time. With NOW on 10 May, the default month
  // begins on 10 April, so the four slips from early May all pass.
  const store = reactive({ remoteConfig: { storesConfigurations }, timeStampServer: NOW })
  const view = mount(
    { template: '<RouterView />' },
    {
      global: {
        plugins: [router],
        provide: { [STORE_CONTEXT]: store },
        stubs: { PlayGames: true },
      },
    },
  )
  await flushPromises()
  // A function, so that each call reads the rows as they are after the latest change.
  return { view, router, amounts: () => view.findAll('.amount').map((one) => one.text()) }
}

beforeEach(() => {
  // CLIENT is shared by the tests, so a login left by one would otherwise reach the next.
  Object.assign(CLIENT, GUEST)
  showLayer('main')
  installArchiveFilters()
  stubService('LoadingService', { Loading: () => {} })
  const tickets = install('OnlineTicketsService', newOnlineService())
  // Undefined means that the check met no failure. Tests that need one override a single call, and
  // later calls fall back to this.
  vi.spyOn(tickets, 'checkAndBackupRestore').mockResolvedValue(undefined)
  vi.spyOn(tickets, 'loaded', 'get').mockReturnValue(Promise.resolve())
  // Just S1 and S4 belong to account 7 at retailer 1001. S2 differs in the player and S3 in the
  // retailer, so a filter that compared one of the two alone would let a wrong slip through.
  tickets.model.ticketsClosed = [
    slip('S1', '7', '1001', 1),
    slip('S2', '8', '1001', 2),
    slip('S3', '7', '1002', 3),
    slip('S4', '7', '1001', 4),
  ] as OnlineTicket[]
})

it('lists the plays of the account at its retailer alone, the latest first', async () => {
  logIn('7', '1001')
  const { view, amounts } = await openArchive('/online/games')
  expect(amounts()).toEqual(['4 €', '1 €'])

  // An account without slips gets the empty text, while after the logout below not even that may
  // appear.
  logIn('9', '1001')
  await flushPromises()
  expect(amounts()).toEqual([])
  expect(view.text()).toContain('Nessuna giocata presente')

  CLIENT.logged = false // as the shell does it, which leaves the session behind
  await flushPromises()
  expect(view.text()).not.toContain('giocata')
})

// An empty list after a failure proves nothing about the player's plays, so the screen has to
// offer a way on instead of the empty text.
it.each([
  ['refused', "devi effettuare l'accesso"],
  ['failed', 'Riprova'],
] as const)('claims no empty archive when the plays are %s', async (failure, way) => {
  const tickets = service('OnlineTicketsService')
  // For one call only: the click on the button checks again, gets the default undefined, and then
  // the archive may say that it is empty.
  vi.mocked(tickets.checkAndBackupRestore).mockResolvedValueOnce(failure)
  logIn('9', '1001')
  const { view } = await openArchive('/online/games')
  expect(view.text()).not.toContain('Nessuna giocata presente')
  expect(view.text()).toContain(way)
  await view.get('button.btn').trigger('click') // "Riprova"
  await flushPromises()
  expect(view.text()).toContain('Nessuna giocata presente')
})

it('tells no player of a failure that met the one before', async () => {
  let refuse = () => {}
  // The promise runs its callback at once, so refuse already settles it when the test calls it
  // further down.
  const refusal = new Promise<'refused'>((resolve) => (refuse = () => resolve('refused')))
  vi.mocked(service('OnlineTicketsService').checkAndBackupRestore).mockReturnValueOnce(refusal)
  logIn('9', '1001')
  const { view } = await openArchive('/online/games')
  CLIENT.logged = false
  await flushPromises()
  // The same player number at another retailer counts as another account. Its own check succeeds
  // at once, while the first one is still open.
  logIn('9', '1002')
  await flushPromises()
  // The refusal arrives now, after the second login, and must not replace the empty text.
  refuse()
  await flushPromises()
  expect(view.text()).toContain('Nessuna giocata presente')
})

it('lists a subscription as long as its last draw is recent', async () => {
  logIn('7', '1001')
  const { model } = service('OnlineTicketsService')
  const subscription = (...days: string[]) => {
    const scontrini = days.map((day) => ({ dataConcorso: toDateTime(day).toMillis() }))
    // Both calls run before the new list is assigned, so each copies S1, which belongs to the
    // account logged in.
    const [play] = model.ticketsClosed as [OnlineTicket]
    const dataAcquisizione = toDateTime('2026-03-02').toMillis()
    return { ...play, detail: { ...play.detail, dataAcquisizione, scontrini } }
  }
  // Both were bought on 2 March, before the month that begins on 10 April. The draw of 9 May keeps
  // the first in the list; the last draw of the second, 9 April, is one day too early.
  model.ticketsClosed = [
    subscription('2026-03-03', '2026-05-09'),
    subscription('2026-03-03', '2026-04-09'),
  ]
  const { view } = await openArchive('/online/games')
  expect(view.text()).toContain('Estratte (1)')
})

it('follows a login and a logout, but not while a game lies over it', async () => {
  const { view, router } = await openArchive('/online')
  const route = () => router.currentRoute.value.name
  expect(view.text()).toContain('Accedi al conto gioco')

  // With another layer on top the login must not move the route; the move is made up for once the
  // main layer is back.
  showLayer('stack')
  logIn('7', '1001')
  await flushPromises()
  expect(route()).toBe('online')
  showLayer('main')
  await flushPromises()
  expect(route()).toBe('ArchivioGiochiMarbo')

  Object.assign(CLIENT, GUEST)
  await flushPromises()
  expect(route()).toBe('store')
})

it('opens a slip in the app, or in the browser where the operator wants it', async () => {
  const { execAction } = stubService('ActionsService', { execAction: vi.fn() })
  logIn('7', '1001')
  const inside = await openArchive('/online/games')
  // The first row is the latest purchase, S4, which is the id expected in both the path and the
  // link.
  await inside.view.get('.played').trigger('click')
  await flushPromises()
  expect(inside.router.currentRoute.value.path).toBe('/detail/MARBO/ClosedOnlineTickets/S4')
  expect(execAction).not.toHaveBeenCalled()

  const outside = await openArchive('/online/games', { APP: 'external' })
  await outside.view.get('.played').trigger('click')
  const [, { link }] = execAction.mock.calls[0] as [string, { link: string }]
  // The token holds "&" and "=", which would split the query if it were inserted unencoded.
  // Parsing the link shows that it arrives whole.
  expect(Object.fromEntries(new URL(link).searchParams)).toEqual({
    idTransazione: 'S4',
    idContoGioco: '7',
    idRivenditore: '1001',
    token: 'a&b=$TOKEN',
    mobile: 'true',
  })
})
