// @vitest-environment node
import { describe, expect, it } from 'vitest'
import { inRome, romeDay } from '../clock'
import { currentDorabellaDraw, dorabellaDraw, nextDorabellaDraw } from './dorabellaDraws'
import { frequentDraw, heldFrequentDraws, nextFrequentDraw } from './frequentDraws'
import { lastMarboDrawAt, marboDraw, nextMarboDrawAt } from './marboDraws'

const at = (text: string) => Date.parse(text)
const wall = (momentMs: number) => inRome(momentMs).toFormat('yyyy-MM-dd HH:mm')

// A number is the wall clock's minutes since midnight divided by five: 19:35 is 1175 / 5 = 235.
// Midnight itself closes the old day as 288, so a new day starts with 1 at 00:05.
describe('five-minute draws', () => {
  // A draw at the very moment is past, so 19:30:00 leads to 19:35. When the clocks go back, number
  // 36 falls at the end of the first pass through the hour, and the second pass holds none: from
  // its 02:58 it takes 420 seconds to 37 at 03:05.
  it.each([
    ['on the minute of a draw', '2025-12-02T19:30:00+01:00', 235, 300, '2025-12-02'],
    ['the last one of the day', '2025-12-02T23:57:00+01:00', 288, 180, '2025-12-02'],
    ['at midnight', '2025-12-03T00:00:00+01:00', 1, 300, '2025-12-03'],
    ['before the clocks go forward', '2026-03-29T01:56:00+01:00', 24, 240, '2026-03-29'],
    ['after the clocks went forward', '2026-03-29T03:01:00+02:00', 37, 240, '2026-03-29'],
    ['before the clocks go back', '2025-10-26T02:58:00+02:00', 36, 120, '2025-10-26'],
    ['in the hour that comes twice', '2025-10-26T02:58:00+01:00', 37, 420, '2025-10-26'],
  ])('%s', (_, moment, number, seconds, day) => {
    const next = nextFrequentDraw(at(moment))
    expect(next.number).toBe(number)
    expect((next.startsAt - at(moment)) / 1000).toBe(seconds)
    expect(inRome(next.dayMs).toISODate()).toBe(day)
  })

  // The spring day skips 25 to 36, which leaves 288 - 12 = 276; the longer autumn day still has
  // 288.
  it.each([
    ['2026-03-29', 276],
    ['2025-10-26', 288],
    ['2025-12-02', 288],
  ])('holds every number of %s once, in order', (date, count) => {
    const day = inRome(at(`${date}T12:00:00Z`)).startOf('day')
    const numbers: number[] = []
    let next = nextFrequentDraw(day.toMillis())
    while (next.dayMs === day.toMillis()) {
      numbers.push(next.number)
      // Just before a draw the highest number reached is one less, even across the spring gap:
      // before 37 it is 36, though 24 was the last draw.
      expect(heldFrequentDraws(day, next.startsAt - 1)).toBe(next.number - 1)
      next = nextFrequentDraw(next.startsAt)
    }
    expect(new Set(numbers).size).toBe(count)
    // Without the comparer `sort` would order the numbers as text, with 10 before 9.
    expect(numbers).toEqual([...numbers].sort((a, b) => a - b))
    expect(numbers.at(-1)).toBe(288)
  })

  it('draws the same for the same moment and something else five minutes later', () => {
    const day = romeDay(2025, 12, 2)!
    const draw = frequentDraw(day, 234)
    expect(frequentDraw(day, 234)).toEqual(draw)
    expect(frequentDraw(day, 235).numeri).not.toEqual(draw.numeri)
    expect(new Set([...draw.numeri, ...draw.numeriOvertime]).size).toBe(35)
  })
})

it('finds Marbo draws on their days at 20:00, in summer and winter time', () => {
  expect(wall(nextMarboDrawAt(at('2025-12-02T19:59:59+01:00')))).toBe('2025-12-02 20:00')
  expect(wall(nextMarboDrawAt(at('2025-12-02T20:00:00+01:00')))).toBe('2025-12-04 20:00')
  // The clocks change between this Saturday and Tuesday, so adding 72 hours would give 21:00.
  expect(wall(nextMarboDrawAt(at('2026-03-28T21:00:00+01:00')))).toBe('2026-03-31 20:00')
  expect(wall(lastMarboDrawAt(at('2025-10-27T01:00:00+01:00')))).toBe('2025-10-25 20:00')
  const draw = marboDraw(at('2025-12-02T20:00:00+01:00'))
  expect(draw.ruote).toHaveLength(11)
  expect(draw.ruote.map(({ nome }) => nome)).toContain(draw.dedadudozi.ruota)
  expect(marboDraw(draw.data)).toEqual(draw)
})

it('shows a Dorabella draw for ten minutes and then names the next one', () => {
  const noon = at('2025-10-25T13:00:00+02:00')
  // The lookup goes back ten minutes, so 13:09 searches from 12:59 and still finds 13:00.
  expect(wall(currentDorabellaDraw(noon + 9 * 60_000).startsAt)).toBe('2025-10-25 13:00')
  expect(wall(nextDorabellaDraw(noon).startsAt)).toBe('2025-10-25 20:30')
  const night = nextDorabellaDraw(at('2025-10-25T23:00:00+02:00'))
  expect([wall(night.startsAt), night.numberOfDay]).toEqual(['2025-10-26 13:00', 1])
  expect(dorabellaDraw(night)).toEqual(dorabellaDraw(night))
})
