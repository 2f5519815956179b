/*
 * Opens the remote page of a receipt through a router and checks the address of its frame, the
 * answer to the frame's question and the two ways it can fail. The ticket travels in the route's
 * memory, while the address bar holds only its id. Account and seller come from the session, the
 * token from the ticket, and the two tokens differ so that a mix-up shows.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it } from 'vitest'
import { RouterView, createMemoryHistory, createRouter } from 'vue-router'
import { appState, showLayer } from '@/appState'
import { STORE_CONTEXT } from '@/components/shared/store/storeContext'
import { CLIENT, type PlatformSession } from '@/core/store'
import { handingOver, type RouteMemory } from '@/router/routeMemory'
import { relayWindowMessage } from '@/services/frames/windowMessages'
import { speakAsFrame } from '@/testing/speakAsFrame'
import RemoteNvDetail from './RemoteNvDetail.vue'

enableAutoUnmount(afterEach)

const RECEIPTS = 'https://receipts.example'
const QUESTION = { channelMessage: 'VETRINANIVRA-DETAIL', action: 'ASK-CREDENTIAL' }
/**
 * The slash in the id shows whether values are encoded on their way into the address.
 */
const TICKET = { lotteryId: 'L1', transactionId: 'T/1', token: 'of the ticket' }

/**
 * Only undefined takes the default ticket; a test without a ticket has to pass null.
 */
async function openReceipt(config: object | undefined, ticket: object | undefined = TICKET) {
  appState.remoteConfig = { storesConfigurations: { RemoteNvDetail: { config } } }
  const screen = (name: string) => ({ name, path: `/${name}`, component: { render: () => null } })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      screen('online'),
      screen('ArchivioNivarra'),
      { name: 'RemoteNvDetail', path: '/receipt/:ticket', component: RemoteNvDetail },
    ],
  })
  const to = { name: 'RemoteNvDetail', params: { ticket: 'T/1' } } as const
  // `handingOver` carries the ticket's other fields, which the path `/receipt/:ticket` has no
  // place for.
  await router.push(handingOver(to, { ticket } as RouteMemory['RemoteNvDetail']))
  const view = mount(RouterView, {
    global: { plugins: [router], provide: { [STORE_CONTEXT]: { scrollTop: () => {} } } },
  })
  await flushPromises()
  return { view, route: () => router.currentRoute.value.name }
}

beforeEach(() => {
  showLayer('main')
  const session = { idContoGioco: '7', vendorId: '1001', token: 'of the session' }
  Object.assign(CLIENT, { loggedKDV: true, stateClientKDV: session as PlatformSession })
  // The frame's messages reach the screen through this listener. It is removed after each test by
  // the same function reference, or later tests would hear every message twice.
  window.addEventListener('message', relayWindowMessage)
})
afterEach(() => window.removeEventListener('message', relayWindowMessage))

const templates = {
  remoteDetailUrl: `${RECEIPTS}/?l=$IDCONCORSO&t=$IDTRANSAZIONE&r=$IDRIVENDITORE`,
  remoteDetailUrl_V1: `${RECEIPTS}/?c=$IDCONTOGIOCO&Token=$TOKEN`,
}

// No setting at all counts as hiding: the page gets the template without a token, and T/1 becomes
// T%2F1. Only an explicit false picks the `_V1` template, which holds the account and the ticket's
// token.
it.each([
  [undefined, '/?l=L1&t=T%2F1&r=1001'],
  [{ enabled: false }, '/?c=7&Token=of%20the%20ticket'],
])('with %j the page is %s, and learns the token of its ticket', async (hiding, path) => {
  const { view } = await openReceipt({ ...templates, removeGetParameters: hiding })
  expect(view.get('iframe').attributes('src')).toBe(RECEIPTS + path)
  const { postMessage, say } = speakAsFrame(view.get('iframe').element, RECEIPTS)
  say(QUESTION)
  const data = { accountId: '7', token: 'of the ticket' }
  const answer = { ...QUESTION, action: 'SEND-CREDENTIAL', data }
  // One question gets one answer, addressed to the page's own origin and not to "*".
  expect(postMessage.mock.calls).toEqual([[answer, RECEIPTS]])
})

// "no address" cannot be read as a URL, so a message takes the frame's place.
it('says so when the page has no usable address, and leaves when the ticket is not known', async () => {
  const { view } = await openReceipt({ remoteDetailUrl: 'no address' })
  expect(view.text()).toContain('Contenuto momentaneamente non disponibile')
  expect(view.find('iframe').exists()).toBe(false)

  const { route } = await openReceipt(templates, null as never)
  expect(route()).toBe('ArchivioNivarra')
})
