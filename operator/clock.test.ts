// @vitest-environment node
import { expect, it, vi } from 'vitest'
import { Clock } from './clock'

it('runs on from the moment it was set to, and refuses what is no moment', () => {
  vi.useFakeTimers()
  const clock = new Clock()
  clock.set('2025-12-02T19:30')
  vi.advanceTimersByTime(90_000)
  expect(clock.now()).toBe(Date.parse('2025-12-02T19:31:30+01:00'))

  // 'domani' and NaN fail the comparison with 0, as does -1; 8.64e15, the last moment a `Date` can
  // hold, lies far beyond the year 9999.
  for (const moment of ['domani', NaN, -1, 8.64e15]) {
    expect(() => clock.set(moment), String(moment)).toThrow(TypeError)
  }
  clock.reset()
  expect(clock.now()).toBe(Date.now())
})
