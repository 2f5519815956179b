/*
 * Decides what a tap on the go-on button does: leave for the options, ask first about unfinished
 * rows, or tell what the slip lacks. The yes to the question returns as a bus event and ends in
 * the same confirm function as the direct way, which checks the slip anew.
 */
import { computed, onScopeDispose } from 'vue'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { useBus } from '@/core/events/viewBus'
import { GAME_EVENTS } from '../engine/gameEvents'
import type { DorabellaRoot } from '../root/useDorabellaRoot'

const SLIDE_OUT_MS = 500
const GO_ON_ANYWAY = GAME_EVENTS.viewEmit_5emarbo_confirm_popup_partial_combinations

/** "Prosegui". `onLeft` runs once the step has slid out of sight. */
export function useGoingOn(game: DorabellaRoot, isClosed: () => boolean, onLeft: () => void) {
  const { numbers, options } = game.model
  const slip = numbers.slotCombinations
  const canGoOn = computed(() => options.slotsNumbers.length > 0 && !isClosed())
  let timer: ReturnType<typeof setTimeout> | undefined

  function confirmCheck(): void {
    if (!canGoOn.value) return checkNumber()
    if (slip.partialSltots.length === 0) return confirm()
    askAboutPartialSlots(slip.partialSltots)
  }

  function checkNumber(): void {
    // Stays silent while a combination is repeated, and also when numbers are there but the game
    // is closed.
    const lacksNumbers = options.slotsNumbers.length === 0 && !slip.errorEgualSlots
    if (lacksNumbers) game.openInfo(`INFO_NUMERI_SELEZIONATI_${numbers.typeCard}`)
  }

  function confirm(): void {
    if (!canGoOn.value) return // a new entry has emptied the slip under the question
    game.gotoView('options')
    // A second confirmation within the 500 ms restarts the wait, so onLeft runs once.
    clearTimeout(timer)
    timer = setTimeout(onLeft, SLIDE_OUT_MS)
  }

  useBus(GO_ON_ANYWAY, confirm)
  onScopeDispose(() => clearTimeout(timer))

  return { canGoOn, confirmCheck }
}

function askAboutPartialSlots(positions: readonly number[]): void {
  // The positions already count from 1: 2 and 5 become "2°, 5°".
  const named = positions.map((position) => `${position}°`).join(', ')
  const count = positions.length === 1 ? 'SINGOLA' : 'MULTIPLA'
  showMessage(ZEVO_MESSAGES.CINQUEEMARBO[`ERRORE_MAX_CINQUINE_PARZIALI_${count}`], {
    buttons: [
      { properties: 'ANNULLA', action: 'CLOSE-ALERT' },
      { properties: 'CONTINUA', action: GO_ON_ANYWAY },
    ],
    values: [named, named],
  })
}
