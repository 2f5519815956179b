/*
 * Checks the wording against a fixed "now", so the real date plays no part.
 */
import { expect, it } from 'vitest'
import { calendarText } from './calendarText'
import { toDateTime } from './dateTime'

it.each([
  ['2025-12-02T20:00', 'oggi alle 20:00'],
  ['2025-12-03T00:05', 'domani alle 00:05'],
  ['2025-12-01T23:59', 'ieri alle 23:59'],
  ['2025-12-05T13:00', 'venerdì alle 13:00'],
  ['2025-12-20T13:00', '20/12/2025'],
])('names %s seen from 2 December as "%s"', (moment, text) => {
  expect(calendarText(toDateTime(moment), toDateTime('2025-12-02T19:30'))).toBe(text)
})

// Only 19.5 hours pass here, as the night loses one, yet one midnight lies between.
it('counts calendar days across the change of summer time', () => {
  const text = calendarText(toDateTime('2026-03-29T20:00'), toDateTime('2026-03-28T23:30'))
  expect(text).toBe('domani alle 20:00')
})
