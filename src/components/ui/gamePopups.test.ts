/*
 * Mounts real sheets, alerts, panels and banners in a small test game and follows two things:
 * whether the pop-up is in sight, and which POPUP-VISIBLE messages went over the bus, collected in
 * `told`. The tests act through the reactive `state` or the routing layer, then let promises or
 * fake timers run, so that watchers and rendering are done before anything is compared.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { defineComponent, h, reactive, type VNode } from 'vue'
import { showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import { BUS } from '@/core/events/viewBus'
import AlertTemp from '@/Templates/AlertTemp.vue'
import BottomSheetTemp from '@/Templates/BottomSheetTemp.vue'
import ModalBanner from '../shared/Banners/ModalBanner.vue'
import FullPanel from '../shared/games/result/FullPanel.vue'
import { provideGame } from './gamePopups'

/**
 * Shared by the tests in this file: the render functions read it, so a change here redraws the
 * mounted pop-ups. It has to be reset before each test.
 */
const state = reactive({ isOpen: false, isEnabled: true, hasSecond: false })
const onClose = () => (state.isOpen = false)
const sheet = () => h(BottomSheetTemp, { visible: state.isOpen, onClose })
const POPUPS = [
  { name: 'a sheet', popup: sheet },
  { name: 'an alert', popup: () => state.isOpen && h(AlertTemp, { onClose }) },
  { name: 'a panel', popup: () => h(FullPanel, { visible: state.isOpen, title: 'ID', onClose }) },
]

let told: boolean[]

enableAutoUnmount(afterEach)
beforeEach(() => {
  Object.assign(state, { isOpen: false, isEnabled: true, hasSecond: false })
  showLayer(LAYERS.STACK)
  // The listener keeps its own test's list, so a message can't land in the list of a later test.
  const heard: boolean[] = (told = [])
  const hear = (isVisible: boolean) => heard.push(isVisible)
  BUS.on('POPUP-VISIBLE', hear)
  onTestFinished(() => BUS.off('POPUP-VISIBLE', hear))
})

function openGame(popups: () => VNode | false | (VNode | false)[]) {
  return mount(
    defineComponent(() => {
      // Has to run in setup, since `provide` needs the current component; the pop-ups drawn below
      // then inject this game.
      provideGame({ colourClass: 'is-marbo', isEnabled: () => state.isEnabled })
      return popups
    }),
  )
}

async function change(changes: Partial<typeof state>) {
  Object.assign(state, changes)
  await flushPromises()
}

/**
 * A pop-up can go in two ways, taken out of the page or hidden with display none; both count as
 * out of sight.
 */
function isInSight(selector = '.is-marbo') {
  const popup = document.querySelector<HTMLElement>(selector)
  return popup !== null && popup.style.display !== 'none'
}

it.each(POPUPS)('$name gives the back button back however it goes', async ({ popup }) => {
  const game = openGame(popup)
  const waysOut = [
    () => (state.isOpen = false),
    () => showLayer(LAYERS.MAIN),
    () => (state.isEnabled = false),
  ]
  // Each round opens the pop-up afresh. `splice(0)` empties the list as it reads it, so a round
  // sees just its own pair of true and false.
  for (const leave of waysOut) {
    showLayer(LAYERS.STACK)
    await change({ isOpen: true, isEnabled: true })
    expect(isInSight()).toBe(true)
    leave()
    await flushPromises()
    expect([isInSight(), state.isOpen, told.splice(0)]).toEqual([false, false, [true, false]])
  }

  await change({ isOpen: true, isEnabled: true })
  // Nobody closes the pop-up here: the false has to come from the cleanup of the watcher that ends
  // with its component.
  game.unmount()
  expect(told).toEqual([true, false])
})

// The count goes 1, 2, 1, 0, and only the steps from 0 to 1 and from 1 to 0 send a message.
it('holds the back button until the last of two has gone', async () => {
  openGame(() => [sheet(), state.hasSecond && h(AlertTemp)])
  await change({ isOpen: true, hasSecond: true })
  await change({ hasSecond: false })
  expect(told).toEqual([true])
  await change({ isOpen: false })
  expect(told).toEqual([true, false])
})

it.each([
  { meanwhile: 'is enabled', layer: LAYERS.STACK, isShown: true },
  { meanwhile: 'was left', layer: LAYERS.MAIN, isShown: false },
])('a banner waits for its game, which $meanwhile', async ({ layer, isShown }) => {
  // The game starts disabled, so after 500 ms the banner is still out of sight and has not claimed
  // the back button, whichever layer is in front.
  vi.useFakeTimers()
  state.isEnabled = false
  const options = { visible: true, urlImage: 'https://a.test/a.svg', key: 'B', visibleRepeat: 1 }
  openGame(() => h(ModalBanner, { options, interactionName: 'Gioco Marbo' }))
  showLayer(layer)
  await vi.advanceTimersByTimeAsync(500)
  expect([isInSight('.modal-banner'), told]).toEqual([false, []])

  // Both cases now have the same layer and an enabled game. A banner whose game was left in the
  // meantime was closed by that, and must not come back.
  showLayer(LAYERS.STACK)
  state.isEnabled = true
  await vi.advanceTimersByTimeAsync(0)
  expect([isInSight('.modal-banner'), told]).toEqual([isShown, isShown ? [true] : []])
})

it('leaves a sheet of a routed screen alone', async () => {
  showLayer(LAYERS.MAIN)
  // No game is provided, so the sheet shows on the main layer and sends no message about the back
  // button.
  mount(sheet)
  await change({ isOpen: true })
  expect([isInSight('.bottom-sheet'), told]).toEqual([true, []])
})
