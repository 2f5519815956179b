import type { DateTime } from '@/core/dates/dateTime'
import { nomiGiorniSettimanaEmesi, nomiMesi } from '@/core/utils/dates'

/** A month of the search calendar. */
export interface ArchiveMonth {
  /** Its first day. */
  date: DateTime
  monthYear: string
  /** One 0 for each weekday before the 1st, then the days. Weeks begin on Monday. */
  days: number[]
}

const MONTHS = 12

/** The month of the newest draw and the eleven before it, oldest first, but none before `earliest`. */
export function setDatesCalendar(newest: DateTime, earliest?: DateTime): ArchiveMonth[] {
  const first = newest.startOf('month')
  return Array.from({ length: MONTHS }, (_, index) => first.minus({ months: MONTHS - 1 - index }))
    .filter((date) => !earliest || date >= earliest)
    .map((date) => ({
      date,
      monthYear: `${nomiMesi(date.month - 1)} ${date.year}`,
      days: [
        ...Array.from({ length: date.weekday - 1 }, () => 0),
        ...Array.from({ length: date.daysInMonth }, (_, index) => index + 1),
      ],
    }))
}

/** "Giovedì" and "11 Giugno 2026". */
export function dayTexts({ year, month, day }: DateTime) {
  const { giorno, mese } = nomiGiorniSettimanaEmesi(new Date(year, month - 1, day))
  return { dayImp: giorno, dataImp: `${day} ${mese} ${year}` }
}
