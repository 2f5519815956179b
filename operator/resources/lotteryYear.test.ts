// @vitest-environment node
import { expect, it } from 'vitest'
import { checkRangeAndToggle } from '../../src/core/scheduler/checkRangeAndToggle'
import { romeDay } from '../clock'
import { lotteryYear, RETAIL_PHASES } from './lotteryYear'

it('has no gap between the phases of ten years, the same for the app and for the operator', () => {
  let noon = romeDay(2025, 10, 1)!.set({ hour: 12 })
  const seen = new Set<string>()
  // The shortest phase, from the evening of 6 January to 16 January, holds just nine noons, so a
  // step of nine days still lands in it every year, while a longer one could miss it.
  for (; noon < romeDay(2035, 10, 1)!; noon = noon.plus({ days: 9 })) {
    const { phase } = lotteryYear(noon)
    seen.add(phase)
    expect(checkRangeAndToggle(noon.toMillis(), RETAIL_PHASES), noon.toISO()!).toBe(phase)
  }
  expect(seen.size).toBe(7)
})
