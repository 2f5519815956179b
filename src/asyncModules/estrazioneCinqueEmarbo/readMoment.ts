import { toDateTime, type DateTime } from '@/core/dates/dateTime'

/** A moment as the draw service writes it: milliseconds, or an ISO text. */
export function readMoment(value: unknown): DateTime | undefined {
  if (typeof value !== 'number' && typeof value !== 'string') return undefined
  const moment = toDateTime(value)
  return moment.isValid ? moment : undefined
}
