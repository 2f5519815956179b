/*
 * Drives the numbers step through its buttons, with the real root and engine behind it.
 * openNumbers enters the game, mounts the step in a small host that stands in for the root
 * component, and returns the records to compare with the screen. A press becomes an event, the
 * engine changes the slip, and the tests read the slip, the message shown or the section changes
 * heard on the bus. Cards and links wait in sessionStorage, so they must be written before the
 * entry that reads them.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeAll, describe, expect, it } from 'vitest'
import { defineComponent, h, provide, shallowRef } from 'vue'
import { appState, showLayer } from '@/appState'
import { provideGame } from '@/components/ui/gamePopups'
import type { MessageButton } from '@/core/messages'
import { BUS, type ViewEvent } from '@/core/events/viewBus'
import { CARD_SESSION_KEYS } from '@/services/cart/savedCard'
import { tellUnavailable } from '@/services/games/engine/serviceMessages'
import { settle, type Answers } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { emitGame } from '../engine/gameEvents'
import { numbersOf } from '../engine/numbers/slots'
import { enterGame, fillSlip, FIVE, postLogOn, SEVEN, tap } from '../engine/testing'
import { gameRoot, type GameInputs } from '../root/gameContext'
import { useDorabellaRoot, type DorabellaRoot } from '../root/useDorabellaRoot'
import NumbersStep from './NumbersStep.vue'

const OTHER = [1, 2, 4, 5, 6]
const OPTIONS = [['cinqueEmarbo-options']]

enableAutoUnmount(afterEach)
// At its first mount Vue sets a timer of its own, which must not be among the fake ones.
beforeAll(() => mount(() => null).unmount())

/** The step with the real root and engine, just entered. */
async function openNumbers(answers?: Answers) {
  const engine = await enterGame(answers)
  // Left again at once, so that the entry under test is the one made by enterSection below; the
  // replaced network, clock and message box stay in place.
  emitGame('viewEmit_5emarbo_Exit')
  const inputs = { currentSection: 'cinqueEmarbo', remoteConfig: null } as GameInputs
  let game!: DorabellaRoot

  const Host = defineComponent(() => {
    const step = shallowRef<InstanceType<typeof NumbersStep>>()
    // The setup runs during mount, so game is set when openNumbers goes on. The step does not
    // exist yet at this point, which is why the root gets a closure that looks it up at the time
    // of the replay.
    game = useDorabellaRoot(inputs, (card) => step.value?.replay(card))
    provide(gameRoot, game)
    provideGame({ colourClass: 'is-dorabella', isEnabled: () => engine.state.enabled === true })
    game.enterSection()
    return () => h('div', h(NumbersStep, { ref: step }))
  })

  showLayer('stack')
  // Listens from before the mount, because a replayed card changes the section during the entry
  // itself.
  const steps = hear('CHANGE-VIEW-SECTION')
  const host = mount(Host, { attachTo: document.body })
  await settle()

  const slip = engine.numbers.slotCombinations
  // Empty slots are dropped, and positions with them: a combination in the second row alone still
  // gives a list of one.
  const filled = () => slip.slots.map(numbersOf).filter((numbers) => numbers.length > 0)
  /** As the message box does at "CONTINUA". */
  async function agree() {
    // The yes is the second button. The box is only watched here, so its action has to be emitted
    // by hand.
    const buttons = engine.box.shown?.buttons as readonly MessageButton[]
    BUS.emit(buttons[1]!.action as ViewEvent)
    await settle()
  }
  return { ...engine, game, host, steps, slip, filled, agree }
}

it('fills the row that was tapped, and counts the complete ones on the way on', async () => {
  const { host, filled, steps } = await openNumbers()
  await press('2° giocata')
  for (const number of FIVE) await host.findAll('.board button')[number - 1]!.trigger('click')
  expect(filled()).toEqual([FIVE])
  expect(button('2° giocata: 12, 3, 45, 7, 30')?.attributes('aria-current')).toBe('true')

  await press('Prosegui (1 giocata)')
  expect(steps).toEqual(OPTIONS)
})

