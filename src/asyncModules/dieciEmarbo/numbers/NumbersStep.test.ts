/*
 * Mounts the numbers step on a real root and engine and drives it as a player would: by button
 * texts, taps on the board, shakes and changes of section. `openNumbers` builds that host and
 * gives back the slip's numbers, the visible tips and the section changes heard so far. What a
 * test leaves in session or local storage before that call is what the game finds at its entry.
 * Because the work runs over timers and events, the helpers end with `settle`, and assertions come
 * after it unless a test is about the time before.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { defineComponent, h, provide, reactive, shallowRef } from 'vue'
import { showLayer } from '@/appState'
import { DIECI, draw, setUpCards } from '@/components/shared/cards/testing'
import { provideGame } from '@/components/ui/gamePopups'
import { LAYERS } from '@/core/constants'
import '@/core/coreControllers'
import type { SectionName } from '@/core/sections'
import { BUS } from '@/core/events/viewBus'
import { proposalsAnswer, tenMarboModel } from '@/services/proposals/testing'
import { button, hear, press } from '@/testing/gameScreens'
import { settle } from '@/testing/gameNetwork'
import { enterGame } from '../engine/testing'
import { gameRoot, type GameInputs } from '../root/gameContext'
import { useDieciEMarboRoot, type DieciEMarboRoot } from '../root/useDieciEMarboRoot'
import NumbersStep from './NumbersStep.vue'

const LAST_NUMBERS = '10EMARBO_LAST_NUMBERS_PLAYED'
const NO_DRAW = draw({ selezionata: false })
/**
 * The first draw type comes selected and the other two do not, so a replay of this card has one
 * draw to restore.
 */
const CARD = { ...DIECI, estrazioni: { FREQUENTE: draw(), MARBO: NO_DRAW, IMMEDIATA: NO_DRAW } }
/**
 * The waiting and showing times are five seconds each, which is why the tests on tips settle for
 * about 5000 ms before they look.
 */
const TIPS = ['TT1', 'TT2', 'TT3', 'TT4'].map((idElement) => ({
  idElement,
  txt: idElement,
  waitSec: 5,
  durationSec: 5,
  enabled: true,
}))

enableAutoUnmount(afterEach)
// At its first mount Vue sets a timer of its own, which must not be among the fake ones.
beforeAll(() => mount(() => null).unmount())

/** The step with the real root and engine, just entered. */
async function openNumbers(numbersBlock?: object) {
  const engine = await enterGame({
    tips: { enabled: true, sections: { section1: TIPS } },
    getProposteGiocataPdv: proposalsAnswer({ mrb10: [tenMarboModel()] }),
  })
  // Reactive, because tests change `currentSection` and `cmsOpen` after mounting and expect the
  // game to follow.
  const inputs = reactive({
    currentSection: 'dieciEmarbo',
    cmsOpen: false,
    client: {},
    countDownModel: { visible: false },
    remoteConfig: {
      configurations: { tutorialToolTipUrlConfig: { dieciEmarbo: '/tips.json' } },
      HOME_CONFIGURATIONS_CMS: {
        globalConfigurations: { schedina10eMarbo: { numbers: numbersBlock } },
      },
    },
  }) as GameInputs
  let game!: DieciEMarboRoot

  const Host = defineComponent(() => {
    const step = shallowRef<InstanceType<typeof NumbersStep>>()
    // The step's ref is still empty when the root is created, so it is read at the time of the
    // replay and not captured here.
    game = useDieciEMarboRoot(inputs, (card) => step.value?.replay(card))
    provide(gameRoot, game)
    provideGame({ colourClass: 'is-10emarbo', isEnabled: () => engine.state.enabled })
    game.enterSection()
    return () => h('div', h(NumbersStep, { ref: step }))
  })

  showLayer(LAYERS.STACK)
  // Listening has to start before the mount: a replayed card can already move on to the options
  // while the game is being entered.
  const steps = hear('CHANGE-VIEW-SECTION')
  const host = mount(Host, { attachTo: document.body })
  await settle()

  return {
    game,
    inputs,
    host,
    steps,
    // Slots are read in display order, so the assertions also check the order in which numbers
    // were chosen.
    slots: () => host.findAll('.slots .number--chosen').map((slot) => Number(slot.text())),
    tips: () => host.findAll('.tool-tip').map((tip) => tip.text()),
  }
}

