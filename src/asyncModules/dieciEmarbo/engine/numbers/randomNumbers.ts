import { pickRandomly } from '@/services/games/engine/pickRandomly'
import { HIGHEST_NUMBER } from './numbersRecord'

const USUAL_COUNTS = [3, 4, 5, 6, 10]

/** So many distinct numbers of the grid; without a count, as many as players usually choose. */
export function _gtRandomNumbers_(count = pickRandomly(USUAL_COUNTS, 1)[0]!): number[] {
  return pickRandomly(_possibleNumbers_(), count)
}

export function randomNumber(): number {
  return _gtRandomNumbers_(1)[0]!
}

function _possibleNumbers_(): number[] {
  return Array.from({ length: HIGHEST_NUMBER }, (_, index) => index + 1)
}
