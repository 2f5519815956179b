import type { DateTime } from './dateTime'

const DAYS = new Map([
  [-1, 'ieri'],
  [0, 'oggi'],
  [1, 'domani'],
])

/** Names a moment as people do: "oggi alle 20:00", "domani alle 13:00", "giovedì alle 20:00". */
export function calendarText(moment: DateTime, now: DateTime): string {
  const days = moment.daysSince(now)
  const day = DAYS.get(days) ?? (days > 1 && days < 7 ? moment.toFormat('cccc') : undefined)
  return day ? `${day} alle ${moment.toFormat('HH:mm')}` : moment.toFormat('dd/MM/yyyy')
}
