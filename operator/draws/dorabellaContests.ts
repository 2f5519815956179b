import { inRome } from '../clock'
import {
  DORABELLA_DRAW_MINUTES,
  heldDorabellaDraws,
  nextDorabellaDraw,
  type DorabellaDrawTime,
} from './dorabellaDraws'

/** The game closes five minutes before a draw and opens again when the draw is over. */
const CLOSES_BEFORE_MS = 5 * 60_000

/** The end of the pause that is running, else of the last one. */
export function dorabellaOpensAt(now: number): number {
  const [last] = heldDorabellaDraws(inRome(now).startOf('day'), 2, now + CLOSES_BEFORE_MS)
  if (!last) throw new Error('yesterday had draws, too')
  return last.startsAt + DORABELLA_DRAW_MINUTES * 60_000
}

export function isDorabellaClosed(now: number): boolean {
  return dorabellaOpensAt(now) > now
}

/** The next draws that can still be played; with `numberOfDay` 1 or 2, only those of that time. */
export function openDorabellaDraws(
  now: number,
  count: number,
  numberOfDay: 0 | 1 | 2,
): DorabellaDrawTime[] {
  const draws = []
  let after = now + CLOSES_BEFORE_MS
  while (draws.length < count) {
    const draw = nextDorabellaDraw(after)
    if (numberOfDay === 0 || draw.numberOfDay === numberOfDay) draws.push(draw)
    after = draw.startsAt
  }
  return draws
}
