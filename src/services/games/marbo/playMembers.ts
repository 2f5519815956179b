/*
 * Filters lists of unknown type down to the entries of the right type; one bad entry is dropped
 * and the others stay.
 */
import { recordsIn } from '../answerMembers'
import type { ListedStake } from './giocata'

// What several answers of the service hold.

export function stakesIn(list: unknown): ListedStake[] {
  return recordsIn(list).flatMap(({ key, value }) =>
    typeof key === 'string' && typeof value === 'number' ? [{ key, value }] : [],
  )
}

export function textsIn(list: unknown): string[] {
  return Array.isArray(list) ? list.filter((entry) => typeof entry === 'string') : []
}
