/*
 * Checks the step where numbers are chosen, through the whole game root: when the player may go
 * on, how the numbers move to MarboPiu, and when a shake picks numbers. Presses and taps change
 * the engine's selection, and the tests read the result from the buttons, the engine and the
 * recorded bus events.
 */
import { expect, it, onTestFinished } from 'vitest'
import { appState, showLayer } from '@/appState'
import { BUS } from '@/core/events/viewBus'
import { settle } from '@/testing/gameNetwork'
import { button, hear, press } from '@/testing/gameScreens'
import { postLogOn, tap } from '../engine/testing'
import { openRoot } from '../root/testing'
import type { MarboRoot } from '../root/useMarboRoot'

const canGoOn = () => !button('Prosegui')?.element.disabled

it('lets a plain slip go on with one number or one group', async () => {
  const { game } = await openRoot()
  expect(canGoOn()).toBe(false)
  // Choosing this system is enough to go on, with no number pressed.
  await press('Sistemi', 'Gemelli')
  expect(canGoOn()).toBe(true)
  await press('Cancella')
  expect(canGoOn()).toBe(false)
  await press('17', 'Prosegui')
  expect(game.currentStateView).toBe('marbo-options')
})

it('lets a MarboPiu slip go on only when it is full, and offers no systems', async () => {
  await openRoot('marboPiu')
  await press('11', '12', '13')
  expect([canGoOn(), button('Sistemi')]).toEqual([false, undefined])
  // Three numbers do not fill the type that is set at first, whereas two fill the 2 € one. 11 and
  // 12 are pressed anew because the earlier choice does not outlast the change of type.
  await press('2 €', '11', '12')
  expect(canGoOn()).toBe(true)
})

it('takes the numbers along to MarboPiu, and explains it there', async () => {
  const { view, numbers } = await openRoot()
  // Recorded from here on, so the page view of the first step is not in the list below.
  const pages = hear('TRACKING')
  tap(40, 8, 19)
  await press('Vuoi vincere di più?')
  // The three numbers arrive sorted, and the heading asks for three, so the type of slip follows
  // the count that was brought along.
  expect([view.get('h1').text(), numbers.selectedNumbers]).toEqual([
    'Scegli i tuoi 3 numeri',
    [8, 19, 40],
  ])
  expect(document.querySelector('.game-info')?.textContent).toContain('Marbo Più 5€ - 5 numeri')
  expect(pages.flat()).toEqual([
    'GIOCO_MARBO:INFO_MARBO_PIU',
    'GIOCO_MARBO:BANNER_MARBO_PIU',
    'GIOCO_MARBO_PIU:S1_SCELTA_NUMERI',
  ])
})

it('leads to MarboPiu only while the operator sells a play of it', async () => {
  await openRoot('marbo', { postLogon: postLogOn({ promozioni: [] }) })
  expect(button('Vuoi vincere di più?')).toBeUndefined()
})

// A row gives the situation, the change that brings it about, and whether the shake is answered
// there.
it.each([
  ['on the numbers', () => {}, true],
  ['on the options', (game: MarboRoot) => game.gotoView('options'), false],
  ['under another screen', () => showLayer('main'), false],
  ['in the background', () => (appState.visibilityState = false), false],
])('a shake %s', async (_case, arrange, isAnswered) => {
  const { game, numbers } = await openRoot()
  // appState is shared between tests. The reset is registered before the change, so it also runs
  // when an expectation fails.
  onTestFinished(() => void (appState.visibilityState = true))
  const vibrations = hear('VIBRATE')
  arrange(game)
  await settle()
  BUS.emit('SHAKE-DEVICE')
  // No number was chosen before, so any selection comes from the shake. Selection and vibration
  // must come together or not at all.
  expect([numbers.numbersSelected > 0, vibrations.length > 0]).toEqual([isAnswered, isAnswered])
})
