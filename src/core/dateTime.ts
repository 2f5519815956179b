import { DateTime, Settings } from 'luxon'
import { markRaw } from 'vue'

Settings.defaultZone = 'Europe/Rome'
Settings.defaultLocale = 'it'

export { DateTime }

/** Everything that stands for a moment in records and answers: milliseconds, a date, an ISO text. */
export type Moment = number | string | Date | DateTime

/** Reads a moment in Rome's time. The result is marked raw: the observer must not wrap it. */
export function toDateTime(moment: Moment): DateTime {
  if (DateTime.isDateTime(moment)) return markRaw(moment)
  if (moment instanceof Date) return markRaw(DateTime.fromJSDate(moment))
  if (typeof moment === 'number') return markRaw(DateTime.fromMillis(moment))
  return markRaw(DateTime.fromISO(moment))
}
