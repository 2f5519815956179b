/*
 * Runs the schedule rules through `Scheduler.scheduleFilter` with settings as loose as the
 * operator's documents may hold. `isShown` fixes the day to one Monday and varies the time of day
 * or the context, while `shownAt` takes full dates and returns those at which the item shows. Both
 * switch the schedule on by default, because a disabled one shows the item without looking at any
 * rule.
 */
import { describe, expect, it } from 'vitest'
import { toDateTime } from '../dates/dateTime'
import { Scheduler, type SchedulerContent, type SchedulerSettings } from './Scheduler'

function isShown(settings: SchedulerSettings, context: SchedulerContent = {}, time = '12:00') {
  const timestamp = toDateTime(`2025-03-03T${time}`) // a Monday
  // The spreads come last, so a test can override `enabled` or the timestamp.
  return Scheduler.scheduleFilter({ enabled: true, ...settings }, { timestamp, ...context })
}

function shownAt(settings: SchedulerSettings, times: readonly string[]) {
  return times.filter((time) =>
    Scheduler.scheduleFilter({ enabled: true, ...settings }, { timestamp: toDateTime(time) }),
  )
}

it('shows what is not scheduled', () => {
  const pastWindow = { dataInizio: '01/01/2020', dataFine: '02/01/2020' }
  expect(Scheduler.scheduleFilter(undefined, {})).toBe(true)
  expect(isShown({ enabled: false, ...pastWindow })).toBe(true)
  expect(isShown(pastWindow)).toBe(false)
})

it('lets the Varur Ezaz rule decide alone', () => {
  const isOn = { timeToShow10eMarbo: true }
  const isComing = { comingSoon10eMarbo: true }
  // Gives the answers for on, coming and neither, in that order. `logged: true` would hide the
  // item in all three, as the context has no login, if the other rules still counted.
  const shownIn = (dieciEMarboHH: SchedulerSettings['dieciEMarboHH']) =>
    [isOn, isComing, {}].map((context) => isShown({ dieciEMarboHH, logged: true }, context))

  // `timeToShow` is looked at first, so `comingSoon` beside it has no effect.
  expect(shownIn({ timeToShow: true, comingSoon: true })).toEqual([true, false, false])
  expect(shownIn({ comingSoon: true, default: true })).toEqual([false, true, false])
  expect(shownIn({ default: true })).toEqual([false, false, true])
  expect(shownIn({})).toEqual([false, false, false])
})

describe('the window', () => {
  const fiveDays = {
    dataInizio: '01/03/2025',
    dataFine: '05/03/2025',
    oraInizio: '10:00',
    oraFine: '18:00',
  }

  it('excludes its bounds', () => {
    const times = ['09:59:59', '10:00:00', '10:00:01', '17:59:59', '18:00:00']
    const shown = times.filter((time) =>
      isShown({ oraInizio: '10:00', oraFine: '18:00' }, {}, time),
    )
    expect(shown).toEqual(['10:00:01', '17:59:59'])
    // Without `oraFine` the day ends at 23:59, itself excluded, so the last minute of the day is
    // hidden.
    expect(isShown({}, {}, '23:58:59')).toBe(true)
    expect(isShown({}, {}, '23:59:00')).toBe(false)
  })

  it('opens each day anew, and as a range stays open over the night', () => {
    const times = [
      '2025-02-28T12:00',
      '2025-03-03T08:00',
      '2025-03-03T12:00',
      '2025-03-03T20:00',
      '2025-03-05T17:00',
      '2025-03-05T19:00',
    ]
    // At 20:00 on the 3rd the daily hours are over but the last day is not, so only a range still
    // shows. At 08:00 both are hidden, since each day waits for 10:00.
    expect(shownAt(fiveDays, times)).toEqual(['2025-03-03T12:00', '2025-03-05T17:00'])
    expect(shownAt({ ...fiveDays, mode: 'range' }, times)).toEqual([
      '2025-03-03T12:00',
      '2025-03-03T20:00',
      '2025-03-05T17:00',
    ])
  })

  it('ends at midnight when it runs into the next day', () => {
    const times = ['2025-03-03T01:00', '2025-03-03T21:59', '2025-03-03T23:59:59']
    // At 01:00 the start is already 22:00 of the new day, so the hours after midnight are not
    // covered.
    expect(shownAt({ oraInizio: '22:00', oraFine: '02:00' }, times)).toEqual([
      '2025-03-03T23:59:59',
    ])
  })

  it('keeps to the wall clock on both changes of summer time', () => {
    const morning = { oraInizio: '06:00', oraFine: '07:00' }
    // On these days the Italian clocks change during the night. Six hours counted from midnight
    // would end at 07:00 in March and at 05:00 in October.
    const times = ['2025-03-30', '2025-10-26'].flatMap((day) =>
      ['05:30', '06:30', '07:30'].map((time) => `${day}T${time}`),
    )
    expect(shownAt(morning, times)).toEqual(['2025-03-30T06:30', '2025-10-26T06:30'])
  })

  it.each([
    { dataInizio: '1/3/2025' },
    { dataFine: '2025-12-31' },
    { oraInizio: '10' },
    { oraFine: 'sera' },
    { dataFine: 20251231 },
    { oraFine: 'sera', dataFine: '05/03/2025', mode: 'range' },
  ])('stays shut when a text does not read: %o', (settings) => {
    // An unreadable bound becomes an invalid moment, and comparisons with it are false.
    expect(isShown(settings)).toBe(false)
  })
})

it.each([
  [[1, 2], true],
  [[0, 2], false],
  [['1', '2'], false],
  [[1, 'a'], false],
  [[], true],
  ['lunedì', true],
])('judges a Monday by the weekdays %o', (giorniSettimanali, isAdmitted) => {
  // Monday is 1. The list [1, 'a'] contains it but is refused as a whole, while a value that is no
  // list sets no rule.
  expect(isShown({ giorniSettimanali })).toBe(isAdmitted)
})

it('asks for the login state that is set', () => {
  // Returns the login states that pass: both for a blank wish, none for one that is not a flag.
  const admitted = (wanted: unknown) =>
    [true, false].filter((isLogged) => isShown({ logged: wanted }, { isLogged }))
  expect([true, 'true'].map(admitted)).toEqual([[true], [true]])
  expect([false, 'false'].map(admitted)).toEqual([[false], [false]])
  expect([undefined, null, '', []].map(admitted)).toEqual(Array(4).fill([true, false]))
  expect(['yes', 1, [true]].map(admitted)).toEqual(Array(3).fill([]))

  expect(isShown({ firstLogged: false })).toBe(true)
  expect(isShown({ firstLogged: true }, { isFirstLogged: 'true' })).toBe(true)
  // An absent state counts as false, but an unreadable one matches neither flag.
  expect(isShown({ firstLogged: false }, { isFirstLogged: 'maybe' })).toBe(false)
})
