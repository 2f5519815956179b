import type { DateTime } from '@/core/dates/dateTime'
import type { DrawRequest } from '@/core/draws/serveDrawData'
import { isLoaded, useLoadable } from '../useLoadable'
import { drawsAfter, type ArchiveDay, type ArchivedDraw, type DrawList } from './archivedDraws'
import { setDatesCalendar } from './archiveMonths'
import { fetchNow, type MonthOfYear } from './archiveRequests'
import { useSearchCalendar } from './useSearchCalendar'

interface DrawSource<Draw> {
  timeRequest: DrawRequest
  /** One list holds the draws of a month, or of a day. */
  span: 'month' | 'day'
  /** The list into which the date falls. */
  fetchDraws: (date: DateTime) => Promise<Draw[]>
  fetchDays: (month: MonthOfYear) => Promise<readonly ArchiveDay[]>
}

/** An archive that shows one list of draws at a time, the newest one first. */
export function useDrawArchive<Draw extends ArchivedDraw>(source: () => DrawSource<Draw>) {
  const { content: list, load, loadAgain } = useLoadable<DrawList<Draw>>()
  const calendar = useSearchCalendar((month) => source().fetchDays(month))

  async function fetchNewest(): Promise<DrawList<Draw>> {
    const { timeRequest, span, fetchDraws } = source()
    const dateNow = await fetchNow(timeRequest)
    let concorsiEstratti = await fetchDraws(dateNow)
    // A month, and a day, begins without draws.
    if (!concorsiEstratti.length) concorsiEstratti = await fetchDraws(dateNow.minus({ [span]: 1 }))
    return { concorsiEstratti, opened: concorsiEstratti.at(-1) }
  }

  return {
    list,
    calendar,
    loadAgain,
    openNewest() {
      load(fetchNewest, ({ opened }) => {
        if (opened) calendar.buildCalendar(setDatesCalendar(opened.dataConcorsoImp))
      })
    },
    /** Lets the newest list go on, without a cover and with the open draw in sight. Answers its end. */
    async addHeld(): Promise<Draw | undefined> {
      const shown = list.value
      const { concorsiEstratti } = await fetchNewest()
      if (isLoaded(shown) && shown === list.value) {
        const held = drawsAfter(shown.concorsiEstratti.at(-1), concorsiEstratti)
        if (held.length) list.value = { concorsiEstratti: [...shown.concorsiEstratti, ...held] }
      }
      return concorsiEstratti.at(-1)
    },
    /** Opens the draw of the date's list that is sought, and tells which one it is. */
    find(date: DateTime, isSought: (draw: Draw) => boolean, tell?: (found?: Draw) => void) {
      const { fetchDraws } = source()
      load(
        async () => {
          const concorsiEstratti = await fetchDraws(date)
          return { concorsiEstratti, opened: concorsiEstratti.findLast(isSought) }
        },
        ({ opened }) => tell?.(opened),
      )
    },
    /** Before another kind of draws. */
    clear() {
      list.value = 'awaited'
      calendar.buildCalendar([])
    },
  }
}