async function tapNumbers(...numbers: number[]) {
  const cells = document.querySelectorAll<HTMLElement>('.numbers-board button')
  // Cells are counted from 0 and numbers from 1: number 7 is the cell at index 6.
  for (const number of numbers) cells[number - 1]!.click()
  await settle()
}

async function moveTo(section: SectionName) {
  BUS.emit('NEW-VIEW-SECTION', section, '', undefined, null)
  await settle()
}

async function shakePhone() {
  BUS.emit('SHAKE-DEVICE')
  await settle()
}

it('goes on only with a number on the slip', async () => {
  const { host, steps, slots } = await openNumbers()
  const toasts = hear('TOAST-MESSAGE')

  await press('PROSEGUI')
  // Both lists are checked together: the refusal shows one toast and asks for no change of
  // section.
  expect([toasts, steps]).toEqual([[['SELECT_NUMBERS']], []])
  expect(host.find('.shake').exists()).toBe(true)
  // Long enough for the shake effect to have ended, so that a second refusal could show it again.
  await settle(2000)
  expect(host.find('.shake').exists()).toBe(false)

  // A tap toggles. The second 3 takes the first one off again, which leaves 7 and 12.
  await tapNumbers(7, 3, 12, 3)
  expect(slots()).toEqual([7, 12])
  await press('PROSEGUI')
  expect(steps).toEqual([['dieciEmarbo-options']])
})

it('picks as many random numbers as the sheet was told, or 1 to 10', async () => {
  const { slots } = await openNumbers({ boottomSheet: { buttonLabel: 'A caso' } })
  const popups = hear('POPUP-VISIBLE')

  await press('Casuali', '7')
  expect(slots()).toHaveLength(7)
  expect(popups).toEqual([[true], [false]])

  // The count is floor(random × 10) + 1. A random value of 0 gives 1, and 0.999 gives floor(9.99)
  // + 1 = 10, so both ends of the range are covered.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0)
  await press('Casuali', 'A caso')
  expect(slots()).toEqual([1])
  random.mockReturnValue(0.999)
  await press('Casuali', 'A caso')
  expect(slots()).toHaveLength(10)
})

it('answers a shake with random numbers, also over the sheet', async () => {
  const { slots } = await openNumbers()
  const vibrations = hear('VIBRATE')
  const popups = hear('POPUP-VISIBLE')
  await press('Casuali')

  await shakePhone()
  expect(slots()).not.toEqual([])
  expect(vibrations).toHaveLength(1)
  // The shake must also close the sheet that 'Casuali' opened, and the last popup event tells so.
  expect(popups.at(-1)).toEqual([false])
})

it.each<[string, (game: DieciEMarboRoot) => unknown]>([
  ['on another step', () => moveTo('dieciEmarbo-options')],
  ['under the help page', () => showLayer(LAYERS.MAIN)],
  ['after the exit', (game) => game.exitSection()],
])('ignores a shake %s', async (_, leave) => {
  const { game, slots } = await openNumbers()
  await tapNumbers(7)
  await leave(game)
  await settle()
  // Read after leaving, since leaving may itself change the slip. What matters is that the shake
  // adds nothing to it.
  const before = slots()
  const vibrations = hear('VIBRATE')

  await shakePhone()
  expect([slots(), vibrations]).toEqual([before, []])
})

it('does not mix a shake into a card that waits for the game', async () => {
  const { game, slots } = await openNumbers()
  // The card is stored after the first entry and the second entry is not awaited, so the shake
  // arrives while the card is still pending. Random numbers let in at that moment would end up
  // beside the card's own.
  sessionStorage.setItem('REPLAY_DIECIEMARBO', JSON.stringify(CARD))
  game.enterSection()
  await shakePhone()
  expect(slots()).toEqual(CARD.numeri)
})

