import type { DateTime } from 'luxon'
import {
  frequentDraw,
  frequentNumbersOf,
  heldFrequentDraws,
  nextFrequentDraw,
  type FrequentDrawTime,
} from './frequentDraws'

/** So long after its time a five-minute draw has its numbers, of which one comes out after another. */
export const FREQUENT_PUBLISHED_AFTER_MS = 2_000
const NUMBER_EVERY_MS = 2_000
const SHOW_MS = FREQUENT_PUBLISHED_AFTER_MS + 20 * NUMBER_EVERY_MS

/** Later than this a player finds too little left to watch. */
const JOINABLE_MS = 36_000

/** The draw that is being shown and can still be joined, else the next one. */
export function currentFrequentDraw(now: number): FrequentDrawTime {
  return nextFrequentDraw(now - JOINABLE_MS)
}

/** A draw as the live show knows it; without numbers until it is published. */
export function shownFrequentDraw(day: DateTime, number: number, now: number) {
  const isPublished = number <= heldFrequentDraws(day, now - FREQUENT_PUBLISHED_AFTER_MS)
  if (!isPublished) {
    const dataRaccolta = day.toMillis()
    return { progressivoGiornaliero: number, dataRaccolta, numeri: [], numeriDaEstrarre: [] }
  }
  const draw = frequentDraw(day, number)
  const latest = nextFrequentDraw(now - SHOW_MS)
  const isRunning = latest.dayMs === day.toMillis() && latest.number === number
  const shownMs = now - latest.startsAt - FREQUENT_PUBLISHED_AFTER_MS
  const numeriDaEstrarre = isRunning ? draw.numeri.slice(Math.floor(shownMs / NUMBER_EVERY_MS)) : []
  return { ...draw, numeriDaEstrarre }
}

/** The numbers of a day's draws that nobody can join any more, so that no list gives one away. */
export function archivedFrequentNumbers(day: DateTime, now: number): number[] {
  const last = heldFrequentDraws(day, now - JOINABLE_MS)
  return last === 0 ? [] : frequentNumbersOf(day).filter((number) => number <= last)
}
