/*
 * Splits watched seconds into the duration fields of a tracking event, and offers the same fields
 * empty for events that carry no duration.
 */
import { formatterTimer } from '@/core/utils/countdowns'

/**
 * Must stay ascending: the first bound above the minutes wins, so 5 gives '5-10min', and 40 or
 * more finds none.
 */
const DURATION_SLOTS = [
  { belowMinutes: 5, slot: '<5min' },
  { belowMinutes: 10, slot: '5-10min' },
  { belowMinutes: 20, slot: '10-20min' },
  { belowMinutes: 30, slot: '20-30min' },
  { belowMinutes: 40, slot: '30-40min' },
]

export const NO_DURATIONS = {
  duration_slot: '',
  duration_tot: '',
  duration_hours: '',
  duration_minutes: '',
  duration_seconds: '',
}

/** The analytics report counts the hours apart: the slot tells only the minutes beside them. */
export function viewingDurations(viewedSeconds: number) {
  const hours = Math.floor(viewedSeconds / 3600)
  // 4020 seconds make 67 minutes, of which 7 stay beside 1 hour.
  const minutes = Math.floor(viewedSeconds / 60) % 60
  const seconds = Math.floor(viewedSeconds) % 60
  return {
    duration_slot:
      DURATION_SLOTS.find(({ belowMinutes }) => minutes < belowMinutes)?.slot ?? '>40min',
    duration_tot: [hours, minutes, seconds].map(formatterTimer).join(':'),
    duration_hours: hours,
    duration_minutes: minutes,
    duration_seconds: seconds,
  }
}
