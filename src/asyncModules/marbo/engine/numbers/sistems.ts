/*
 * Defines the number systems by two rules each: which numbers are heads, and which group a head
 * stands for. A tap on a head adds or removes its whole group, and the grid enables just the
 * heads. The plain slip counts as a system without heads or groups, so every key has a rule.
 */
import { numeroVertibile } from '@/core/utils/amounts'
import { _possibleNumbers_, HIGHEST_NUMBER } from '@/services/games/engine/numberGrid'

/** The number systems, as the chooser lists them. `maxNumber` is the size of one group. */
export const SISTEMS = [
  { value: 'nessuno', name: '- -', key: 'NESSUNO' },
  { value: 'GE', name: 'Gemelli', key: 'GEMELLI', maxNumber: 8 },
  { value: 'CA', name: 'Cadenze', key: 'CADENZA', maxNumber: 9 },
  { value: 'DE', name: 'Decine', key: 'DECINE', maxNumber: 10 },
  { value: 'FI', name: 'Figure', key: 'FIGURE', maxNumber: 10 },
  { value: 'RA', name: 'Radicali', key: 'RADICALI', maxNumber: 4 },
  { value: 'AC', name: 'Ambi complementari', key: 'COMPLEMENTARI', maxNumber: 2 },
  { value: 'AS', name: 'Ambi simmetrici', key: 'SIMMETRICI', maxNumber: 2 },
  { value: 'AD', name: 'Ambi Divisore', key: 'DIVISORE_COMUNE', maxNumber: 2 },
  { value: 'VE', name: 'Vertibile', key: 'VERTIBILI', maxNumber: 2 },
] as const

export type Sistem = (typeof SISTEMS)[number]
/**
 * Taken from the rows above, so a new row does not compile until `RULES` has an entry for it.
 */
export type SistemKey = Sistem['key']

const TWINS: readonly number[] = [11, 22, 33, 44, 55, 66, 77, 88]

/**
 * `groupOf` does not check its argument, so callers test for a head first. For Radicali, 8 gives
 * [8, 80, 88, 89], but 9 would give 99, which is off the grid.
 */
interface SistemRule {
  isHead: (number: number) => boolean
  groupOf: (head: number) => number[]
}

const upTo = (last: number) => (number: number) => number <= last

/** After 90 comes 1. */
const series = (first: number, step: number, length: number) =>
  Array.from({ length }, (_, index) => ((first + index * step - 1) % HIGHEST_NUMBER) + 1)

/**
 * Both bounds are exclusive: 10 and 90 do not count.
 */
const hasTwoDigits = (number: number) => number > 10 && number < HIGHEST_NUMBER

/**
 * 12 qualifies through 21. 19 does not, since 91 is off the grid, nor does 33, which is its own
 * reversal.
 */
function isVertibile(number: number): boolean {
  const reversal = numeroVertibile(number)
  return hasTwoDigits(number) && hasTwoDigits(reversal) && reversal !== number
}

/** No two groups of one system share a number. */
const RULES: Record<SistemKey, SistemRule> = {
  NESSUNO: { isHead: () => false, groupOf: () => [] },
  GEMELLI: { isHead: () => false, groupOf: () => [...TWINS] },
  CADENZA: { isHead: upTo(10), groupOf: (n) => series(n, 10, 9) },
  DECINE: { isHead: (n) => n % 10 === 0, groupOf: (n) => series(n, 1, 10) },
  FIGURE: { isHead: upTo(9), groupOf: (n) => series(n, 9, 10) },
  RADICALI: { isHead: upTo(8), groupOf: (n) => [n, 10 * n, 11 * n, 10 * n + 9] },
  COMPLEMENTARI: { isHead: upTo(44), groupOf: (n) => [n, 90 - n] },
  SIMMETRICI: { isHead: upTo(45), groupOf: (n) => [n, 91 - n] },
  DIVISORE_COMUNE: { isHead: upTo(45), groupOf: (n) => [n, 45 + n] },
  VERTIBILI: { isHead: isVertibile, groupOf: (n) => [n, numeroVertibile(n)] },
}

/** The heads: the numbers by which a group is chosen. */
export function _getNumeriSelezionabili_(key: SistemKey): number[] {
  // Empty for NESSUNO and GEMELLI, whose rules accept no number.
  return _possibleNumbers_().filter(RULES[key].isHead)
}

/** Gemelli has no heads: any number gives its one group. */
export function _getNumeriValidi_(key: SistemKey, head: number): number[] {
  // For DECINE and 90, `series` gives (90 - 1) % 90 + 1 = 90, then (91 - 1) % 90 + 1 = 1, and so
  // on up to 9. The list is new at each call, so changing it leaves the rules intact.
  return RULES[key].groupOf(head)
}
