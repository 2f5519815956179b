/*
 * Checks with fake timers when the next draw is started after a show has ended. A reactive object
 * stands for the state of the screen; one helper changes it, moves the clock and returns how often
 * the restart has been called so far.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive, type EffectScope } from 'vue'
import { delayAfterDetailMs, useRestart } from './useRestart'

const restart = vi.fn()
const show = reactive({ isDetailOpen: false, isHeld: false })
let owner: EffectScope
let goNext: () => void

beforeEach(() => {
  vi.useFakeTimers()
  restart.mockReset()
  Object.assign(show, { isDetailOpen: false, isHeld: false })
  // The watcher and the clean-up need an effect scope, as no component is mounted here.
  owner = effectScope()
  ;({ goNext } = owner.run(() =>
    useRestart({
      pauseMs: () => 10_000,
      secondsToDraw: () => 8,
      isDetailOpen: () => show.isDetailOpen,
      isHeld: () => show.isHeld,
      restart,
    }),
  )!)
  return () => owner.stop()
})

const after = async (ms: number, change: Partial<typeof show> = {}) => {
  Object.assign(show, change)
  // The watcher runs within this tick, so the timer is set or cleared before the clock moves.
  await nextTick()
  await vi.advanceTimersByTimeAsync(ms)
  return restart.mock.calls.length
}

it.each([
  [0, 100],
  [8, 8000],
  [10, 10_000],
  [40, 10_000],
  [null, 10_000],
])('with %s seconds to the next draw, the end of the detail leaves %s ms', (seconds, delayMs) => {
  expect(delayAfterDetailMs(seconds, 10_000)).toBe(delayMs)
})

it('goes on after the summary, but never under the detail', async () => {
  goNext()
  expect(await after(9999)).toBe(0)
  expect(await after(60_000, { isDetailOpen: true })).toBe(0)
  goNext() // the button is there before the show has quite ended
  expect(await after(60_000)).toBe(0)
  // The draw is 8 seconds off, less than the pause of 10,000 ms, so closing the detail leaves 8000
  // ms.
  expect(await after(7999, { isDetailOpen: false })).toBe(0)
  expect(await after(1)).toBe(1)
})

it('waits for the outcome, which opens the detail, or has failed and can be asked for again', async () => {
  goNext()
  expect(await after(30_000, { isHeld: true })).toBe(0)
  expect(await after(30_000, { isHeld: false, isDetailOpen: true })).toBe(0)
  // The detail closes while the show is held, so its closing starts no timer; the later release
  // gets the full 10,000 ms, not 8000.
  await after(0, { isDetailOpen: false, isHeld: true })
  expect(await after(30_000)).toBe(0)
  expect(await after(9999, { isHeld: false })).toBe(0)
  expect(await after(1)).toBe(1)
})

it('ends with the show', async () => {
  goNext()
  owner.stop()
  expect(vi.getTimerCount()).toBe(0)
  expect(await after(30_000)).toBe(0)
})
