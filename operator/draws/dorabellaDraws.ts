import type { DateTime } from 'luxon'
import { inRome } from '../clock'
import { drawNumbers, seededRandom } from './randomNumbers'

/** Two draws a day; each is shown live for ten minutes. */
export const DORABELLA_TIMES = ['13:00', '20:30'] as const
export const DORABELLA_DRAW_MINUTES = 10

/** So long after the start of its show a draw has its numbers. */
export const DORABELLA_PUBLISHED_AFTER_MS = 5_000

export interface DorabellaDrawTime {
  startsAt: number
  /** 1 at noon, 2 in the evening. */
  numberOfDay: number
}

/** The draw that is being shown, else the next one. */
export function currentDorabellaDraw(now: number): DorabellaDrawTime {
  return nextDorabellaDraw(now - DORABELLA_DRAW_MINUTES * 60_000)
}

export function nextDorabellaDraw(now: number): DorabellaDrawTime {
  const today = inRome(now).startOf('day')
  const draws = [...drawsOfDay(today), ...drawsOfDay(today.plus({ days: 1 }))]
  const next = draws.find(({ startsAt }) => startsAt > now)
  if (!next) throw new Error('tomorrow has draws, too')
  return next
}

/** The draws held in the days up to and including that one, latest first. */
export function heldDorabellaDraws(day: DateTime, days: number, now: number): DorabellaDrawTime[] {
  return Array.from({ length: days }, (_, back) => drawsOfDay(day.minus({ days: back })).reverse())
    .flat()
    .filter(({ startsAt }) => startsAt <= now)
}

/** Their live shows are over, so that no list gives a result away. */
export function archivedDorabellaDraws(
  day: DateTime,
  days: number,
  now: number,
): DorabellaDrawTime[] {
  return heldDorabellaDraws(day, days, now - DORABELLA_DRAW_MINUTES * 60_000)
}

export function dorabellaDraw({ startsAt, numberOfDay }: DorabellaDrawTime) {
  const day = inRome(startsAt)
  const random = seededRandom(`dorabella ${day.toISODate()} ${numberOfDay}`)
  return {
    dataConcorso: Number(day.toFormat('yyyyMMdd')),
    dataEstrazione: startsAt,
    progGiornaliero: numberOfDay,
    numeri: drawNumbers(random, 5, 55),
    numeriOvertime: drawNumbers(random, 5, 55),
    numeroMilionari: Math.floor(random() * 3),
  }
}

export function drawsOfDay(day: DateTime): DorabellaDrawTime[] {
  return DORABELLA_TIMES.map((time, index) => {
    const [hour, minute] = time.split(':').map(Number)
    return { startsAt: day.set({ hour, minute }).toMillis(), numberOfDay: index + 1 }
  })
}
