import { toDateTime, type Moment } from '../dates/dateTime'

export interface DatedValue<T> {
  start: Moment
  end: Moment
  val: T
}

/** The value of the first range that holds the moment, the bounds excluded. */
export function checkRangeAndToggle<T>(
  moment: Moment | null | undefined,
  ranges: readonly DatedValue<T>[] | null | undefined,
): T | null {
  if (moment === null || moment === undefined || !ranges) return null
  const now = toDateTime(moment)
  const range = ranges.find(({ start, end }) => toDateTime(start) < now && now < toDateTime(end))
  return range ? range.val : null
}
