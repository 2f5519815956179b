/*
 * Opens the remote detail of an online play and checks what reaches the framed page, when a play's
 * flag is lowered and who may see it. The session is either handed over by message or written into
 * the address, never both, as the setting decides. `openDetail` sets configuration, tickets and
 * services before it navigates, because the screen reads them while it mounts. The last test
 * changes the player under an open screen.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { RouterView, createMemoryHistory, createRouter } from 'vue-router'
import { appState, showLayer } from '@/appState'
import { STORE_CONTEXT } from '@/components/shared/store/storeContext'
import { CLIENT, type PlatformSession } from '@/core/store'
import { relayWindowMessage } from '@/services/frames/windowMessages'
import { speakAsFrame } from '@/testing/speakAsFrame'
import { stubService } from '@/testing/stubService'
import RemoteOnlineDetail from './RemoteOnlineDetail.vue'

enableAutoUnmount(afterEach)

const SHOWCASES = 'https://games.brivana.example'
const QUESTION = { channelMessage: 'VETRINA_ZEVO', type: 'ZEVO_GET_USER_DATA' }

const logIn = (idContoGioco: string) => {
  CLIENT.logged = true
  // The token holds "&", "=" and the name of a place to fill, so a missing encoding or a second
  // round of filling would change it.
  CLIENT.stateClient = { idContoGioco, vendorId: '1001', token: 'a&b=$TOKEN' } as PlatformSession
}

/**
 * An omitted `areParametersHidden` leaves `enabled` undefined, which still hides the session.
 */
async function openDetail(path: string, areParametersHidden?: boolean) {
  const removeGetParameters = { enabled: areParametersHidden }
  appState.remoteConfig = {
    storesConfigurations: { RemoteOnlineDetail: { config: { removeGetParameters } } },
  }
  // Two closed plays that differ only in their flag; the balance depends on it.
  const ticketsClosed = ['new', 'seen'].map((idSchedina) => ({
    detail: { idSchedina },
    flag_new: { status: idSchedina === 'new' },
  }))
  const { updateTicket } = stubService('OnlineTicketsService', {
    updateTicket: vi.fn(),
    model: { ticketsClosed },
  })
  const { getBill } = stubService('AuthService', { getBill: vi.fn() })
  const screen = (name: string) => ({ name, path: `/${name}`, component: { render: () => null } })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      screen('online'),
      screen('home'),
      { path: '/', redirect: '/home' },
      {
        name: 'RemoteOnlineDetail',
        path: '/:typology/:from/:idSchedina',
        component: RemoteOnlineDetail,
      },
    ],
  })
  await router.push(path)
  const view = mount(RouterView, {
    global: { plugins: [router], provide: { [STORE_CONTEXT]: { scrollTop: () => {} } } },
  })
  await flushPromises()
  // A function, since some cases end on another screen and have no frame to read.
  const address = () => new URL(view.get('iframe').attributes('src')!)
  return { view, address, updateTicket, getBill, route: () => router.currentRoute.value.name }
}

beforeEach(() => {
  showLayer('main')
  logIn('7')
  window.addEventListener('message', relayWindowMessage)
})
afterEach(() => window.removeEventListener('message', relayWindowMessage))

it('keeps the session out of the address, and hands it over when the page asks', async () => {
  // The path decodes to the id "S1&token=x", which tries to bring its own token along.
  const { view, address } = await openDetail('/MARBOPIU/PendingOnlineTickets/S1%26token=x')
  expect(address().pathname).toBe('/vetrinaMarbo/dettaglio/dettaglioGiocataV2.do')
  // Three pairs and no `token`: the "&" in the id has stayed inside `idTransazione`.
  expect([...address().searchParams]).toEqual([
    ['idTransazione', 'S1&token=x'],
    ['idRivenditore', '1001'],
    ['mobile', 'true'],
  ])

  const { postMessage, say } = speakAsFrame(view.get('iframe').element, SHOWCASES)
  // Another type on the same channel gets no answer.
  say({ ...QUESTION, type: 'READY' })
  expect(postMessage).not.toHaveBeenCalled()
  say(QUESTION)
  const user = { idContoGioco: '7', token: 'a&b=$TOKEN' }
  // In a message the token goes out as it is, without the encoding that an address needs.
  expect(postMessage.mock.calls).toEqual([[{ ...QUESTION, user }, SHOWCASES]])
})

it('puts the session into the address where the operator wants it, and answers nothing', async () => {
  const { view, address } = await openDetail('/DORABELLA/PendingOnlineTickets/S1', false)
  expect(address().pathname).toBe('/vetrinaDorabella/dettaglio/dettaglioGiocata.do')
  // `get` decodes, so the equal text proves that the token went in encoded, and once.
  expect(address().searchParams.get('token')).toBe('a&b=$TOKEN')
  const { postMessage, say } = speakAsFrame(view.get('iframe').element, SHOWCASES)
  say(QUESTION)
  // The page already has the session from its address, so the same question stays without an
  // answer.
  expect(postMessage).not.toHaveBeenCalled()
})

// "toString" exists on every plain object, so a careless lookup of the game would find something;
// it has to lead home like other unknown names.
it.each([
  ['a guest', '/MARBO/ClosedOnlineTickets/new', undefined, 0, 0, 'online'],
  ['a new outcome', '/MARBO/ClosedOnlineTickets/new', '7', 1, 1, 'RemoteOnlineDetail'],
  ['an outcome seen before', '/MARBO/ClosedOnlineTickets/seen', '7', 1, 0, 'RemoteOnlineDetail'],
  ['a waiting play', '/MARBO/PendingOnlineTickets/S1', '7', 0, 0, 'RemoteOnlineDetail'],
  ['an unknown game', '/toString/ClosedOnlineTickets/S1', '7', 0, 0, 'home'],
])(
  '%s: only an outcome lowers its flag, and only a new one asks for the balance',
  async (_case, path, player, flagCount, balanceCount, name) => {
    // `beforeEach` has logged player 7 in, so the guest has to be logged out before the screen
    // opens.
    if (!player) Object.assign(CLIENT, { logged: false })
    const { updateTicket, getBill, route } = await openDetail(path)
    const slipId = path.split('/').pop()
    // `Array(0).fill(…)` is an empty list, so a count of 0 demands that there was no call.
    expect(updateTicket.mock.calls).toEqual(Array(flagCount).fill([slipId, 'ticketsClosed', false]))
    expect(getBill).toHaveBeenCalledTimes(balanceCount)
    expect(route()).toBe(name)
  },
)

it('never shows the page to the next player, nor leads away from a game that lies over it', async () => {
  const { view, route } = await openDetail('/MARBO/PendingOnlineTickets/S1')
  // With another layer on top, the new login takes the frame away at once, but the route waits.
  showLayer('stack')
  logIn('8')
  await flushPromises()
  expect(view.find('iframe').exists()).toBe(false)
  expect(route()).toBe('RemoteOnlineDetail')
  // Back on the main layer the postponed move to the archive happens, without another login.
  showLayer('main')
  await flushPromises()
  expect(route()).toBe('online')
})
