import { ZEVO_MESSAGES } from '@/core/messages'
import { readCard } from '@/services/cart/readCard'
import type { DorabellaCard } from '@/services/cart/savedCard'
import { isSystem } from '@/services/games/dorabella/giocata'
import { tell } from '@/services/games/engine/serviceMessages'
import type { ReplayMarks } from '@/services/games/root/useCardReplay'
import {
  HIGHEST_NUMBER,
  type NumbersRecord,
  type SlotCombinations,
} from '../engine/numbers/numbersRecord'
import { combinationOf } from '../engine/numbers/slots'

export type ReplayCard = Omit<DorabellaCard, 'idEdit'> & ReplayMarks

/** What goes into the slots, one after the other. A system is its own only entry. */
export function playsOf(card: ReplayCard): { numeri?: number[]; overtimeSelezionato?: boolean }[] {
  if (isSystem(card.tipoModalita)) return [card]
  return card.giocate ?? card.cinquine ?? []
}

/**
 * Throws for a card that the slots can't take as it is: tapped in, it would become another play. Tells
 * the player of one whose kind is withdrawn.
 */
export function readReplayCard(
  stored: Record<string, unknown>,
  numbers: Readonly<NumbersRecord>,
): ReplayCard | undefined {
  const card = readCard({ ...stored, tipo: 'CINQUEEMARBO' })
  if (card?.tipo !== 'CINQUEEMARBO') throw new TypeError('the card cannot be read')
  if (!fitsSlots(card, numbers.slotCombinations))
    throw new TypeError('the card does not fit the slip')
  const withdrawn = withdrawnKind(card, numbers)
  if (withdrawn) {
    tell(ZEVO_MESSAGES.CINQUEEMARBO.ERRORE_TIPOLOGIA_NON_DISPONIBILE, [withdrawn])
    return undefined
  }
  const { proposal, action, idEdit } = stored
  return { ...card, proposal, action, idEdit }
}

/** Its plays would stand in rows that are not shown. */
function withdrawnKind(
  card: ReplayCard,
  { sistemaIntegraleOpen, plurimeOpen }: Readonly<NumbersRecord>,
): string | undefined {
  if (card.tipoModalita === 'SISTEMA_INTEGRALE') {
    return sistemaIntegraleOpen ? undefined : 'il sistema integrale'
  }
  return playsOf(card).length > 1 && !plurimeOpen ? 'la giocata plurima' : undefined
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
