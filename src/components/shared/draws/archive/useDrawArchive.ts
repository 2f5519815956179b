import { shallowRef } from 'vue'
import type { DateTime } from '@/core/dateTime'
import { readServerTime, type ArchivedDraw, type DrawList } from './archivedDraws'
import { monthsUpTo } from './archiveMonths'
import { useDrawQuestion, type DrawRequest } from './useDrawQuestion'
import { useSearchCalendar, type MonthOfYear } from './useSearchCalendar'

interface DrawSource<Draw> {
  timeRequest: DrawRequest
  /** One list holds the draws of a month, or of a day. */
  listRequest: () => { name: DrawRequest; span: 'month' | 'day' }
  readDraws: (answer: unknown) => Draw[]
  askDays: (month: MonthOfYear, take: (days: readonly number[]) => void) => void
}

/** An archive that shows one list of draws at a time, the newest one first. */
export function useDrawArchive<Draw extends ArchivedDraw>({
  timeRequest,
  listRequest,
  readDraws,
  askDays,
}: DrawSource<Draw>) {
  const question = useDrawQuestion()
  const calendar = useSearchCalendar(askDays)
  /** None before the first answer. */
  const list = shallowRef<DrawList<Draw>>()
  let now: DateTime | undefined

  /** The list into which the date falls. */
  function askList(date: DateTime, take: (draws: Draw[]) => void) {
    const { name, span } = listRequest()
    const month = { mese: date.month, anno: date.year }
    const data = span === 'day' ? { ...month, giorno: date.day } : month
    question.ask(name, data, (answer) => take(readDraws(answer)))
  }

  function openNewest() {
    if (now) return openNewestOf(now)
    question.ask(timeRequest, 'getTimeStamp', (answer) => {
      now = readServerTime(answer)
      openNewestOf(now)
    })
  }

  function openNewestOf(date: DateTime) {
    askList(date, (draws) => {
      // A month, and a day, begins without draws.
      if (draws.length) show(draws)
      else askList(date.minus({ [listRequest().span]: 1 }), show)
    })
  }

  function show(draws: Draw[]) {
    const opened = draws.at(-1)
    list.value = { draws, opened }
    if (opened) calendar.build(monthsUpTo(opened.day))
  }

  return {
    list,
    calendar,
    openNewest,
    /** Opens the draw of the date's list that is sought, and tells which one it is. */
    find(date: DateTime, isSought: (draw: Draw) => boolean, tell?: (found?: Draw) => void) {
      askList(date, (draws) => {
        const opened = draws.findLast(isSought)
        list.value = { draws, opened }
        tell?.(opened)
      })
    },
    /** Before another kind of draws. */
    clear() {
      list.value = undefined
      calendar.build([])
    },
  }
}
