/*
 * Mounts the tickets container against a stubbed fetch and checks its text, its requests and its
 * error dialog. Before each test the clock, the phase and the login of player 1 are set in shared
 * objects, so a test changes just what it is about. Requests stay open until the test answers
 * them, which lets it pick the order in which the answers arrive.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { CLIENT, type PlatformSession } from '@/core/store'
import { stubService } from '@/testing/stubService'
import TicketsContainer from './components/ticketsContainer.vue'

enableAutoUnmount(afterEach)

const FAILED = 'Contenuto momentaneamente non disponibile'
const CLOSED = 'Vendita chiusa'
const tickets = (player: string, count: number) => {
  const userTickets = Array.from({ length: count }, (_, at) => ({
    lotteryCode: `${player} ${at}`,
    purchaseTimestamp: Date.parse('2025-12-05T10:00:00Z'),
    transactionId: `${player}${at}`,
  }))
  return { success: true, userTickets }
}

const logIn = (idContoGioco: string) => {
  // The token ends in "+&" on purpose: both characters mean something in a form body, so a body
  // built without encoding would show up in the expected strings.
  const session = { idContoGioco, vendorId: '7', token: `${idContoGioco}+&` }
  CLIENT.stateClientKDV = session as PlatformSession
}

function setPhases(nivarraVisibility?: object) {
  appState.remoteConfig = {
    HOME_CONFIGURATIONS_CMS: { globalConfigurations: { nivarraVisibility } },
  }
}
const setPhase = (val: string) =>
  setPhases({ monthRange: [{ start: '2025-01-01', end: '2026-01-01', val }] })

/** Each request waits for its answer. */
function holdRequests() {
  // Kept in the order of sending, so that an index names a request whatever the order of the
  // answers.
  const requests: { body: string; answer: (body: unknown) => Promise<unknown> }[] = []
  vi.stubGlobal('fetch', (_address: string, { body }: { body: string }) => {
    return new Promise((resolve) => {
      const answer = (content: unknown) => {
        resolve(new Response(JSON.stringify(content)))
        // Awaiting an answer also waits for the component to take it in, so the text can be
        // checked right after.
        return flushPromises()
      }
      requests.push({ body, answer })
    })
  })
  return requests
}

const openTickets = () =>
  mount(TicketsContainer, {
    global: {
      plugins: [
        createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] }),
      ],
    },
    props: {
      componentConfig: {
        header: { title: 'Tutti i biglietti' },
        content: { emptyText: 'Nessuno' },
        footer: { showMoreText: 'Vedi Altri' },
        remoteTicketsUrl: 'https://nivarra.example/tickets',
      },
      remoteConfigCMS: { globalOptions: { kdv_not_in_range_text: CLOSED } },
    },
  })

beforeEach(() => {
  // Lies between the start and the end that setPhase writes, so the phase set there is the current
  // one.
  appState.timeStampServer = toDateTime('2025-12-06T12:00')
  setPhase('FASE1')
  logIn('1')
})

// An answer that is no record counts as a refusal, hence 865 for null too. In FASE3 the closing
// text wins over the failure text, but the dialog still opens.
it.each([
  ['FASE1', tickets('A', 0), 'Nessuno', undefined],
  ['FASE2', { success: false }, FAILED, 'errore cod.865'],
  ['FASE1', null, FAILED, 'errore cod.865'],
  ['FASE3', { success: false }, CLOSED, 'errore cod.865'],
])('%s, the service answers %j', async (phase, answer, text, description) => {
  const { openDialog } = stubService('AppDialog', { openDialog: vi.fn() })
  setPhase(phase)
  const requests = holdRequests()
  const view = openTickets()
  await requests[0]!.answer(answer)
  expect(view.text()).toBe(text)
  expect(openDialog.mock.calls).toMatchObject(description ? [[{ description }]] : [])
})

// The request depends on the month list: an empty one stops it, a missing one does not. The text
// is the same in all three cases, even after a ticket has arrived.
it.each([
  ['without phases', undefined, 1],
  ['without their months', {}, 1],
  ['outside every phase', { monthRange: [] }, 0],
])('%s no tickets are shown', async (_case, phases, requestCount) => {
  setPhases(phases)
  const requests = holdRequests()
  const view = openTickets()
  expect(requests).toHaveLength(requestCount)
  await requests[0]?.answer(tickets('A', 1))
  expect(view.text()).toBe(CLOSED)
})

it("never shows the answer that was meant for another player's login", async () => {
  const requests = holdRequests()
  const view = openTickets()
  logIn('2')
  await flushPromises()
  expect(requests.map(({ body }) => body)).toEqual([
    'gameAccount=1&resellerId=7&token=1%2B%26',
    'gameAccount=2&resellerId=7&token=2%2B%26',
  ])
  // The newer request is answered first. The answer for player 1 then comes last and would
  // overwrite the list if the composable did not compare its question number with the latest.
  await requests[1]!.answer(tickets('B', 4))
  await requests[0]!.answer(tickets('A', 4))
  expect(view.findAll('li').map((one) => one.text())).toEqual(
    ['B 0', 'B 1', 'B 2'].map((code) => `${code}ve 05 dicembre`),
  )
})
