/*
 * Mounts the shelf of ready-made plays against a replaced network and follows a press from the
 * card to the stored play, the tracking and the deep link. The helper show returns the mounted
 * shelf with its presses and requests, and hear records what reaches the bus. Clock and vendor are
 * set before each test, since the request carries the vendor and a new day makes the shelf ask
 * again.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, onTestFinished } from 'vitest'
import { appState } from '@/appState'
import '@/core/coreControllers'
import { toDateTime } from '@/core/dates/dateTime'
import { CLIENT } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { parseCard } from '@/services/cart/savedCard'
import {
  dorabellaModel,
  IMMEDIATE,
  marboModel,
  proposalsAnswer,
  tenMarboModel,
} from '@/services/proposals/testing'
import { CUT, REFUSED, replaceNetwork } from '@/testing/gameNetwork'
import QuickGames from './QuickGames.vue'

enableAutoUnmount(afterEach)

const ADDRESS = 'getProposteGiocataPdv'
/**
 * Eight proposals give the seven cards of ORDER: the one with IMMEDIATE alone belongs to the quick
 * play and is left out.
 */
const ALL = proposalsAnswer({
  mrb: [marboModel({}, 'A'), marboModel({ marboPiu: 'MARBO_PIU_2_EURO' }, 'B')],
  mrb10: [
    tenMarboModel({}, 'C'),
    tenMarboModel({ ...IMMEDIATE, numeroAbbonamentiImmediata: 2 }, 'D'),
    tenMarboModel(IMMEDIATE, 'of the quick play'),
    tenMarboModel({ estrazioneImmediata: true }, 'E'),
  ],
  drb: [
    dorabellaModel('Semplice', {}, 'F'),
    dorabellaModel('Integrale', { numeroCombinazioni: 1 }, 'G'),
  ],
})

beforeEach(() => {
  appState.timeStampServer = toDateTime('2026-01-31T12:00')
  CLIENT.defaultVendorId = '1000'
})

async function show(props: InstanceType<typeof QuickGames>['$props'] = {}, answer: unknown = ALL) {
  // Returned to the test as the same object, so that an answer can be swapped after the mount.
  const answers = { [ADDRESS]: answer }
  const sent = replaceNetwork(answers)
  const shelf = mount(QuickGames, { props: { title: 'Precompilate', ...props } })
  await flushPromises()
  const games = () => shelf.findAll('.proposal .logo').map((logo) => logo.attributes('aria-label'))
  // The label is matched by its beginning, so 'gioca a Marbo' finds Marbo Più too; index 0 is the
  // plain Marbo because its card comes first.
  const press = (name: string, index = 0) =>
    shelf.findAll(`button[aria-label^="${name}"]`)[index]!.trigger('click')
  return { shelf, games, press, answers, requests: () => sent(ADDRESS) }
}

/**
 * Puts tracking and deep links into one list, so that their order can be checked as well. The
 * listeners leave the shared bus when the test ends, or they would go on hearing later ones.
 */
function hear() {
  const heard: unknown[][] = []
  for (const event of ['APP-TRACKING', 'OPEN-DEEP-LINK'] as const) {
    const listener = (...values: unknown[]) => void heard.push(values)
    BUS.on(event, listener)
    onTestFinished(() => BUS.off(event, listener))
  }
  return heard
}

const ORDER = ['Marbo', 'Marbo Più', '10eMarbo', '10eMarbo', '10eMarbo', 'Dorabella', 'Dorabella']

// The filter 'Dorabella' without an initType leaves all cards in place, and so does 'Altro', which
// fits none of them. 'Marbo' has to match whole, or Marbo Più would stay too.
it.each([
  [{}, ORDER],
  [{ config: { filter: 'Dorabella' } }, ORDER],
  [{ config: { initType: 'reduced', filter: 'Marbo' } }, ['Marbo']],
  [{ config: { initType: 'expanded', filter: 'Altro' } }, ORDER],
  [
    { config: { initType: 'expanded', type: 'vertical', filter: '10eMarbo' } },
    ['10eMarbo', '10eMarbo', '10eMarbo'],
  ],
  [{ componentConfigCMS: { visible: false } }, []],
] as const)('with %j shows the cards %j', async (props, expected) => {
  const { games, requests } = await show(props as object)
  expect(games()).toEqual(expected)
  // Holds for the invisible shelf as well: it shows no card but still asks once.
  expect(requests()).toMatchObject([
    { body: { codiceCanale: 'BRIVANA', codiceRicevitoria: '1000' } },
  ])
})

