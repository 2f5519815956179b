import { ZEVO_MESSAGES } from '@/core/messages'
import { announceNumbers } from '@/services/games/engine/announceNumbers'
import { tell } from '@/services/games/engine/serviceMessages'
import { emitGame } from '../engine/gameEvents'
import type { NumbersRecord } from '../engine/numbers/numbersRecord'
import { playsOf, type ReplayCard } from '../root/readReplayCard'

/** What the player does to the slots. While a combination is repeated, the focus stays on it. */
export function useSlots({ numbers: keys, slotCombinations: slip }: Readonly<NumbersRecord>) {
  function setFocus(index: number): void {
    if (!slip.errorEgualSlots) return emitGame('viewEmit_5emarbo_change_focus', index)
    if (index !== slip.indexFocus) tell(ZEVO_MESSAGES.CINQUEEMARBO.ERRORE_COMBINAZIONI_UGUALI)
  }

  /** Counts as a tap on its row too. */
  function deleteSlot(index: number): void {
    const isFocusedRepeat = index === slip.indexFocus && slip.slots[index]?.error
    if (!slip.errorEgualSlots || isFocusedRepeat) emitGame('viewEmit_5emarbo_Delete_slot', index)
    setFocus(index)
  }

  function randomSlot(numberRandom = slip.numbersForSlot): void {
    const index = slip.indexFocus // it goes on to the next slot
    emitGame('viewEmit_5emarbo_Random_slot', { index, numberRandom })
    const cells = slip.slots[index]?.numbers ?? []
    announceNumbers(cells.flatMap(({ number }) => number ?? []))
  }

  /** Taps the card in, so that the usual rules hold for it. */
  function fillFrom(card: ReplayCard): void {
    const plays = playsOf(card)
    const hasRodazByPlay = card.tipoModalita === 'PLURIMA' || plays.length > 1
    plays.forEach(({ numeri = [], overtimeSelezionato }, index) => {
      emitGame('viewEmit_5emarbo_change_focus', index)
      for (const number of numeri) emitGame('viewEmit_5emarbo_NumberSelect', keys[number - 1]!)
      if (!overtimeSelezionato) return
      if (hasRodazByPlay) emitGame('viewEmit_5emarbo_setSingleExtra', slip.slots[index]!)
      else emitGame('viewEmit_5emarbo_setAllExtra', true)
    })
  }

  return { setFocus, deleteSlot, randomSlot, fillFrom }
}
