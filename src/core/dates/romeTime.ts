const HOUR_MS = 60 * 60 * 1000
const DAY_MS = 24 * HOUR_MS
const [MARCH, OCTOBER] = [2, 9]

/**
 * How far Rome's clocks are ahead of UTC at a moment. The rule is written out, because the first
 * use of the browser's own time zones would hold up the start of the app. A test compares it with
 * theirs for the years to come: should Europe give up the change of the clocks, it fails.
 */
export function romeOffsetMs(ms: number): number {
  const year = new Date(ms).getUTCFullYear()
  const isSummer = changeOfClocks(year, MARCH) <= ms && ms < changeOfClocks(year, OCTOBER)
  return isSummer ? 2 * HOUR_MS : HOUR_MS
}

/** At 1:00 UTC on the month's last Sunday. */
function changeOfClocks(year: number, monthOf31Days: number): number {
  const lastDay = new Date(Date.UTC(year, monthOf31Days, 31, 1))
  return lastDay.getTime() - lastDay.getUTCDay() * DAY_MS
}

/**
 * The moment at which Rome's clocks show a time, given as milliseconds since 1970 on those clocks.
 * They show an hour of autumn twice: then it is the first. They skip an hour of spring: a time in it
 * counts as an hour later.
 */
export function romeTimeToMs(shownMs: number): number {
  const summerMs = shownMs - 2 * HOUR_MS
  return romeOffsetMs(summerMs) === 2 * HOUR_MS ? summerMs : shownMs - HOUR_MS
}
