import { toDateTime } from '@/core/dates/dateTime'
import { isRecord } from '@/core/isRecord'

// Each reader throws on what is missing or of another kind: such a ticket is unreadable.

export function recordOf(value: unknown): Record<string, unknown> {
  if (!isRecord(value)) throw new TypeError('ticket: a record is missing')
  return value
}

export function listOf(value: unknown): unknown[] {
  if (!Array.isArray(value)) throw new TypeError('ticket: a list is missing')
  return value
}

export function numberOf(value: unknown): number {
  if (!isId(value) || !Number.isFinite(Number(value))) {
    throw new TypeError('ticket: a number is missing')
  }
  return Number(value)
}

/** The services write ids, and days, now as numbers and now as texts. */
export function isId(value: unknown): value is string | number {
  return typeof value === 'number' || (typeof value === 'string' && value !== '')
}

export function idOf(value: unknown): string {
  if (!isId(value)) throw new TypeError('ticket: an id is missing')
  return String(value)
}

/** Hundreds of tickets share a few days, and asking the calendar about Rome is slow. */
const dayStarts = new Map<string, number>()

/** Midnight in Rome of a day written YYYYMMDD. */
export function dayStartMs(day: unknown): number {
  const digits = idOf(day)
  const startMs =
    dayStarts.get(digits) ?? (/^\d{8}$/.test(digits) ? toDateTime(digits).toMillis() : NaN)
  if (Number.isNaN(startMs)) throw new TypeError('ticket: a day is none')
  dayStarts.set(digits, startMs)
  return startMs
}
