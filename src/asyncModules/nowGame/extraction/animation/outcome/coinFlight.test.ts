import { expect, it } from 'vitest'
import { coinFlight } from './coinFlight'

it('throws each coin up, and lets none vanish or appear in sight', () => {
  for (let coin = 0; coin < 200; coin += 1) {
    const { keyframes } = coinFlight()
    const heights = keyframes.map(({ transform }) => Number(/, (.+?)px/.exec(`${transform}`)?.[1]))
    expect(heights[0]).toBe(500)
    expect(Math.min(...heights)).toBeLessThan(412)
    expect([keyframes[0]!.opacity, keyframes.at(-1)!.opacity]).toEqual([0, 0])
    expect(Math.max(...keyframes.map(({ opacity }) => Number(opacity)))).toBeGreaterThan(0.9)
  }
})
