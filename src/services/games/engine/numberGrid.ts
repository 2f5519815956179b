import { pickRandomly } from './pickRandomly'

// The grid of ninety numbers on which Marbo and 10eMarbo are played.

export interface GridNumber {
  readonly number: number
  selected: boolean
  /** False for a number that takes no tap, such as an unselected one of a full slip. */
  enabled: boolean
}

export const HIGHEST_NUMBER = 90
export const MOST_NUMBERS = 10

const USUAL_COUNTS = [3, 4, 5, 6, 10]

export function newGrid(): GridNumber[] {
  return _possibleNumbers_().map((number) => ({ number, selected: false, enabled: true }))
}

/** So many distinct numbers of the grid; without a count, as many as players usually choose. */
export function _gtRandomNumbers_(count = pickRandomly(USUAL_COUNTS, 1)[0]!): number[] {
  return pickRandomly(_possibleNumbers_(), count)
}

export function randomNumber(): number {
  return _gtRandomNumbers_(1)[0]!
}

export function _possibleNumbers_(): number[] {
  return Array.from({ length: HIGHEST_NUMBER }, (_, index) => index + 1)
}
