/*
 * Pins the slot borders and the carry from minutes into hours.
 */
import { expect, it } from 'vitest'
import { viewingDurations } from './viewingDurations'

// The last row has 67 minutes but lands in '5-10min', because only the 7 minutes beside the full
// hour choose the slot.
it.each([
  [299, '<5min', '00:04:59', [0, 4, 59]],
  [300, '5-10min', '00:05:00', [0, 5, 0]],
  [40 * 60, '>40min', '00:40:00', [0, 40, 0]],
  [67 * 60, '5-10min', '01:07:00', [1, 7, 0]],
])('%d seconds are reported as %s', (seconds, slot, total, [hours, minutes, rest]) => {
  expect(viewingDurations(seconds)).toEqual({
    duration_slot: slot,
    duration_tot: total,
    duration_hours: hours,
    duration_minutes: minutes,
    duration_seconds: rest,
  })
})
