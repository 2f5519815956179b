/*
 * Turns a moment and the start and end of a draw into the Italian phrase for it. The cases are
 * tried in order: the countdown on the day of the start, the running draw, another day, and at
 * last the same day once the draw is over. The countdown picks its wording by the seconds that are
 * left.
 */
import type { DateTime } from '../dateTime'

const MINUTE = 60
const HOUR = 60 * MINUTE

export interface DorabellaAnnouncement {
  state: 'TODAY' | 'IN_PROGRESS' | 'TOMORROW'
  /** Empty: the text shown before stays. */
  text: string
  isInLastSeconds: boolean
  secondsToStart: number
}

/** How the app speaks of a Dorabella draw at this moment. */
export function dorabellaAnnouncement(
  now: DateTime,
  start: DateTime,
  end: DateTime,
): DorabellaAnnouncement {
  // The steps between the texts count from the second that has just ended.
  const secondsToStart = Math.trunc((start.toMillis() - now.toMillis()) / 1000 + 1)
  const later = { isInLastSeconds: false, secondsToStart }

  if (secondsToStart > 0 && now.toISODate() === start.toISODate()) {
    return { state: 'TODAY', ...countdown(secondsToStart, start), secondsToStart }
  }
  // Both ends are excluded. At the very start secondsToStart is still 1, so the countdown has
  // already answered; at the very end the draw counts as over.
  if (now > start && now < end) {
    return { state: 'IN_PROGRESS', text: 'Guarda l’estrazione di oggi!', ...later }
  }
  if (now.day !== start.day) {
    return { state: 'TOMORROW', text: `domani alle ore ${start.toFormat('HH:mm')}`, ...later }
  }
  return { state: 'TODAY', text: todayAt(start), ...later }
}

function countdown(secondsToStart: number, start: DateTime) {
  // Undoes the added second: 3662 leaves 3661, which reads as 1 hour and 1 minute.
  const left = secondsToStart - 1
  const minutes = Math.floor((left % HOUR) / MINUTE)
  const seconds = left % MINUTE
  const inMinutes = counted(minutes, 'minuto', 'minuti')
  const inSeconds = counted(seconds, 'secondo', 'secondi')

  if (secondsToStart >= 2 * HOUR) return { text: todayAt(start), isInLastSeconds: false }
  if (secondsToStart > HOUR) {
    return { text: `tra 1 ora${minutes ? ` e ${inMinutes}` : ''}`, isInLastSeconds: false }
  }
  if (secondsToStart > MINUTE) {
    return { text: `tra ${inMinutes} e ${inSeconds}`, isInLastSeconds: false }
  }
  // At 4 three seconds are left and the flag goes on; at 1 none is left and the text is empty.
  return { text: seconds ? `tra ${inSeconds}` : '', isInLastSeconds: seconds <= 3 }
}

function todayAt(start: DateTime): string {
  return `oggi alle ${start.toFormat('HH:mm')}`
}

function counted(count: number, one: string, many: string): string {
  return `${count} ${count === 1 ? one : many}`
}
