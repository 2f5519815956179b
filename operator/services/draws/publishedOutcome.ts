import { DORABELLA_PUBLISHED_AFTER_MS } from '../../draws/dorabellaDraws'
import { FREQUENT_PUBLISHED_AFTER_MS } from '../../draws/frequentShow'
import type { PlayedDraw } from '../../Slip'

const PUBLISHED_AFTER_MS: Record<PlayedDraw['type'], number> = {
  FREQUENTE: FREQUENT_PUBLISHED_AFTER_MS,
  DORABELLA: DORABELLA_PUBLISHED_AFTER_MS,
  MARBO: 0,
  IMMEDIATA: 0,
}

/** What a player may know of a play's draw: nothing before its numbers are published. */
export function publishedOutcome(
  { type, heldAt, outcome, winCents }: PlayedDraw,
  now: number,
): Pick<PlayedDraw, 'outcome' | 'winCents'> {
  const isPublished = heldAt + PUBLISHED_AFTER_MS[type] <= now
  return isPublished ? { outcome, winCents } : { outcome: 'NON_NOTO', winCents: 0 }
}
