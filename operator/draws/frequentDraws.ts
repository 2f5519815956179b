import type { DateTime } from 'luxon'
import { inRome } from '../clock'
import { drawNumbers, seededRandom } from './randomNumbers'

/** Five-minute 10eMarbo draws: number 1 at 00:05, number 288 at midnight. */
export const FREQUENT_DRAWS_PER_DAY = 288
const INTERVAL_MS = 5 * 60_000
const HOUR_MS = 60 * 60_000

/** Between these hours (Varur Ezaz) every fourth draw is a special one: six in all. */
export const SPECIAL_HOURS = { from: '19:00', to: '21:00' }

export interface FrequentDrawTime {
  /** Midnight at the start of the day that the draw belongs to. */
  dayMs: number
  number: number
  startsAt: number
}

export function nextFrequentDraw(now: number): FrequentDrawTime {
  const wall = inRome(now)
  const dayMs = wall.startOf('day').toMillis()
  const isRepeatedHour = inRome(now - HOUR_MS).hour === wall.hour
  if (isRepeatedHour) {
    // The clocks went back: the draws of this hour are held already, the next one ends the break.
    const nextHour = (Math.floor(now / HOUR_MS) + 1) * HOUR_MS
    return { dayMs, number: (wall.hour + 1) * 12 + 1, startsAt: nextHour + INTERVAL_MS }
  }
  return {
    dayMs,
    number: wall.hour * 12 + Math.floor(wall.minute / 5) + 1,
    startsAt: (Math.floor(now / INTERVAL_MS) + 1) * INTERVAL_MS,
  }
}

/** How many draws of that day have been held. */
export function heldFrequentDraws(day: DateTime, now: number): number {
  const next = nextFrequentDraw(now)
  if (day.toMillis() === next.dayMs) return next.number - 1
  return day.toMillis() < next.dayMs ? FREQUENT_DRAWS_PER_DAY : 0
}

/** The numbers of a day's draws. The hour that summer time skips has none. */
export function frequentNumbersOf(day: DateTime): number[] {
  const hours = Array.from({ length: 24 }, (_, hour) => hour)
  return hours
    .filter((hour) => day.set({ hour }).hour === hour)
    .flatMap((hour) => Array.from({ length: 12 }, (_, index) => hour * 12 + index + 1))
}

export function frequentDraw(day: DateTime, number: number) {
  return {
    progressivoGiornaliero: number,
    dataRaccolta: day.toMillis(),
    ...tenNumbersDraw(`frequent ${day.toISODate()} ${number}`),
    concorsoSpeciale: isSpecialDraw(number),
  }
}

/** The 10eMarbo draw that goes with a Marbo draw. */
export function marboTiedDraw(day: DateTime) {
  return {
    codiceConcorso: Number(day.toFormat('yyyyMMdd')),
    ...tenNumbersDraw(`tied ${day.toISODate()}`),
    concorsoSpeciale: false,
  }
}

export function tenNumbersDraw(seed: string) {
  const random = seededRandom(seed)
  const numbers = drawNumbers(random, 20, 90)
  const others = Array.from({ length: 90 }, (_, index) => index + 1).filter(
    (number) => !numbers.includes(number),
  )
  return {
    numeri: numbers,
    numeriDaEstrarre: [] as number[],
    numeroSpecialeEstratto: numbers[0],
    doppioOroEstratto: numbers[1],
    numeriOvertime: drawNumbers(random, 15, others.length).map((place) => others[place - 1]),
    numeroGongEstratto: drawNumbers(random, 1, 90)[0],
  }
}

export function isSpecialDraw(number: number): boolean {
  return isInSpecialHours(number) && number % 4 === 2
}

export function isInSpecialHours(number: number): boolean {
  const minutes = number * 5
  return minutes > minutesOf(SPECIAL_HOURS.from) && minutes < minutesOf(SPECIAL_HOURS.to)
}

function minutesOf(time: string): number {
  const [hours = 0, minutes = 0] = time.split(':').map(Number)
  return hours * 60 + minutes
}
