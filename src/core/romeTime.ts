const HOUR_MS = 60 * 60 * 1000
const DAY_MS = 24 * HOUR_MS

const clock = new Intl.DateTimeFormat('en-US', {
  timeZone: 'Europe/Rome',
  hourCycle: 'h23',
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
})

/** By the hours since 1970: the clocks are changed on full hours only. */
const offsets = new Map<number, number>()

/** How far Rome's clocks are ahead of UTC at a moment. */
export function romeOffsetMs(ms: number): number {
  if (isNaN(ms)) return NaN
  const hour = Math.floor(ms / HOUR_MS)
  let offset = offsets.get(hour)
  if (offset === undefined) {
    const field = Object.fromEntries(
      clock.formatToParts(hour * HOUR_MS).map(({ type, value }) => [type, Number(value)]),
    )
    const shownHour = field.hour! % 24 // some web views call midnight's hour 24, but of the new day
    offset = Date.UTC(field.year!, field.month! - 1, field.day!, shownHour) - hour * HOUR_MS
    offsets.set(hour, offset)
  }
  return offset
}

/**
 * The moment at which Rome's clocks show a time, given as milliseconds since 1970 on those clocks.
 * They show an hour of autumn twice: then it is the first. They skip an hour of spring: a time
 * in it counts as an hour later.
 */
export function romeTimeToMs(shownMs: number): number {
  const before = romeOffsetMs(shownMs - DAY_MS)
  const after = romeOffsetMs(shownMs + DAY_MS)
  const isAfterChange = romeOffsetMs(shownMs - before) !== before
  return shownMs - (isAfterChange && romeOffsetMs(shownMs - after) === after ? after : before)
}