describe('"Prosegui"', () => {
  it('says what an empty slip lacks', async () => {
    const { game, steps } = await openNumbers()
    await press('Prosegui')
    expect([game.infoOpen?.desc, steps]).toEqual(['Devi selezionare almeno 5 numeri.', []])
  })

  // An empty row is not unfinished: in the first case only the fourth row, with two numbers, is
  // named, and in the second case rows 2 and 5. The pattern looks for the rows twice because the
  // message names them twice. After the yes, only the complete rows count for the options.
  it.each([
    [[FIVE, OTHER, [], [1, 2]], /^La giocata 4° è .* la giocata 4° non/],
    [[FIVE, [9], OTHER, [], [1]], /^Le giocate 2°, 5° sono .* le giocate 2°, 5° non/],
  ])('asks before it leaves unfinished rows behind (%#)', async (slots, question) => {
    const { told, steps, agree, options } = await openNumbers()
    fillSlip(...slots)
    await press('Prosegui')
    expect(told()).toMatch(question)
    expect(steps).toEqual([])
    await agree()
    expect([steps, options.slotsNumbers]).toEqual([OPTIONS, [FIVE, OTHER]])
  })
})

it('keeps the player on a repeated combination until it is cured', async () => {
  const { game, box, slip, filled, steps } = await openNumbers()
  fillSlip(FIVE, OTHER, FIVE)
  // Forgets what filling the slip has already said, so that only the presses below are counted.
  box.history.length = 0
  // Row 2 and the deletion in row 1 each bring the message, since the focus may not leave the
  // repeated row 3. Tapping row 3 itself and going on stay silent, which leaves two messages of
  // code 410.
  await press('2° giocata', 'Cancella la giocata 1', '3° giocata', 'Prosegui')
  expect(box.history.map(({ message }) => message?.cod)).toEqual([410, 410])
  expect([filled().length, slip.indexFocus, steps, game.infoOpen]).toEqual([3, 2, [], null])

  // Row 3 has the focus and is the repeat, so it may be deleted. That cures the slip, after which
  // row 1 can go too and takes the focus.
  await press('Cancella la giocata 3', 'Cancella la giocata 1')
  expect([filled(), slip.indexFocus]).toEqual([[OTHER], 0])
})

it('changes the kind of an empty slip at once, and of a filled one after a yes', async () => {
  const { numbers, filled, told, agree } = await openNumbers()
  await press('Sistemi')
  expect([numbers.typeCard, told()]).toEqual(['SISTEMA_INTEGRALE', undefined])

  // Two numbers are enough for the question; the row need not be complete. They stay on the slip
  // until the yes.
  tap(1, 2)
  await press('Schedina')
  expect([told(), filled()]).toEqual([expect.stringContaining('verrano persi'), [[1, 2]]])
  await agree()
  expect([numbers.typeCard, filled()]).toEqual(['PLURIMA', []])
})

// The link begins a new slip while the question about SISTEMA_INTEGRALE is open. The kind asked
// for is forgotten with the old slip, so the late yes changes nothing.
it('keeps the kind that a link has asked for under the question', async () => {
  const { numbers, agree } = await openNumbers()
  tap(1, 2)
  await press('Sistemi')
  sessionStorage.setItem('DEEPLINK_CINQUEEMARBO', '{"tipoModalita":"SISTEMA_RIDOTTO"}')
  BUS.emit('CURRENT-SELECTED', 'cinqueEmarbo')
  await settle()
  await agree()
  expect(numbers.typeCard).toBe('SISTEMA_RIDOTTO')
})

/**
 * Two kinds are listed but not playable, and SISTEMA_RIDOTTO is not listed at all.
 */
const NOTHING_OPEN = {
  postLogon: postLogOn({
    parametriGiocoSistemiPlurime: ['PLURIMA', 'SISTEMA_INTEGRALE'].map((nomeSistema) => ({
      nomeSistema,
      sistemaGiocabile: false,
      valori: [],
    })),
  }),
}

it('offers only what the server has open', async () => {
  const { host } = await openNumbers(NOTHING_OPEN)
  expect([host.findAll('.slot').length, button('Sistemi')?.element.disabled]).toEqual([1, true])

  // The button for systems is disabled, so the kind is changed by event to see that a closed
  // system locks its board as well.
  emitGame('viewEmit_5emarbo_Change_Card_Confirm', 'SISTEMA_INTEGRALE')
  await settle()
  expect(host.get('.board').element.closest('.disabled')).not.toBeNull()
  expect(button('Numeri Casuali')?.element.disabled).toBe(true)
})