it('offers the last numbers from the first purchase on, in their stored order', async () => {
  const { slots } = await openNumbers()
  expect(button('Ultimi giocati')?.element.disabled).toBe(true)

  // 91 is not on the board and the second 2 is already chosen, so both are passed over and 40, 2,
  // 17 remain.
  localStorage.setItem(LAST_NUMBERS, '[40, 2, 91, 2, 17]')
  await moveTo('dieciEmarbo-detail_1')
  // Text that cannot be parsed must not wipe the list read at the previous change of section.
  localStorage.setItem(LAST_NUMBERS, '[40, 2')
  await moveTo('dieciEmarbo')
  // Taking the last numbers clears the slip first. Without that, 5 would stay and 2 would come
  // before 40.
  await tapNumbers(2, 5)
  await press('Ultimi giocati')
  expect(slots()).toEqual([40, 2, 17])

  await press('Cancella tutto')
  expect(slots()).toEqual([])
})

// 0 has no cell on the board and is skipped. A broken list gives no numbers, yet it is still
// removed from the storage.
it.each([
  ['[9, 0, 88]', [9, 88]],
  ['[9,', []],
])('takes the numbers %s of another game once', async (stored, chosen) => {
  sessionStorage.setItem('convertNumberTo10eMarbo', stored)
  const { game, slots } = await openNumbers()
  expect(slots()).toEqual(chosen)
  expect([game.importGame, sessionStorage.getItem('convertNumberTo10eMarbo')]).toEqual([
    false,
    null,
  ])
})

it('adds the numbers of another game to no card, nor to a later visit', async () => {
  const importNumbers = () => sessionStorage.setItem('convertNumberTo10eMarbo', '[7, 21]')
  importNumbers()
  // With a card and imported numbers both waiting, the card wins and 7 and 21 are left out.
  sessionStorage.setItem('REPLAY_DIECIEMARBO', JSON.stringify(CARD))
  const { game, inputs, slots } = await openNumbers()
  expect(slots()).toEqual(CARD.numeri)

  importNumbers()
  game.enterSection()
  // Leaving this early must still use up the stored numbers, or the next visit would find them.
  // The check follows without a wait, so the removal may not depend on a later timer.
  inputs.currentSection = 'home' // before the game's parameters have come
  expect(sessionStorage.getItem('convertNumberTo10eMarbo')).toBeNull()
  await settle(500)
})

// A card that is only replayed goes straight on to the options, while one that is to be changed
// stays on the numbers.
it.each([
  ['a played card', {}, [['dieciEmarbo-options']]],
  ['a proposal to change', { proposal: true, action: 'EDITING' }, []],
  ['a saved card being edited', { idEdit: 5 }, []],
])('fills the slip from %s', async (_, marks, expectedSteps) => {
  sessionStorage.setItem('REPLAY_DIECIEMARBO', JSON.stringify({ ...CARD, ...marks }))
  // The number being edited is also kept under a key of its own, which must agree with the
  // `idEdit` on the card.
  if ('idEdit' in marks) sessionStorage.setItem('EDIT_DIECIEMARBO_CARD_ID', '5')
  const { steps, slots } = await openNumbers()
  expect([slots(), steps]).toEqual([CARD.numeri, expectedSteps])
})

it('plays a favourite from its tab in place of the chosen numbers', async () => {
  setUpCards([CARD])
  const { steps, slots } = await openNumbers()
  const pages = hear('APP-TRACKING')
  await tapNumbers(7, 50)

  await press('Precompilate', 'Preferite')
  // The list stands in place of the slip, so the slip's own button is gone while a tab is open.
  expect(button('PROSEGUI')).toBeUndefined()
  expect(pages.map(([, fields]) => fields)).toEqual([
    { modal_name: 'proposte di giocata', context: '10emarbo' },
    { modal_name: 'preferite', context: '10emarbo' },
  ])

  // The list is loaded by a dynamic import, and its buttons exist only once that has settled and
  // rendered.
  await vi.dynamicImportSettled()
  await settle()
  await press('Gioca')
  expect([slots(), steps]).toEqual([CARD.numeri, [['dieciEmarbo-options']]])
})

