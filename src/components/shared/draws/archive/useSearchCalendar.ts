import { reactive, ref, shallowRef } from 'vue'
import { useLoadable } from '../useLoadable'
import type { ArchiveDay } from './archivedDraws'
import type { ArchiveMonth } from './archiveMonths'
import type { MonthOfYear } from './archiveRequests'

export type SearchCalendarState = ReturnType<typeof useSearchCalendar>

/** The months in which a draw can be searched, and the days with draws of the one that is shown. */
export function useSearchCalendar(
  getDaysMothExtraction: (month: MonthOfYear) => Promise<readonly ArchiveDay[]>,
) {
  const calendarMonth = shallowRef<readonly ArchiveMonth[]>([])
  const currentIndexCalendar = ref(0)
  const { content: dayExtrations, load } = useLoadable<readonly ArchiveDay[]>()

  function turnTo(index: number) {
    currentIndexCalendar.value = index
    dayExtrations.value = 'awaited'
    askDays()
  }

  /** Also for the month that is shown: draws are held while the player looks on. */
  function askDays() {
    const date = calendarMonth.value[currentIndexCalendar.value]?.date
    if (date) load(() => getDaysMothExtraction({ mese: date.month, anno: date.year }))
  }

  /** Begins at the newest month. */
  function buildCalendar(months: readonly ArchiveMonth[]) {
    calendarMonth.value = months
    turnTo(Math.max(0, months.length - 1))
  }

  return reactive({
    calendarMonth,
    currentIndexCalendar,
    dayExtrations,
    turnTo,
    askDays,
    buildCalendar,
  })
}
