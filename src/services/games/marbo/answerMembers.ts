import { optionalNumber, readList } from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'
import type { DrawDate } from '@/core/utils/dates'
import { recordsIn, type Page } from '../gameRequests'
import type { ListedStake } from './giocata'

// What several answers of the service hold.

export function isDrawDate(code: unknown): code is DrawDate {
  return (typeof code === 'number' || typeof code === 'string') && /^\d{8}$/.test(String(code))
}

/** All or none: with a number left out, it would be another play. */
export function readPlayedNumbers(play: Record<string, unknown>): number[] {
  const numbers = readList(play, 'numeri')
  if (numbers.every((number) => typeof number === 'number')) return numbers
  throw new TypeError('numeri holds what is no number')
}

export function stakesIn(list: unknown): ListedStake[] {
  return recordsIn(list).flatMap(({ key, value }) =>
    typeof key === 'string' && typeof value === 'number' ? [{ key, value }] : [],
  )
}

export function textsIn(list: unknown): string[] {
  return Array.isArray(list) ? list.filter((entry) => typeof entry === 'string') : []
}

/** An answer that does not say which page it is holds the one that was asked for. */
export function pageIn(page: unknown, asked: Page): Page {
  if (!isRecord(page)) return { ...asked }
  return {
    index: optionalNumber(page.index) ?? asked.index,
    group: optionalNumber(page.group) ?? asked.group,
    records: optionalNumber(page.records) ?? asked.records,
  }
}
