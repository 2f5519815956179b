/*
 * Pins the wording and the last-seconds flag at the moments where they change, for one draw of ten
 * minutes that starts at 20:30. All cases share one announcement function, which depends on
 * nothing but the moment it is given.
 */
import { expect, it } from 'vitest'
import { toDateTime } from '../dates/dateTime'
import { dorabellaAnnouncements } from './dorabellaAnnouncements'

const start = toDateTime('2025-12-02T20:30:00')
const announcement = dorabellaAnnouncements(start, start.plus({ minutes: 10 }))

/** S seconds before the start the second in which the text is written has already begun. */
function announcementAt(secondsToStart: number) {
  // 60 gives a moment 59 seconds before the start, 0 gives one second after it.
  return announcement(start.toMillis() - (secondsToStart - 1) * 1000)
}

// Neighbours such as 7200 and 7199 or 61 and 60 lie on two sides of a change. -599 is exactly the
// end, 600 seconds after the start, and no longer in progress.
it.each([
  [7200, 'TODAY', 'oggi alle 20:30'],
  [7199, 'TODAY', 'tra 1 ora e 59 minuti'],
  [3662, 'TODAY', 'tra 1 ora e 1 minuto'],
  [3601, 'TODAY', 'tra 1 ora'],
  [3600, 'TODAY', 'tra 59 minuti e 59 secondi'],
  [62, 'TODAY', 'tra 1 minuto e 1 secondo'],
  [61, 'TODAY', 'tra 1 minuto e 0 secondi'],
  [60, 'TODAY', 'tra 59 secondi'],
  [5, 'TODAY', 'tra 4 secondi'],
  [0, 'IN_PROGRESS', 'Guarda l’estrazione di oggi!'],
  [-598, 'IN_PROGRESS', 'Guarda l’estrazione di oggi!'],
  [-599, 'TODAY', 'oggi alle 20:30'],
  [24 * 3600, 'TOMORROW', 'domani alle ore 20:30'],
  [48 * 3600, 'TOMORROW', 'domani alle ore 20:30'],
])('says %i seconds before the start: %s, %s', (secondsToStart, state, text) => {
  expect(announcementAt(secondsToStart)).toMatchObject({ state, text, isInLastSeconds: false })
})

it('marks the last three seconds, and keeps the last text through the final one', () => {
  expect(announcementAt(4)).toMatchObject({ text: 'tra 3 secondi', isInLastSeconds: true })
  expect(announcementAt(2)).toMatchObject({ text: 'tra 1 secondo', isInLastSeconds: true })
  expect(announcementAt(1)).toMatchObject({ text: '', isInLastSeconds: true })
})
