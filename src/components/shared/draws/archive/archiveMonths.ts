import type { DateTime } from '@/core/dateTime'
import { nomiGiorniSettimanaEmesi, nomiMesi } from '@/core/utils/dates'

/** A month of the search calendar. */
export interface ArchiveMonth {
  start: DateTime
  monthYear: string
  /** One 0 for each weekday before the 1st, then the days. Weeks begin on Monday. */
  days: number[]
}

const MONTHS = 12

function archiveMonth(start: DateTime): ArchiveMonth {
  return {
    start,
    monthYear: `${nomiMesi(start.month - 1)} ${start.year}`,
    days: [
      ...Array.from({ length: start.weekday - 1 }, () => 0),
      ...Array.from({ length: start.daysInMonth ?? 0 }, (_, index) => index + 1),
    ],
  }
}

/** The month of the newest draw and the eleven before it, oldest first, but none before `earliest`. */
export function monthsUpTo(newest: DateTime, earliest?: DateTime): ArchiveMonth[] {
  const first = newest.startOf('month')
  return Array.from({ length: MONTHS }, (_, index) => first.minus({ months: MONTHS - 1 - index }))
    .filter((month) => !earliest || month >= earliest)
    .map(archiveMonth)
}

/** "Giovedì" and "11 Giugno 2026". */
export function dayTexts({ year, month, day }: DateTime) {
  const { giorno, mese } = nomiGiorniSettimanaEmesi(new Date(year, month - 1, day))
  return { weekday: giorno, date: `${day} ${mese} ${year}` }
}
