import { toDateTime } from '../dates/dateTime'
import type { ServerKey } from './drawAnswers'

/** Five-minute draws */
export const DRAWS_PER_DAY = 288

/** Names, for a request, the five-minute draw before this one: at midnight the numbers begin again. */
export function drawBefore(drawDay: ServerKey | null, drawNumber: number) {
  if (drawNumber > 1) return { dataEstrazione: drawDay, progressivoGiornaliero: drawNumber - 1 }
  return {
    dataEstrazione: drawDay && toDateTime(drawDay).minus({ days: 1 }).toMillis(),
    progressivoGiornaliero: DRAWS_PER_DAY,
  }
}
