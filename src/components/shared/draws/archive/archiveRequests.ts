/*
 * Asks the draw services for the server time, for the draws of a month or day, and for the days
 * that have draws. Each answer arrives untyped and goes through a reader before it is returned. A
 * failed request or an answer that its reader refuses rejects the promise, so handling failure is
 * left to the caller.
 */
import { toDateTime, type DateTime } from '@/core/dates/dateTime'
import { readNumbers } from '@/core/draws/drawAnswers'
import { askDrawData, type DrawRequest } from '@/core/draws/serveDrawData'
import {
  readDayLastDraws,
  readMarboDraws,
  readTenMarboDraws,
  type ArchiveDay,
} from './archivedDraws'

/** As the services want it: 1 for January. */
export interface MonthOfYear {
  mese: number
  anno: number
}

const monthOf = ({ month, year }: DateTime): MonthOfYear => ({ mese: month, anno: year })

export async function fetchNow(request: DrawRequest): Promise<DateTime> {
  // The answer is checked first, so that something else than a number fails here and not later as
  // a wrong date.
  const answer = await askDrawData(request, 'getTimeStamp')
  if (typeof answer !== 'number') throw new TypeError('the server time is no number')
  return toDateTime(answer)
}

export const fetchMarboDraws = async (month: DateTime) =>
  readMarboDraws(await askDrawData('viewEmit_getMARBOMonthExtractions', monthOf(month)))

/** The 10eMarbo draws that are tied to the Marbo. */
export const fetchTiedDraws = async (month: DateTime) =>
  readTenMarboDraws(await askDrawData('viewEmit_get10eMARBOMonthExtractions', monthOf(month)))

export async function fetchFrequentDraws(date: DateTime) {
  // The day goes along with the month: 11 June 2026 is sent as `mese` 6, `anno` 2026 and `giorno`
  // 11.
  const day = { ...monthOf(date), giorno: date.day }
  return readTenMarboDraws(await askDrawData('viewEmit_get10eMARBODaysExtraction', day))
}

export const fetchMarboDays = (month: MonthOfYear) =>
  fetchDays('viewEmit_getMARBODaysMothExtraction', month)

export const fetchTiedDays = (month: MonthOfYear) =>
  fetchDays('viewEmit_get10eMARBODaysMarboMothExtraction', month)

/**
 * These days come as records that also hold a draw number, so they need a reader of their own and
 * cannot go through `fetchDays`.
 */
export const fetchFrequentDays = async (month: MonthOfYear) =>
  readDayLastDraws(await askDrawData('viewEmit_get10eMARBONumbersProgressiveExtrations', month))

/**
 * The answer is a bare list of days: `[3, 10]` becomes `[{ giorno: 3 }, { giorno: 10 }]`, without
 * `progressivoGiornaliero`.
 */
async function fetchDays(request: DrawRequest, month: MonthOfYear): Promise<ArchiveDay[]> {
  return readNumbers(await askDrawData(request, month)).map((giorno) => ({ giorno }))
}
