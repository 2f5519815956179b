/*
 * Plays the steps of a draw in order of time, without real timers, and checks when each part of
 * the screen state changes. Every test watches one part of the run through its `tell` function.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '@/core/dates/dateTime'
import { newRun, runSteps, type DrawRun } from './runSteps'

const FIVE = [32, 8, 44, 17, 51]
const RODAZ = [39, 21, 3, 48, 26]

/** The moments at which something changes, in seconds from the first number on. */
function play(numeriOvertime: readonly number[], tell: (run: DrawRun) => unknown) {
  const run = newRun()
  const told: [seconds: number, unknown][] = []
  const draw = { numeriEstratti: FIVE, numeriOvertime, data: toDateTime(0) }
  const steps = runSteps(draw).sort((one, other) => one.atMs - other.atMs)
  for (const { atMs, change } of steps) {
    // Only a change in the watched part is noted. The opening 3 is therefore absent from the
    // countdown: a new run already holds it.
    const before = JSON.stringify(tell(run))
    Object.assign(run, change)
    if (JSON.stringify(tell(run)) !== before) told.push([(atMs - 3500) / 1000, tell(run)])
  }
  return told
}

const secondsOf = (told: [number, unknown][]) => told.map(([seconds]) => seconds)

it('counts down, and lets the slot roll for five seconds before each number', () => {
  expect(play(RODAZ, ({ countDown }) => countDown)).toEqual([
    [-2.5, 2],
    [-1.5, 1],
    [-0.5, 0],
    [0, null],
  ])
  // Numbers start 7.1 seconds apart and the slot rolls for 5, so the fifth runs from 28.4 to 33.4.
  expect(secondsOf(play(RODAZ, ({ goSlot }) => goSlot))).toEqual([
    0, 5, 7.1, 12.1, 14.2, 19.2, 21.3, 26.3, 28.4, 33.4,
  ])
})

it('shows each number when it is drawn, then all in their order', () => {
  expect(play(RODAZ, ({ numbersDrawn, order }) => [order, ...numbersDrawn])).toEqual([
    [5, ['drawn', 32]],
    [12.1, ['drawn', 32, 8]],
    [19.2, ['drawn', 32, 8, 44]],
    [26.3, ['drawn', 32, 8, 44, 17]],
    [33.4, ['drawn', 32, 8, 44, 17, 51]],
    [35.5, ['sorting', 32, 8, 44, 17, 51]],
    [36.5, ['sorted', 8, 17, 32, 44, 51]],
  ])
  // The waits shrink by half a second: after 45.5 come 2 of rest and 2.5 of bouncing, which makes
  // 50, then 2 and 2, which makes 54.
  expect(play(RODAZ, ({ numbersDrawnExtra }) => numbersDrawnExtra)).toEqual([
    [45.5, [39]],
    [50, [39, 21]],
    [54, [39, 21, 3]],
    [57.5, [39, 21, 3, 48]],
    [60.5, [39, 21, 3, 48, 26]],
    [67, [3, 21, 26, 39, 48]],
  ])
})

it('tells the outcome last, and without Rodaz numbers leaves their sign out', () => {
  const end = ({ hasSign, showIsWin }: DrawRun) => [hasSign, showIsWin]
  expect(play(RODAZ, end)).toEqual([
    [36.5, [true, false]],
    [75, [true, true]],
  ])
  // The five are sorted at 36.5 and the outcome follows 8 seconds later; with Rodaz those 8 count
  // from 67.
  expect(play([], end)).toEqual([[44.5, [false, true]]])
})