it('fills a system from the chooser, and shows what it generates', async () => {
  const { filled, sent } = await openNumbers()
  await press('Sistemi', 'Numeri Casuali', '8')
  expect(filled()[0]).toHaveLength(8)

  await settle(500)
  emitGame('viewEmit_5emarbo_setAllExtra')
  // A reduced system of 8 numbers makes 5 plays. That one count labels the button, sizes the page
  // asked for and gives the rows drawn.
  await press('ridotto', '5 giocate generate')
  expect(sent('getSviluppoSistemaRidotto')).toMatchObject([
    { body: { numeri: filled()[0], importoOvertime: 100, paginazione: { group: 5 } } },
  ])
  expect(document.querySelectorAll('.generated .floor')).toHaveLength(5)
})

// The last column serves for both the filled slots and the vibrations, as an answered shake fills
// one slot and vibrates once.
it.each([
  ['on the slip', () => {}, 1],
  ['on a system', () => emitGame('viewEmit_5emarbo_Change_Card_Confirm', 'SISTEMA_INTEGRALE'), 0],
  [
    'on the options',
    () => BUS.emit('NEW-VIEW-SECTION', 'cinqueEmarbo-options', 'cinqueEmarbo', false, null),
    0,
  ],
  ['under another screen', () => showLayer('main'), 0],
  ['under a message', tellUnavailable, 0],
  ['in the background', () => (appState.visibilityState = false), 0],
  ['before the parameters', () => BUS.emit('CURRENT-SELECTED', 'cinqueEmarbo'), 0],
])('answers a shake %s', async (_where, goThere, count) => {
  // This state is shared by the whole app and one case sets it to false, so it is put back before
  // each.
  appState.visibilityState = true
  const { options } = await openNumbers()
  const vibrations = hear('VIBRATE')
  goThere()
  BUS.emit('SHAKE-DEVICE')
  // Checked before anything settles, because in the last case the parameters would arrive with the
  // server's answer.
  expect([options.slotsNumbers.length, vibrations.length]).toEqual([count, count])
  await settle()
})

const play = (numeri: number[], overtimeSelezionato = false) => ({
  posizione: 1,
  combinazione: 1,
  numeri,
  overtimeSelezionato,
})

// A plurima has Rodaz for each play, the other cards for the whole slip. The card to edit has its
// id both in the card and in the session, and it stays on the numbers, while the others go
// straight on to the options.
it.each([
  { name: 'single play', card: { giocate: [play(FIVE, true)] }, slots: [[FIVE, true]] },
  {
    name: 'plurima',
    card: { tipoModalita: 'PLURIMA', cinquine: [play(FIVE), play(OTHER, true)] },
    slots: [
      [FIVE, false],
      [OTHER, true],
    ],
  },
  {
    name: 'system',
    card: { tipoModalita: 'SISTEMA_RIDOTTO', numeri: SEVEN, overtimeSelezionato: true },
    slots: [[SEVEN, true]],
  },
  {
    name: 'card to edit',
    card: { giocate: [play(FIVE)], idEdit: 7 },
    slots: [[FIVE, false]],
    isEdited: true,
  },
])('replays a $name', async ({ card, slots, isEdited }) => {
  sessionStorage.setItem('REPLAY_CINQUEEMARBO', JSON.stringify(card))
  if (isEdited) sessionStorage.setItem('EDIT_DR_CARD_ID', '7')
  const { options, steps } = await openNumbers()
  expect(options.slotsExtra.map(({ numbers, extra }) => [numbers, extra])).toEqual(slots)
  expect(steps).toEqual(isEdited ? [] : OPTIONS)
})

it.each([
  ['la giocata plurima', { tipoModalita: 'PLURIMA', cinquine: [play(FIVE), play(OTHER)] }],
  ['il sistema integrale', { tipoModalita: 'SISTEMA_INTEGRALE', numeri: SEVEN }],
])('refuses a card when %s is withdrawn, and the next slip is a new one', async (kind, card) => {
  const { replay, edit } = CARD_SESSION_KEYS.CINQUEEMARBO
  // Marks the card as a proposal and as an edit of card 7. The refusal must clear both marks, in
  // the root and in the session, or the next slip would still carry them.
  const marks = { proposal: true, action: 'EDITING', idEdit: '7' }
  sessionStorage.setItem(replay, JSON.stringify({ ...card, ...marks }))
  sessionStorage.setItem(edit, '7')
  const { filled, steps, told, game } = await openNumbers(NOTHING_OPEN)
  expect(told()).toContain(`${kind} al momento non è disponibile`)
  expect([filled(), steps]).toEqual([[], []])
  expect([game.proposal, sessionStorage.getItem(edit)]).toEqual([null, null])
})
