/*
 * Checks which value `checkRangeAndToggle` picks when ranges overlap, at their bounds, and without
 * a moment or ranges.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '../dates/dateTime'
import { checkRangeAndToggle } from './checkRangeAndToggle'

it('gives the value of the first range around the moment', () => {
  const ranges = [
    { start: '2025-09-01T00:00:00', end: '2025-10-01T00:00:00', val: 'FASE1' },
    { start: '2025-09-15T00:00:00', end: Date.parse('2025-11-01T00:00:00Z'), val: 'FASE2' },
  ]
  const phaseAt = (time: string) => checkRangeAndToggle(toDateTime(time), ranges)
  // Both ranges hold this moment, so the list order decides. On October 1st the first has ended,
  // its bound being excluded.
  expect(phaseAt('2025-09-20T12:00')).toBe('FASE1')
  expect(phaseAt('2025-10-01T00:00')).toBe('FASE2')
  expect(phaseAt('2025-09-01T00:00')).toBeNull()
  expect(checkRangeAndToggle(null, ranges)).toBeNull()
  expect(checkRangeAndToggle(toDateTime('2025-09-20'), [])).toBeNull()
})
