/*
 * Checks the reading of the winnings answer, its formatting and the mounted counter. The first two
 * tables call the reader with a fixed time, so their sums can be followed by hand; the third feeds
 * whole amounts to the formatter. The last group mounts the component with a stubbed fetch and a
 * faked clock, and looks at the label and at the timers left over.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import TotalWins from './TotalWins.vue'
import { amountParts, readTotalWins } from './totalWins'

const DATA = {
  starting_date: '2026-01-01',
  starting_value: '0',
  average_daily_winning: 3_600_000,
  starting_time: 8,
  ending_time: 20,
  timing: 2,
}
/**
 * The banner before the wanted component makes the reader search by name and not take the first
 * entry.
 */
const answerWith = (changes = {}) => ({
  components: [
    { component: 'Banner' },
    { component: 'TotalWinsComponent', data: { ...DATA, ...changes } },
  ],
})
const MIDNIGHT_MS = Date.parse('2026-01-01T00:00+01:00')
const NIGHT = { starting_time: 22, ending_time: 6 }

// With 3,600,000 a day over 12 hours, an hour brings 300,000: ten days and six hours make
// 37,800,000, and the 40 minutes do not count. A second brings 83.3, so two bring 166.6, rounded
// to 167. At night 8 hours are open, so an hour brings 450,000; 05:10 on the 12th is still the
// 11th's night, 10 days and 7 hours, hence 39,150,000.
it.each([
  ['a day', '2026-01-11T14:40', {}, 37_800_000, 167, 2000],
  ['before the opening', '2026-01-11T06:00', {}, 35_400_000, 167, 2000],
  ['summer time', '2026-04-01T08:30', { starting_value: 1000 }, 324_001_000, 167, 2000],
  ['late evening', '2026-01-11T23:10', NIGHT, 36_450_000, 250, 2000],
  ['the same night', '2026-01-12T05:10', NIGHT, 39_150_000, 250, 2000],
  ['closed at noon', '2026-01-11T12:00', NIGHT, 38_700_000, 250, undefined],
  ['no steps', '2026-01-11T14:40', { timing: 0 }, 37_800_000, 0, undefined],
  ['a date in ms', '2026-01-11T14:40', { starting_date: MIDNIGHT_MS }, 37_800_000, 167, 2000],
])('counts the winnings: %s', (_, now, changes, todayStartingValue, averagePerTiming, stepMs) => {
  const wins = readTotalWins(answerWith(changes), toDateTime(now))
  expect(wins).toEqual({ todayStartingValue, averagePerTiming, ...(stepMs && { stepMs }) })
})

// These end as no number, as a negative sum (a start 49 days ahead), as a division by zero open
// hours, or without any data.
it.each([
  answerWith({ starting_value: 'molto' }),
  answerWith({ starting_date: '2026-03-01' }),
  answerWith({ ending_time: 8 }),
  { components: [{ component: 'TotalWinsComponent' }] },
  { components: null },
])('has no amount to show for %j', (answer) => {
  expect(readTotalWins(answer, toDateTime('2026-01-11T14:40'))).toBeUndefined()
})

// The number of groups picks the word and a leading group of exactly 1 the singular; one group, or
// five, has no word.
it.each([
  [999, ['999'], undefined, undefined],
  [1_250, ['1', '250'], 'Mila', 'mila--1'],
  [1_250_000, ['1', '250', '000'], 'Milione', 'milioni--1'],
  [12_500_000, ['12', '500', '000'], 'Milioni', 'milioni--2'],
  [125_000_000, ['125', '000', '000'], 'Milioni', 'milioni--3'],
  [1_296_600_000, ['1', '296', '600', '000'], 'Miliardo', 'miliardi--1'],
  [1_000_000_000_000, ['1', '000', '000', '000', '000'], undefined, undefined],
])('writes %i', (euros, groups, word, mark) => {
  expect(amountParts(euros)).toMatchObject({ groups, word, mark })
})

describe('the counter', () => {
  const server = vi.fn()
  beforeEach(() => {
    // Only the date and intervals are faked, so the timer counts below count intervals alone.
    vi.useFakeTimers({
      now: new Date('2026-01-11T14:40'),
      toFake: ['Date', 'setInterval', 'clearInterval'],
    })
    // A response body can be read once, so a new one is made before each test.
    vi.stubGlobal('fetch', server.mockReset().mockResolvedValue(Response.json(answerWith())))
  })

  it('grows until it is taken away', async () => {
    const counter = mount(TotalWins)
    await flushPromises()
    expect(counter.get('[role=img]').attributes('aria-label')).toBe('37.800.000 €')
    await vi.advanceTimersByTimeAsync(4000)
    // Two steps of 2000 ms add 167 each.
    expect(counter.get('[role=img]').attributes('aria-label')).toBe('37.800.334 €')
    counter.unmount()
    expect(vi.getTimerCount()).toBe(0)
  })

  it('starts nothing for who has closed the card before the data came', async () => {
    mount(TotalWins).unmount()
    await flushPromises()
    // Shows that the request did go out, so the missing timer is not due to a load that never
    // began.
    expect(server).toHaveBeenCalled()
    expect(vi.getTimerCount()).toBe(0)
  })

  it('shows its label alone when the data do not come', async () => {
    server.mockRejectedValue(new Error('offline'))
    const counter = mount(TotalWins)
    await flushPromises()
    expect(counter.text()).toBe('Vinti dal 1° gennaio')
    counter.unmount()
  })
})
