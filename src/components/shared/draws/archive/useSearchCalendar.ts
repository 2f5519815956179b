import { reactive, ref, shallowRef } from 'vue'
import type { ArchiveMonth } from './archiveMonths'

/** As the services want it: 1 for January. */
export interface MonthOfYear {
  mese: number
  anno: number
}

export type SearchCalendarState = ReturnType<typeof useSearchCalendar>

/** The months in which a draw can be searched, and the days with draws of the one that is shown. */
export function useSearchCalendar(
  getDaysMothExtraction: (month: MonthOfYear, take: (days: readonly number[]) => void) => void,
) {
  const calendarMonth = shallowRef<readonly ArchiveMonth[]>([])
  const currentIndexCalendar = ref(0)
  const dayExtrations = shallowRef<readonly number[]>([])

  function turnTo(index: number) {
    currentIndexCalendar.value = index
    dayExtrations.value = []
    askDays()
  }

  /** Also for the month that is shown: draws are held while the player looks on. */
  function askDays() {
    const asked = calendarMonth.value[currentIndexCalendar.value]
    if (!asked) return
    getDaysMothExtraction({ mese: asked.date.month, anno: asked.date.year }, (days) => {
      if (asked === calendarMonth.value[currentIndexCalendar.value]) dayExtrations.value = days
    })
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
