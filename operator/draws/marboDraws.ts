/*
 * Works out when the Marbo draws take place and what each of them brings. The functions for times
 * step through calendar days as inRome sees them and keep the listed weekdays; marboDraw turns
 * such a time into a result. Nothing is stored: the random sequence is seeded with the date, so a
 * day gives the same numbers however often it is asked for.
 */
import type { DateTime } from 'luxon'
import { inRome } from '../clock'
import { drawNumbers, seededRandom } from './randomNumbers'

export const WHEELS = [
  'Bari',
  'Cagliari',
  'Firenze',
  'Genova',
  'Milano',
  'Napoli',
  'Palermo',
  'Roma',
  'Torino',
  'Venezia',
  'Nazionale',
] as const

/** Tuesday, Thursday, Friday and Saturday at 20:00. */
const WEEKDAYS: readonly number[] = [2, 4, 5, 6]
const HOUR = 20

/** The wheel whose draw also has symbols, a different one each month. */
export function symbolWheel(month: number): string {
  // Months count from 1: month 1 gives index 0, Bari, and month 12 wraps round to index 0 again.
  return WHEELS[(month - 1) % WHEELS.length] ?? WHEELS[0]
}

/**
 * A draw counts as next only while it lies strictly ahead: at 20:00 sharp on a Tuesday this gives
 * Thursday, and lastMarboDrawAt gives that Tuesday.
 */
export function nextMarboDrawAt(now: number): number {
  for (let day = inRome(now).startOf('day'); ; day = day.plus({ days: 1 })) {
    // The hour is set on each calendar day rather than added as milliseconds, so it stays 20:00
    // when the clocks change.
    const drawAt = day.set({ hour: HOUR }).toMillis()
    if (WEEKDAYS.includes(day.weekday) && drawAt > now) return drawAt
  }
}

export function lastMarboDrawAt(now: number): number {
  for (let day = inRome(now).startOf('day'); ; day = day.minus({ days: 1 })) {
    const drawAt = day.set({ hour: HOUR }).toMillis()
    if (WEEKDAYS.includes(day.weekday) && drawAt <= now) return drawAt
  }
}

/** The draws of the month that have been held, oldest first. */
export function heldMarboDraws(month: DateTime, now: number): DateTime[] {
  const days = Array.from({ length: month.daysInMonth ?? 0 }, (_, index) =>
    month.set({ day: index + 1, hour: HOUR }),
  )
  return days.filter((drawAt) => WEEKDAYS.includes(drawAt.weekday) && drawAt.toMillis() <= now)
}

export function marboDraw(drawAt: number) {
  const day = inRome(drawAt)
  // One sequence serves the wheels in their listed order and then the symbols, so a changed order
  // or count changes the results that follow it.
  const random = seededRandom(`marbo ${day.toISODate()}`)
  return {
    data: drawAt,
    codiceConcorso: Number(day.toFormat('yyyyMMdd')),
    ruote: WHEELS.map((wheel) => ({
      nome: wheel,
      ruota: wheel.toUpperCase(),
      numeriEstratti: drawNumbers(random, 5, 90),
    })),
    numeroOro: true,
    dedadudozi: { ruota: symbolWheel(day.month), simboli: drawNumbers(random, 3, 45) },
  }
}
