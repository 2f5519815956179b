/*
 * Drives a Timeline with fake timers and cues that write their name when shown and their name with
 * "!" when sounded. The log thus tells order, timing and left-out sounds apart.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { Timeline } from './Timeline'

let seen: string[]

const cue = (atMs: number, name: string) => ({
  atMs,
  show: () => seen.push(name),
  sound: () => seen.push(`${name}!`),
})

beforeEach(() => {
  vi.useFakeTimers()
  seen = []
})

it('shows and sounds each cue in its order, at the pace of the moment', () => {
  const timeline = new Timeline([cue(2000, 'b'), cue(1000, 'a'), cue(1000, 'a2'), cue(4000, 'c')])
  timeline.play()
  vi.advanceTimersByTime(990)
  expect(seen).toEqual([])
  vi.advanceTimersByTime(50)
  expect(seen).toEqual(['a', 'a!', 'a2', 'a2!'])

  timeline.pause()
  vi.advanceTimersByTime(10_000)
  timeline.play()
  timeline.setPace(2)
  // The show stands at 1,040 ms, so at double pace b is due after 480 ms, and c another 1,000
  // later.
  vi.advanceTimersByTime(550)
  expect(seen.slice(4)).toEqual(['b', 'b!'])
  vi.advanceTimersByTime(1050)
  expect(seen.slice(6)).toEqual(['c', 'c!'])
  expect(timeline.isPlaying).toBe(false)
  expect(vi.getTimerCount()).toBe(0)
})

it('goes on where it stood after the whole page has slept', () => {
  const timeline = new Timeline([cue(100, 'a'), cue(2100, 'b')])
  timeline.play()
  vi.advanceTimersByTime(2000)
  const sleptMs = 60_000
  const now = performance.now.bind(performance)
  vi.spyOn(performance, 'now').mockImplementation(() => now() + sleptMs)
  // The last look was at 1,850 ms. The next finds over a minute gone, counts it as 33 ms and
  // stands at 1,883, so b is still 217 ms away.
  vi.advanceTimersByTime(100)
  expect(seen).toEqual(['a', 'a!'])
  vi.advanceTimersByTime(250)
  expect(seen.slice(2)).toEqual(['b', 'b!'])
})

it('leaves out the sounds that a jump passes over, and ends when a cue ends it', () => {
  const timeline = new Timeline([
    cue(1000, 'a'),
    cue(2000, 'b'),
    { atMs: 2000, show: () => timeline.stop() },
    cue(2000, 'never'),
  ])
  timeline.play()
  timeline.jumpTo(1500)
  expect(seen).toEqual(['a'])
  // The stopping cue shares its moment with the last one, which must not run any more.
  vi.advanceTimersByTime(1000)
  expect(seen).toEqual(['a', 'b', 'b!'])
  expect(vi.getTimerCount()).toBe(0)
})
