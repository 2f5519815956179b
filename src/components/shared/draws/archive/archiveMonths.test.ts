/*
 * Checks the months of the search calendar: their names, the blanks before the 1st, and how far
 * back they reach.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import { setDatesCalendar } from './archiveMonths'

/**
 * The newest month comes last, so this is the month of the day itself.
 */
const monthOf = (day: string) => setDatesCalendar(toDateTime(day)).at(-1)!

it.each([
  ['2024-02-10', 'Febbraio 2024', 3, 29], // begins on a Thursday
  ['2025-06-30', 'Giugno 2025', 6, 30], // on a Sunday
  ['2025-12-01', 'Dicembre 2025', 0, 31], // on a Monday
])('begins the weeks of %s on Monday', (day, name, blanks, lastDay) => {
  // The index of 1 equals the number of zeros before it: February 2024 has 3, for Monday to
  // Wednesday, and 32 entries in all.
  const { monthYear, days } = monthOf(day)
  expect([monthYear, days.indexOf(1), days.at(-1)]).toEqual([name, blanks, lastDay])
  expect(days).toHaveLength(blanks + lastDay)
})

it('goes back a year from the 31st without leaving out a short month, and not before the first draws', () => {
  // Counting back from the 31st itself could name a month twice or skip February, hence the twelve
  // different names.
  const names = setDatesCalendar(toDateTime('2026-03-31')).map(({ monthYear }) => monthYear)
  expect(new Set(names).size).toBe(12)
  expect([names[0], names[10]]).toEqual(['Aprile 2025', 'Febbraio 2026'])

  const fromFirst = setDatesCalendar(toDateTime('2018-03-15'), toDateTime('2018-02'))
  expect(fromFirst.map(({ monthYear }) => monthYear)).toEqual(['Febbraio 2018', 'Marzo 2018'])
})