// The last column is the place of the card in ORDER, counted from 1: the second Dorabella is the
// seventh card, hence b7.
it.each([
  ['Marbo', 0, 'REPLAY_MARBO', 'Marbo', 'marbo', 'b1'],
  ['Marbo Più', 0, 'REPLAY_MARBOPIU', 'MarboPiu', 'marbopiu', 'b2'],
  ['10eMarbo', 0, 'REPLAY_DIECIEMARBO', '10eMarbo', '10emarbo', 'b3'],
  ['Dorabella', 0, 'REPLAY_CINQUEEMARBO', 'plurimeDorabella', 'dorabella', 'b6'],
  ['Dorabella', 1, 'REPLAY_CINQUEEMARBO', 'sistemiIntegraliDorabella', 'dorabella', 'b7'],
])('hands a play to %s, and another try replaces it', async (game, nth, key, link, name, place) => {
  const { press, shelf } = await show()
  const heard = hear()
  await press(`gioca a ${game}`, nth)
  expect(parseCard(sessionStorage.getItem(key))).toMatchObject({
    action: 'GOTOHOME',
    proposal: true,
  })
  // Expands the shelf, which is why the second tracking ends in 'espanso' and the first in
  // 'ridotto'.
  await press('Mostra')
  await press(`modifica la giocata di ${game}`, nth)
  // Read from the same key as before: the edit has replaced the play stored by the first press.
  expect(parseCard(sessionStorage.getItem(key))).toMatchObject({
    action: 'EDITING',
    proposal: true,
  })

  const tracked = (event_label: string) => [
    'PUNTO_VENDITA:GIOCATE_VELOCI',
    { event_action: name, event_label },
  ]
  expect(heard).toEqual([
    tracked(`${place}:gioca:ridotto`),
    [link],
    tracked(`${place}:modifica:espanso`),
    [link],
  ])
  expect(shelf.emitted('rePlayGame')).toEqual([['gioca'], ['modifica']])
})

it('leaves the opening to a game around it', async () => {
  // With a context the shelf still emits rePlayGame but sends no OPEN-DEEP-LINK.
  const { press, shelf } = await show({ context: '10emarbo', config: { initType: 'expanded' } })
  const heard = hear()
  await press('gioca a 10eMarbo')
  expect(heard).toHaveLength(1) // the tracking
  expect(shelf.emitted('rePlayGame')).toEqual([['gioca']])
  expect(shelf.find('[aria-label^=Nascondi]').exists()).toBe(false)
})

it('asks again on a new day only, and shows the later of two answers', async () => {
  const { games, answers, requests } = await show()
  // Still the same day, so the moved clock must not cause a second request.
  appState.timeStampServer = toDateTime('2026-01-31T23:59')
  await flushPromises()
  expect(requests()).toHaveLength(1)

  // Does nothing until the second request puts its own resolver here, which lets the test decide
  // when the answer comes.
  let answerLate: (answer: unknown) => void = () => {}
  answers[ADDRESS] = () => new Promise((resolve) => (answerLate = resolve))
  appState.timeStampServer = toDateTime('2026-02-01T00:00')
  await flushPromises()
  // The cards of the old day go as soon as the new request is under way, before its answer is
  // there.
  expect([games(), requests().length]).toEqual([[], 2])
  answerLate(proposalsAnswer({ mrb: [marboModel()] }))
  await flushPromises()
  expect(games()).toEqual(['Marbo'])
})

// The last answer is a success that carries no proposals; it has to end like a refusal or a cut
// connection.
it.each([[REFUSED], [CUT], [{ esito: 'OK' }]])(
  'takes no room without proposals, and does not ask again: %s',
  async (answer) => {
    const { shelf, requests } = await show({}, answer)
    appState.timeStampServer = toDateTime('2026-02-01T00:00')
    await flushPromises()
    // Node type 8 is a comment, the placeholder that Vue leaves when nothing is rendered, so no
    // empty element takes up room. The count of 1 shows that even a new day brings no further
    // request.
    expect([shelf.text(), shelf.element.nodeType, requests().length]).toEqual(['', 8, 1])
  },
)

it('shows the Rodaz of a Dorabella play only when it is played', async () => {
  // The two plays differ in numeroOpzioniX alone, so the single mark can only come from it.
  const drb = [dorabellaModel('Semplice'), dorabellaModel('Semplice', { numeroOpzioniX: 1 })]
  const { shelf } = await show({}, proposalsAnswer({ drb }))
  const marks = shelf.findAll('.proposal').map((card) => card.findAll('[aria-label=Rodaz]').length)
  expect(marks).toEqual([0, 1])
})
