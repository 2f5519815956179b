import type { DateTime } from '../dates/dateTime'

const MINUTE = 60
const HOUR = 60 * MINUTE

export interface DorabellaAnnouncement {
  state: 'TODAY' | 'IN_PROGRESS' | 'TOMORROW'
  /** Empty: the text shown before stays. */
  text: string
  isInLastSeconds: boolean
  secondsToStart: number
}

/**
 * How the app speaks of a Dorabella draw at each moment. It is asked every second, so the calendar
 * is looked up once, here.
 */
export function dorabellaAnnouncements(
  start: DateTime,
  end: DateTime,
): (nowMs: number) => DorabellaAnnouncement {
  const [startMs, endMs] = [start.toMillis(), end.toMillis()]
  const day = start.startOf('day')
  const [dayBeginsMs, dayEndsMs] = [day.toMillis(), day.plus({ days: 1 }).toMillis()]
  const time = start.toFormat('HH:mm')

  return (nowMs) => {
    // The steps between the texts count from the second that has just ended.
    const secondsToStart = Math.trunc((startMs - nowMs) / 1000 + 1)
    const isStartDay = nowMs >= dayBeginsMs && nowMs < dayEndsMs
    const later = { isInLastSeconds: false, secondsToStart }

    if (secondsToStart > 0 && isStartDay) {
      return { state: 'TODAY', ...countdown(secondsToStart, time), secondsToStart }
    }
    if (nowMs > startMs && nowMs < endMs) {
      return { state: 'IN_PROGRESS', text: 'Guarda l’estrazione di oggi!', ...later }
    }
    return isStartDay
      ? { state: 'TODAY', text: `oggi alle ${time}`, ...later }
      : { state: 'TOMORROW', text: `domani alle ore ${time}`, ...later }
  }
}

function countdown(secondsToStart: number, time: string) {
  const left = secondsToStart - 1
  const minutes = Math.floor((left % HOUR) / MINUTE)
  const seconds = left % MINUTE
  const inMinutes = counted(minutes, 'minuto', 'minuti')
  const inSeconds = counted(seconds, 'secondo', 'secondi')

  if (secondsToStart >= 2 * HOUR) return { text: `oggi alle ${time}`, isInLastSeconds: false }
  if (secondsToStart > HOUR) {
    return { text: `tra 1 ora${minutes ? ` e ${inMinutes}` : ''}`, isInLastSeconds: false }
  }
  if (secondsToStart > MINUTE) {
    return { text: `tra ${inMinutes} e ${inSeconds}`, isInLastSeconds: false }
  }
  return { text: seconds ? `tra ${inSeconds}` : '', isInLastSeconds: seconds <= 3 }
}

function counted(count: number, one: string, many: string): string {
  return `${count} ${count === 1 ? one : many}`
}
