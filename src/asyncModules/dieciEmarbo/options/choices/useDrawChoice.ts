/*
 * Turns the presses on draws and their counts into engine events, and derives from the slip
 * whether counts can be offered. A count takes a detour: askCount opens the keypad, whose answer
 * comes back over the bus and ends in setCount. The slip itself is changed through events, while
 * this code keeps just the flag that the counts have been opened.
 */
import { computed, readonly, ref } from 'vue'
import { BUS, useBus } from '@/core/events/viewBus'
import { whenTrue } from '@/core/whenTrue'
import { DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'
import { emitGame } from '../../engine/gameEvents'
import { DRAW_OPTIONS } from '../../engine/options/optionsRecord'
import { selectedDrawTypes } from '../../engine/options/slipTotals'
import type { CountKind } from '../../inputKeyboards/keypadRequests'
import type { TutorialToolTip } from '../../hints/TutorialToolTip'
import type { ChoiceContext } from './choiceContext'
import { COUNT_KINDS, countKindsOf, largestCount, selectorOf } from './countKinds'

/** The analysts' texts; the Marbo one has no prefix. */
const TRACKED_DRAWS = {
  FREQUENTE: 'estrazioni:5 minuti',
  MARBO: 'legata al marbo',
  IMMEDIATA: 'estrazioni:immediata',
} as const satisfies Record<DrawType, string>

/** The tip that points the player to subscriptions and multiples. */
const COUNTS_TIP = 'TT5'

/** The draw types, with their subscriptions and multiples. */
export function useDrawChoice(
  { options, track, noteChoice, scrollDown }: ChoiceContext,
  closeEmptyGongTab: () => void,
  toolTips: Pick<TutorialToolTip, 'nextIdElement' | 'currentSection' | 'next' | 'remove'>,
) {
  /** Once shown, the counts stay for every later slip. */
  const abbMultiShow = ref(false)

  const hasDraw = () => selectedDrawTypes(options).length > 0
  // The offer needs a selected draw and at least one kind whose largest count is above 1. With a
  // ceiling of 1 there is nothing to choose, and after showCounts the offer has served its
  // purpose.
  const offersCounts = computed(
    () =>
      !abbMultiShow.value &&
      hasDraw() &&
      DRAW_TYPES.flatMap(countKindsOf).some((kind) => largestCount(options, kind) > 1),
  )

  function switchDraw(type: DrawType): void {
    const { selectorOfType, selected } = DRAW_OPTIONS[type]
    emitGame('viewEmit_10emarbo_Set_game', selectorOfType)
    // Read after the event, which switches: a draw that is now selected is tracked, one that has
    // just been switched off is not.
    if (options[selected]) track(TRACKED_DRAWS[type])
    noteChoice()
    closeEmptyGongTab()
  }

  function showCounts(): void {
    abbMultiShow.value = true
    scrollDown()
    // If the tip for the counts is next in line, the tutorial moves on to it; otherwise it is
    // taken out of the current section, as the player has found the counts alone.
    if (toolTips.nextIdElement === COUNTS_TIP) toolTips.next(true)
    else toolTips.remove(toolTips.currentSection, [COUNTS_TIP])
    closeEmptyGongTab()
  }

  function askCount(kind: CountKind): void {
    BUS.emit('OPEN-INPUTS-10EMARBO', {
      type: 'list',
      typeCallBack: kind,
      text: COUNT_KINDS[kind].keypadWord,
      value: options[kind],
      maxValue: largestCount(options, kind),
    })
    closeEmptyGongTab()
  }

  function setCount(kind: CountKind, value: number): void {
    // A count below 1 sends no event, so the slip keeps the count it had.
    if (value < 1) return
    emitGame('viewEmit_10emarbo_Change_Multiple_Or_Subscription', { type: selectorOf(kind), value })
    noteChoice()
  }

  // Tracking sits here and not in setCount, so a caller that sets a count directly, as a replayed
  // card does, reports no typed count.
  useBus('OPEN-INPUTS-10EMARBO-RESPONSE', ({ typeCallBack: kind, value }) => {
    setCount(kind, value)
    track(`${COUNT_KINDS[kind].trackedWord}:${value} giocate`)
  })
  // The condition turns true with the first draw; adding a second one leaves it true and does not
  // scroll again.
  whenTrue(hasDraw, scrollDown)

  return {
    abbMultiShow: readonly(abbMultiShow),
    offersCounts,
    switchDraw,
    showCounts,
    askCount,
    setCount,
  }
}
