/*
 * Runs the load guard under fake timers inside an effect scope: a second start grants the full
 * time anew, and stopping the scope cancels a pending timeout.
 */
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { useLoadGuard } from './useLoadGuard'

it('gives up without a word for a frame inside a screen, but not once its owner has gone', () => {
  vi.useFakeTimers()
  const box = watchMessageBox()
  const giveUp = vi.fn()
  const owner = effectScope()
  const timeoutMs = () => 5000
  const guard = owner.run(() => useLoadGuard(giveUp, { timeoutMs, cover: 'none' }))!

  guard.start()
  vi.advanceTimersByTime(4000)
  guard.start() // the page is loading anew
  // Counted from the first start this is 8999 ms, so silence proves that the restart dropped the
  // old timer.
  vi.advanceTimersByTime(4999)
  expect(giveUp).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(giveUp).toHaveBeenCalledOnce()

  guard.start()
  owner.stop()
  vi.runAllTimers()
  expect(giveUp).toHaveBeenCalledOnce()
  expect(box.history).toEqual([])
})
