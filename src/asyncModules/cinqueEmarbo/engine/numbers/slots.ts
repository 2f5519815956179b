import { ascending } from '@/core/utils/ascending'
import type { NumberSlot, SlotCell } from './numbersRecord'

/** So many cells, the first of which hold the numbers. */
export function cellsWith(numbers: readonly number[], count: number): SlotCell[] {
  return Array.from({ length: count }, (_, index) => ({
    number: numbers[index] ?? null,
    error: false,
  }))
}

export function emptySlot(cellCount: number, extra = false): NumberSlot {
  return { numbers: cellsWith([], cellCount), error: false, extra }
}

/** In cell order, as a new list. */
export function numbersOf(slot: Pick<NumberSlot, 'numbers'> | null | undefined): number[] {
  return slot?.numbers.flatMap(({ number }) => number ?? []) ?? []
}

export function isFull(slot: NumberSlot): boolean {
  return slot.numbers.every(({ number }) => number !== null)
}

/** The same text for the same numbers in any order. */
export function combinationOf(numbers: readonly number[]): string {
  return ascending(numbers).join()
}

/** The slots of five numbers whose combination stands in another slot too. */
export function repeatedSlots(slots: readonly NumberSlot[]): NumberSlot[] {
  const complete = slots.filter((slot) => numbersOf(slot).length === 5)
  const combinations = complete.map((slot) => combinationOf(numbersOf(slot)))
  const isRepeated = (one: string) => combinations.indexOf(one) !== combinations.lastIndexOf(one)
  return complete.filter((_, index) => isRepeated(combinations[index]!))
}
