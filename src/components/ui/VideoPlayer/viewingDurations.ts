import { DateTime } from '@/core/dateTime'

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
  const time = DateTime.fromSeconds(viewedSeconds, { zone: 'utc' })
  return {
    duration_slot:
      DURATION_SLOTS.find(({ belowMinutes }) => time.minute < belowMinutes)?.slot ?? '>40min',
    duration_tot: time.toFormat('HH:mm:ss'),
    duration_hours: time.hour,
    duration_minutes: time.minute,
    duration_seconds: time.second,
  }
}
