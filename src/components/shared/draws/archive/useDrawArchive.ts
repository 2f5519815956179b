import { shallowRef } from 'vue'
import { toDateTime, type DateTime } from '@/core/dates/dateTime'
import { useDrawQuestion, type DrawRequest } from '../useDrawQuestion'
import type { ArchivedDraw, DrawList } from './archivedDraws'
import { setDatesCalendar } from './archiveMonths'
import { useSearchCalendar, type MonthOfYear } from './useSearchCalendar'

interface DrawSource<Draw> {
  timeRequest: DrawRequest
  /** One list holds the draws of a month, or of a day. */
  listRequest: () => { name: DrawRequest; span: 'month' | 'day' }
  readDraws: (answer: unknown) => Draw[]
  getDaysMothExtraction: (month: MonthOfYear, take: (days: readonly number[]) => void) => void
}

/** An archive that shows one list of draws at a time, the newest one first. */
export function useDrawArchive<Draw extends ArchivedDraw>({
  timeRequest,
  listRequest,
  readDraws,
  getDaysMothExtraction,
}: DrawSource<Draw>) {
  const question = useDrawQuestion()
  const calendar = useSearchCalendar(getDaysMothExtraction)
  /** None before the first answer. */
  const list = shallowRef<DrawList<Draw>>()
  let dateNow: DateTime | undefined

  /** The list into which the date falls. */
  function askList(date: DateTime, take: (draws: Draw[]) => void) {
    const { name, span } = listRequest()
    const month = { mese: date.month, anno: date.year }
    const data = span === 'day' ? { ...month, giorno: date.day } : month
    question.ask(name, data, (answer) => take(readDraws(answer)))
  }

  function openNewest() {
    if (dateNow) return openNewestOf(dateNow)
    question.ask(timeRequest, 'getTimeStamp', (answer) => {
      if (typeof answer !== 'number') throw new TypeError('the server time is no number')
      dateNow = toDateTime(answer)
      openNewestOf(dateNow)
    })
  }

  function openNewestOf(date: DateTime) {
    askList(date, (concorsiEstratti) => {
      // A month, and a day, begins without draws.
      if (concorsiEstratti.length) stExtractionsList(concorsiEstratti)
      else askList(date.minus({ [listRequest().span]: 1 }), stExtractionsList)
    })
  }

  function stExtractionsList(concorsiEstratti: Draw[]) {
    const opened = concorsiEstratti.at(-1)
    list.value = { concorsiEstratti, opened }
    if (opened) calendar.buildCalendar(setDatesCalendar(opened.dataConcorsoImp))
  }

  return {
    list,
    calendar,
    openNewest,
    /** Opens the draw of the date's list that is sought, and tells which one it is. */
    find(date: DateTime, isSought: (draw: Draw) => boolean, tell?: (found?: Draw) => void) {
      askList(date, (concorsiEstratti) => {
        const opened = concorsiEstratti.findLast(isSought)
        list.value = { concorsiEstratti, opened }
        tell?.(opened)
      })
    },
    /** Before another kind of draws. */
    clear() {
      list.value = undefined
      calendar.buildCalendar([])
    },
  }
}
