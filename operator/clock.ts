import { DateTime } from 'luxon'

/** The operator's one clock. It can be set to any moment and runs on from there. */
export class Clock {
  private aheadMs = 0

  now(): number {
    return Date.now() + this.aheadMs
  }

  /** Takes milliseconds or ISO text; text without an offset is Rome time ("2025-12-02T19:30"). */
  set(moment: number | string) {
    const momentMs =
      typeof moment === 'number' ? moment : DateTime.fromISO(moment, { zone: ZONE }).toMillis()
    // Draws are looked for day by day, which must not lead out of the calendar.
    const isMoment = momentMs >= 0 && inRome(momentMs).year < 10_000
    if (!isMoment) throw new TypeError(`clock: "${moment}" is no moment`)
    this.aheadMs = momentMs - Date.now()
  }

  reset() {
    this.aheadMs = 0
  }
}

const ZONE = 'Europe/Rome'

/** The moment on an Italian wall clock. */
export function inRome(momentMs: number): DateTime {
  return DateTime.fromMillis(momentMs, { zone: ZONE, locale: 'it' })
}

/** Midnight in Rome at the start of that day; undefined when there is no such day. */
export function romeDay(year: number, month: number, day = 1): DateTime | undefined {
  if (![year, month, day].every(Number.isInteger)) return undefined
  const midnight = DateTime.fromObject({ year, month, day }, { zone: ZONE, locale: 'it' })
  return midnight.isValid ? midnight : undefined
}
