import { watch } from 'vue'
import { useBus } from '@/core/events/viewBus'
import type { CardKind } from '@/services/games/dorabella/giocata'
import { emitGame, GAME_EVENTS } from '../engine/gameEvents'
import type { SlotCombinations } from '../engine/numbers/numbersRecord'
import { numbersOf } from '../engine/numbers/slots'

/** Gives the function that asks for another card kind. Numbers are lost only with the player's yes. */
export function useKindChange(slip: Readonly<SlotCombinations>) {
  let temp_card: CardKind | null = null

  function changeCard(kind: CardKind): void {
    temp_card = kind
    const hasNumbers = slip.slots.some((slot) => numbersOf(slot).length > 0)
    if (hasNumbers) emitGame('viewEmit_5emarbo_Change_Card', kind)
    else confirmChangeCard()
  }

  function confirmChangeCard(): void {
    if (temp_card) emitGame('viewEmit_5emarbo_Change_Card_Confirm', temp_card)
    temp_card = null
  }

  useBus(GAME_EVENTS.viewEmit_5emarbo_Change_Card, confirmChangeCard)
  // A link has begun another slip under the question: the answer is not for that one.
  watch(
    () => slip.slots,
    () => (temp_card = null),
  )

  return changeCard
}