it.each([
  ['gioca a 10eMarbo', 'gioca', [['dieciEmarbo-options']]],
  ['modifica la giocata', 'modifica', []],
])('takes a proposal by "%s"', async (name, kind, expectedSteps) => {
  const { steps } = await openNumbers()
  await press('Precompilate')
  await vi.dynamicImportSettled()
  await settle()
  const actions = hear('APP-TRACKING')

  await press(name)
  expect(actions).toContainEqual([
    'WIDGETS_SCHEDINA:ACTION',
    {
      modal_name: 'precompilate:giocate veloci click',
      context: '10emarbo',
      label: `giocate veloci:${kind}`,
    },
  ])
  // Both ways bring the slip back. The difference is whether the game then moves on to the
  // options.
  expect([button('PROSEGUI') !== undefined, steps]).toEqual([true, expectedSteps])
})

it('is back on the slip at a new entry', async () => {
  const { game } = await openNumbers()
  await press('Precompilate')
  // The same mounted view is entered again, so the open tab has to be closed by the entry and not
  // by a new mount.
  game.enterSection()
  await settle()
  expect(button('PROSEGUI')).toBeDefined()
})

it('tracks each kind of action once per visit to the step', async () => {
  await openNumbers()
  const tracked = hear('TRACKING-ADOBE-EVENT-INTERACTION')
  async function play() {
    // Two selections and two deselections, of which one each may be tracked. Likewise the sheet's
    // 4 adds no entry after its 3, because both are the same kind of action.
    await tapNumbers(1, 2, 1, 2)
    await press('Casuali', '3', 'Cancella tutto', 'Casuali', '4', 'Cancella tutto')
  }
  const visit = [
    'numeri tabellone-selezione',
    'numeri tabellone-deselezione',
    'numeri casuali',
    'numeri casuali:genera 3 numeri casuali',
    'cancella tutto',
  ]

  await play()
  await moveTo('dieciEmarbo-options')
  await moveTo('dieciEmarbo')
  await play()
  // An interaction without an `action` is listed by its name, so the return to the step shows up
  // between the two visits.
  const told = tracked.map(([name, fields]) => (fields as { action?: string }).action ?? name)
  expect(told).toEqual([...visit, 'STEPS_SCHEDINA', ...visit])
})

// What the player has already done needs no tip. A tap moves on from TT1 to TT2, and a random pick
// made before any tap drops both and leaves TT3.
it.each<[string, () => Promise<void>, string]>([
  ['nothing', () => settle(), 'TT1'],
  ['a tap', () => tapNumbers(7), 'TT2'],
  ['a random pick', shakePhone, 'TT3'],
])('after %s, shows only a tip that is still news', async (_, act, tip) => {
  const { tips } = await openNumbers()
  await act()
  await settle(5000)
  expect(tips()).toEqual([tip])
})

it('holds its tips while the help is open, and drops the one about the help', async () => {
  const { inputs, tips } = await openNumbers()
  // The shake removes TT1 and TT2, so TT3 is next when the help opens. Opening the help drops it,
  // and TT4 follows after a full wait from the closing.
  await shakePhone()
  inputs.cmsOpen = true
  await settle(7000)
  expect(tips()).toEqual([])
  inputs.cmsOpen = false
  await settle(5001)
  expect(tips()).toEqual(['TT4'])
})

it.each([
  ['an empty slip', undefined, true],
  ['a card to replay', CARD, false],
])('entered with %s, decides on the banner', async (_, card, isShown) => {
  // A waiting card must keep the banner away, even though it is configured as visible in both
  // cases.
  if (card) sessionStorage.setItem('REPLAY_DIECIEMARBO', JSON.stringify(card))
  await openNumbers({ banner: { visible: true, urlImage: '/banner.svg' } })
  await settle(500)
  expect(document.querySelector('.modal-banner') !== null).toBe(isShown)
})
