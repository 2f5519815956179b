import { readCard } from '@/services/cart/readCard'
import type { DorabellaCard } from '@/services/cart/savedCard'
import { isSystem } from '@/services/games/dorabella/giocata'
import type { ReplayMarks } from '@/services/games/root/useCardReplay'
import { HIGHEST_NUMBER, type SlotCombinations } from '../engine/numbers/numbersRecord'
import { combinationOf } from '../engine/numbers/slots'

export type ReplayCard = Omit<DorabellaCard, 'idEdit'> & ReplayMarks

/** What goes into the slots, one after the other. A system is its own only entry. */
export function playsOf(card: ReplayCard): { numeri?: number[]; overtimeSelezionato?: boolean }[] {
  if (isSystem(card.tipoModalita)) return [card]
  return card.giocate ?? card.cinquine ?? []
}

/** Throws for a card that the slots can't take as it is: tapped in, it would become another play. */
export function readReplayCard(
  stored: Record<string, unknown>,
  slip: Readonly<SlotCombinations>,
): ReplayCard {
  const card = readCard({ ...stored, tipo: 'CINQUEEMARBO' })
  if (card?.tipo !== 'CINQUEEMARBO') throw new TypeError('the card cannot be read')
  if (!fitsSlots(card, slip)) throw new TypeError('the card does not fit the slip')
  const { proposal, action, idEdit } = stored
  return { ...card, proposal, action, idEdit }
}

function fitsSlots(card: ReplayCard, slip: Readonly<SlotCombinations>): boolean {
  const plays = playsOf(card).map(({ numeri = [] }) => numeri)
  const least = isSystem(card.tipoModalita) ? slip.minNumbersForSlotSistemi : slip.numbersForSlot
  const fillsSlot = (numbers: number[]) =>
    numbers.length >= least &&
    numbers.length <= slip.numbersForSlot &&
    areDistinct(numbers) &&
    numbers.every((number) => number >= 1 && number <= HIGHEST_NUMBER)

  const hasSlots = plays.length > 0 && plays.length <= slip.slots.length
  return hasSlots && plays.every(fillsSlot) && areDistinct(plays.map(combinationOf))
}

function areDistinct(values: readonly unknown[]): boolean {
  return new Set(values).size === values.length
}
