import { ref, shallowRef } from 'vue'
import type { ArchiveMonth } from './archiveMonths'

/** As the services want it: 1 for January. */
export interface MonthOfYear {
  mese: number
  anno: number
}

/** The months in which a draw can be searched, and the days with draws of the one that is shown. */
export function useSearchCalendar(
  askDays: (month: MonthOfYear, take: (days: readonly number[]) => void) => void,
) {
  const months = shallowRef<readonly ArchiveMonth[]>([])
  const index = ref(0)
  const days = shallowRef<readonly number[]>([])
  function turnTo(nextIndex: number) {
    index.value = nextIndex
    days.value = []
    const asked = months.value[nextIndex]
    if (!asked) return
    askDays({ mese: asked.start.month, anno: asked.start.year }, (found) => {
      if (asked === months.value[index.value]) days.value = found
    })
  }

  return {
    months,
    index,
    days,
    turnTo,
    /** Begins at the newest month. */
    build(newMonths: readonly ArchiveMonth[]) {
      months.value = newMonths
      turnTo(Math.max(0, newMonths.length - 1))
    },
  }
}
