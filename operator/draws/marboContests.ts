import { inRome } from '../clock'
import { nextMarboDrawAt } from './marboDraws'

/** Plays for a Marbo draw are taken until 19:30, half an hour before it. */
const CLOSES_BEFORE_MS = 30 * 60_000

/** The app takes a subscription's draws from this list, so no subscription may be longer. */
const LISTED_CONTESTS = 20

export function isMarboClosed(now: number): boolean {
  return nextMarboDrawAt(now) !== nextOpenMarboDrawAt(now)
}

export function nextOpenMarboDrawAt(now: number): number {
  return nextMarboDrawAt(now + CLOSES_BEFORE_MS)
}

/** The times of the next draws that can still be played. */
export function openMarboDraws(now: number, count: number): number[] {
  let drawAt = now + CLOSES_BEFORE_MS
  return Array.from({ length: count }, () => (drawAt = nextMarboDrawAt(drawAt)))
}

export function marboContestList(now: number) {
  return openMarboDraws(now, LISTED_CONTESTS).map((drawAt) => ({ codice: contestCode(drawAt) }))
}

/** The day of a draw as YYYYMMDD. */
export function contestCode(momentMs: number): string {
  return inRome(momentMs).toFormat('yyyyMMdd')
}
