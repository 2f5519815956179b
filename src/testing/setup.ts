/*
 * Surrounds each test with checks: console errors and warnings are recorded, and outside the
 * operator's tests requests are refused and timers watched. Afterwards a test fails on console
 * faults or on timers still running. The wrappers of watchTimers fill runningTimers, and afterEach
 * counts and empties it. It cleans up before its two expectations, so that a failing test leaves
 * no timers or storage to the next.
 */
import { afterEach, beforeEach, expect, vi } from 'vitest'
import { recordConsole, takeConsoleFaults } from './expectConsole'

console.info = () => {} // the app's own log, which begins as soon as a file is imported

/** One second, as without this, is short on a busy machine. */
const LONGEST_WAIT_MS = 10_000
const { waitFor, waitUntil } = vi
vi.waitFor = (callback, options = LONGEST_WAIT_MS) => waitFor(callback, options)
vi.waitUntil = (callback, options = LONGEST_WAIT_MS) => waitUntil(callback, options)

const runningTimers = new Set<unknown>()
/**
 * Taken before a test can replace them: the wrappers call these, and afterEach puts them back.
 */
const real = { setTimeout, clearTimeout, setInterval, clearInterval }

function watchTimers() {
  const watched =
    (start: typeof setTimeout, isRepeated: boolean) =>
    (task: () => void, delayMs?: number, ...values: unknown[]) => {
      // A single timer is struck off before its task runs, so it doesn't count as left over even
      // when the task throws. An interval stays in the set until it is cleared.
      const timer: unknown = start(() => {
        if (!isRepeated) runningTimers.delete(timer)
        ;(task as (...values: unknown[]) => void)(...values)
      }, delayMs)
      // Timers of the test tools themselves come from their own files.
      if (!/node_modules/.test(new Error().stack?.split('\n')[2] ?? '')) runningTimers.add(timer)
      return timer
    }
  const stopped = (stop: typeof clearTimeout) => (timer: never) => {
    runningTimers.delete(timer)
    stop(timer)
  }
  Object.assign(globalThis, {
    setTimeout: watched(real.setTimeout, false),
    setInterval: watched(real.setInterval as unknown as typeof setTimeout, true),
    clearTimeout: stopped(real.clearTimeout),
    clearInterval: stopped(real.clearInterval),
  })
}

function refuseRequests() {
  const refuse = () => Promise.reject(new Error('a unit test makes no real request'))
  vi.stubGlobal('fetch', refuse)
  if (typeof XMLHttpRequest !== 'undefined') {
    XMLHttpRequest.prototype.send = () => {
      throw new Error('a unit test makes no real request')
    }
  }
}

beforeEach((context) => {
  // The operator's tests serve real requests on this machine.
  if (!context.task.file.name.startsWith('operator/')) {
    refuseRequests()
    watchTimers()
  }
  vi.spyOn(console, 'error').mockImplementation((...values) => recordConsole('error', values))
  vi.spyOn(console, 'warn').mockImplementation((...values) => recordConsole('warn', values))
})

afterEach(() => {
  const faults = takeConsoleFaults()
  // Counted before useRealTimers below, which would discard the fake timers; the count can be
  // asked for only while they are in use.
  const fakeTimers = vi.isFakeTimers() ? vi.getTimerCount() : 0
  const left = runningTimers.size + fakeTimers
  // The set holds intervals too, and clearTimeout ends those as well.
  for (const timer of runningTimers) real.clearTimeout(timer as never)
  runningTimers.clear()
  vi.useRealTimers()
  Object.assign(globalThis, real)
  globalThis.localStorage?.clear()
  globalThis.sessionStorage?.clear()

  expect(faults, 'unexpected console lines').toEqual([])
  expect(left, 'timers left running').toBe(0)
})
