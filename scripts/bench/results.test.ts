/*
 * Pins down which results fail a run: a broken measurement, or a size or count over its limit, but
 * not a slow time or a message.
 */
import { expect, it } from 'vitest'
import { exitCode, judge, resultsOf, type Figure, type Result } from './results'

/**
 * With the limit at 10, the table can show that 10 itself still passes and 10.01 does not.
 */
const figure = (value: number, unit: Figure['unit']): Figure => ({
  name: '',
  value,
  unit,
  limit: 10,
})

it.each<[Result, string, number]>([
  [figure(10, 'kB'), 'ok', 0],
  [figure(10.01, 'kB'), 'OVER', 1],
  [figure(11, 'count'), 'OVER', 1],
  [figure(11, 'ms'), 'slow', 0],
  [figure(11, '×'), 'slow', 0],
  [figure(11, '%'), 'slow', 0],
  [figure(NaN, 'ms'), 'BROKEN', 1],
  [{ name: '', endsInMessage: 'Attenzione' }, 'flagged', 0],
])('marks %o as %s, and the run ends with %i', (result, verdict, code) => {
  expect(judge(result)).toBe(verdict)
  // The result stands between two good figures, so it alone decides the code.
  expect(exitCode([figure(1, 'kB'), result, figure(1, 'ms')])).toBe(code)
})

it.each([
  ['measures', () => Promise.resolve(figure(1, 'kB')), 0],
  ['throws', () => Promise.reject(new Error('no such button')), 1],
  ['finds nothing to measure', () => Promise.resolve([]), 1],
])('judges a measurement that %s', async (_what, measure, code) => {
  expect(exitCode(await resultsOf('sample', measure))).toBe(code)
})
