import { optionalNumber, readList } from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'
import type { DrawDate } from '@/core/utils/dates'
import type { Page } from './gameRequests'

// For the readers of the games' answers. What is named `read…` throws; the others make do.

/** A list of records, with one at least. */
export function readRecords(record: Record<string, unknown>, field: string) {
  const entries: unknown = record[field]
  if (Array.isArray(entries) && entries.length > 0 && entries.every(isRecord)) return entries
  throw new TypeError(`${field} is no list of records`)
}

/** For a list that a screen can do without: what is no list is empty, what is no record left out. */
export function recordsIn(list: unknown): Record<string, unknown>[] {
  return Array.isArray(list) ? list.filter(isRecord) : []
}

/** All or none: with a number left out, it would be another play. */
export function readPlayedNumbers(record: Record<string, unknown>, field = 'numeri'): number[] {
  const numbers = readList(record, field).map(Number)
  if (numbers.length > 0 && numbers.every((number) => number > 0)) return numbers
  throw new TypeError(`${field} holds no numbers`)
}

export function isDrawDate(code: unknown): code is DrawDate {
  return (typeof code === 'number' || typeof code === 'string') && /^\d{8}$/.test(String(code))
}

/** The service writes ids now as numbers and now as texts. Empty for none. */
export function idText(id: unknown): string {
  return typeof id === 'string' || typeof id === 'number' ? String(id) : ''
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
