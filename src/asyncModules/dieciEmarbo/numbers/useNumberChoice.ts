/*
 * Turns taps, random picks, shakes, the last purchase and numbers from another game into engine
 * events. The slip itself lives in `game.model.numbers`: the code here reads it back after an
 * event and keeps no copy. Single numbers go through `select`, which also moves the tutorial on,
 * while random picks leave the choice to the engine. Two watchers refresh the last numbers and
 * take over imported ones.
 */
import { computed, shallowRef, watch } from 'vue'
import { whenTrue } from '@/core/whenTrue'
import { announceNumbers } from '@/services/games/engine/announceNumbers'
import { MOST_NUMBERS, type GridNumber } from '@/services/games/engine/numberGrid'
import { emitGame } from '../engine/gameEvents'
import type { DieciEMarboRoot } from '../root/useDieciEMarboRoot'
import { readLastNumbers, takeImportedNumbers } from './storedNumbers'
import type { TrackOnce } from './useNumbersTracking'

/** All the ways in which numbers get onto the slip, and off it. */
export function useNumberChoice(game: DieciEMarboRoot, trackOnce: TrackOnce) {
  const toolTips = game.TutorialToolTip
  const lastNumbersPlayed = shallowRef<number[] | null>(null)

  function select(entry: GridNumber): void {
    if (toolTips.nextIdElement === 'TT1') toolTips.next(true)
    emitGame('viewEmit_10emarbo_NumberSelect', entry)
  }

  // `entry.selected` is read after the event, so this relies on the engine having toggled the
  // entry by the time `select` returns.
  function tapNumber(entry: GridNumber): void {
    select(entry)
    if (entry.selected) trackOnce('numberSelected', 'numeri tabellone-selezione')
    else trackOnce('numberDeselected', 'numeri tabellone-deselezione')
  }

  /** Selecting is a toggle, so a number that is chosen already is passed over. */
  function addNumbers(numbers: readonly number[]): void {
    for (const number of numbers) {
      // Number n sits at index n - 1. For 0 or a number beyond the grid there is no entry, and it
      // is skipped.
      const entry = game.model.numbers.numbers[number - 1]
      if (entry && !entry.selected) select(entry)
    }
  }

  // A missing count becomes 1 to `MOST_NUMBERS`, both included: the floor of the product is at
  // most `MOST_NUMBERS` - 1.
  function quickPick(count = Math.floor(Math.random() * MOST_NUMBERS) + 1): void {
    // If the tip on random picks is due, it is passed as done. Otherwise it and the one before it
    // are removed, as a player who has picked at random needs neither.
    if (toolTips.nextIdElement === 'TT2') toolTips.next(true)
    else toolTips.remove('section1', ['TT1', 'TT2'])
    emitGame('viewEmit_10emarbo_RandomNumbers', count)
    announceNumbers(game.model.numbers.selectedNumbers)
  }

  function pickFromSheet(count?: number): void {
    quickPick(count)
    if (count) trackOnce('randomBottomSheet', `numeri casuali:genera ${count} numeri casuali`)
    else trackOnce('allRandom', 'numeri causali:genera tutto casualmente') // as the reports spell it
  }

  function pickByShake(): void {
    quickPick()
    trackOnce('shake', 'numeri casuali-funzione scuoti')
  }

  function takeLastNumbers(): void {
    // Clearing comes first, so the stored order is kept and no earlier number remains.
    emitGame('viewEmit_10emarbo_ResetNumbers')
    addNumbers(lastNumbersPlayed.value ?? [])
    announceNumbers(game.model.numbers.selectedNumbers)
    trackOnce('lastNumbers', 'ultimi numeri giocati')
  }

  function clearAll(): void {
    emitGame('viewEmit_10emarbo_ResetNumbers')
    trackOnce('resetAll', 'cancella tutto')
  }

  watch(
    [() => game.currentStateView, () => game.inputs.currentSection],
    () => {
      // Undefined means unreadable, and the earlier list then stays. Null is taken over and turns
      // `hasLastNumbers` off.
      const stored = readLastNumbers()
      if (stored !== undefined) lastNumbersPlayed.value = stored
    },
    { immediate: true },
  )
  whenTrue(
    () => game.importGame,
    () => {
      // The flag is lowered so that a later import can raise it and set this off again.
      game.importGame = false
      addNumbers(takeImportedNumbers())
    },
  )

  return {
    hasLastNumbers: computed(() => lastNumbersPlayed.value !== null),
    tapNumber,
    addNumbers,
    pickFromSheet,
    pickByShake,
    takeLastNumbers,
    clearAll,
  }
}
