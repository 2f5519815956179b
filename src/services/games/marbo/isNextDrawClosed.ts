import { toDateTime } from '@/core/dates/dateTime'
import type { DrawDate } from '@/core/utils/dates'

/** From half an hour before a draw nothing is sold for it: the service then names a later one. */
export function isNextDrawClosed(
  nextDrawMs: number | undefined,
  firstOpenDraw: DrawDate | undefined,
): boolean {
  if (!nextDrawMs || !firstOpenDraw) return false
  return String(firstOpenDraw) > toDateTime(nextDrawMs).toFormat('yyyyMMdd')
}
