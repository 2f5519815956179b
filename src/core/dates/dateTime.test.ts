/*
 * Compares the app's own `DateTime` with luxon over many moments and texts, so that a difference
 * in reading, moving or writing shows up as the moment where it occurs. Both work in Rome's time
 * and in Italian, which the settings below give to luxon.
 */
import { DateTime as Reference, Settings } from 'luxon'
import { expect, test } from 'vitest'
import { DateTime, toDateTime } from './dateTime'
import { romeOffsetMs } from './romeTime'

// The operator still reckons with a date library: whatever the app writes must agree with it.
Settings.defaultZone = 'Europe/Rome'
Settings.defaultLocale = 'it'

const HOUR_MS = 3_600_000
/**
 * The last one has quoted text, which must be kept as it is.
 */
const FORMATS = ['cccc d LLLL yyyy', 'ccc dd/MM/yyyy HH:mm:ss', "dd-MMM-yy '- ORE' HH:mm"]

/** A step that meets all hours, days and months of three years, and each change of the clocks. */
const MOMENTS = [
  ...Array.from({ length: 600 }, (_, index) => Date.UTC(2023, 0, 1) + index * 43.7 * HOUR_MS),
  ...['2024-03-31', '2024-10-27'].flatMap((day) =>
    Array.from({ length: 24 }, (_, index) => Date.parse(day) + (index / 4) * HOUR_MS),
  ),
].map(Math.round)

test('the clocks are changed on the days that the time zones know, also in the years to come', () => {
  // Samples each day at 01:00 UTC, the very moment at which European clocks change, so a change
  // made too late shows as well.
  const days = Array.from({ length: 12 * 365 }, (_, index) => Date.UTC(2024, 0, 1 + index, 1))
  const differences = days.filter(
    (ms) => romeOffsetMs(ms) !== Reference.fromMillis(ms).offset * 60_000,
  )
  expect(differences.map((ms) => new Date(ms).toISOString())).toEqual([])
})

// Moments that differ are collected, not asserted one by one, so a failure lists them all.
test('every moment reads, moves and is written as the reference library has it', () => {
  const differences = MOMENTS.filter((ms) => {
    const [own, reference] = [new DateTime(ms), Reference.fromMillis(ms)]
    const texts = (date: DateTime | Reference) => [
      ...FORMATS.map((format) => date.toFormat(format)),
      date.weekday,
      date.daysInMonth,
      ...[
        date.startOf('month'),
        date.startOf('day'),
        date.startOf('minute'),
        date.minus({ months: 1 }),
        date.plus({ weeks: 1, days: 1 }),
        date.minus({ hours: 5, minutes: 30 }),
        date.set({ hour: 13, minute: 0, second: 0, millisecond: 0 }),
      ].map((moved) => moved.toMillis()),
    ]
    return String(texts(own as DateTime)) !== String(texts(reference))
  })
  expect(differences.map((ms) => new Date(ms).toISOString())).toEqual([])
})

// Includes a time that the spring change skips, 02:30 on 30 March, and days that do not exist.
// Unreadable texts give NaN on both sides, which `toBe` takes as equal.
test.each([
  '2018-02',
  '2025-12-04',
  '20251204',
  '2025-12-04T10:01',
  '2025-03-30T02:30:00',
  '2025-12-04T10:01:02.0456789',
  '2025-06-04T10:01:02Z',
  '2025-06-04T10:01:02+0530',
  '2025-06-04T10:01:02-03:00',
  '2025-02-29',
  '2025-13-01',
  '2025-12-04T25:00',
  '2025-12-04 10:01',
  '1764838860000',
  'oggi',
  '',
])('reads the ISO text "%s" as the reference library does', (text) => {
  expect(toDateTime(text).toMillis()).toBe(Reference.fromISO(text).toMillis())
})

test.each([
  ['04/12/2025', 'dd/MM/yyyy'],
  ['04/12/2025 23:59', 'dd/MM/yyyy HH:mm'],
  ['20251204', 'yyyyMMdd'],
  ['4/12/2025', 'dd/MM/yyyy'],
  ['31/02/2025', 'dd/MM/yyyy'],
  ['undefined', 'yyyyMMdd'],
])('reads "%s" by the format %s as the reference library does', (text, format) => {
  expect(DateTime.fromFormat(text, format).toMillis()).toBe(
    Reference.fromFormat(text, format).toMillis(),
  )
})

// 02:30 in summer time is 00:30 UTC. An hour later it is 01:30 UTC, which the clocks, now in
// winter time, show as 02:30 again.
test('the hour that autumn shows twice is the first one, and a moved moment stays in its own', () => {
  const first = toDateTime('2025-10-26T02:30')
  expect(first.toMillis()).toBe(Date.UTC(2025, 9, 26, 0, 30))
  const second = first.plus({ hours: 1 })
  expect([second.toFormat('HH:mm'), second.daysSince(first)]).toEqual(['02:30', 0])
})

// An invalid moment holds NaN, so both comparisons are false, and moving it leaves it invalid.
test.each([
  ['a word', toDateTime('domani')],
  ['a number beyond every calendar', toDateTime(1e17)],
  ['a damaged time of day', DateTime.now().set({ hour: NaN })],
])('%s is invalid, on neither side of any other moment', (_, invalid) => {
  const now = DateTime.now()
  expect([invalid < now, invalid > now, invalid.plus({ days: 1 }).isValid]).toEqual([
    false,
    false,
    false,
  ])
})
