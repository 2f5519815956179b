/*
 * Asks the game service for the draws of the last days and turns its answer into typed records
 * with sorted numbers. An answer of another form throws instead of passing for an empty list. The
 * choice of the last held draw looks at the end of the list, so it relies on the order oldest
 * first.
 */
import { appState } from '@/appState'
import { readAccepted, readList } from '@/core/draws/drawAnswers'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askGameService } from '@/core/http/askGameService'
import { isRecord } from '@/core/isRecord'
import { ascending } from '@/core/utils/ascending'

export interface DorabellaDraw {
  dataEstrazione: number
  /** 1 at noon, 2 in the evening. */
  progGiornaliero: number
  numeri: number[]
  numeriOvertime: number[]
}

const DAYS_BACK = 5

/** The draws of the last days, oldest first. */
export async function fetchDorabellaDraws(): Promise<DorabellaDraw[]> {
  // The server's date counts, not the phone's. While it is unknown the promise rejects before a
  // request is sent.
  const now = appState.timeStampServer
  if (!now) throw new Error('the server time is not known yet')
  const days = { anno: now.year, mese: now.month, giorno: now.day, delta: DAYS_BACK }
  const { ULTIME_ESTRAZIONI } = ZEVO_SERVICES.CINQUEEMARBO
  return readDorabellaDraws(await askGameService(ULTIME_ESTRAZIONI, days))
}

function readDorabellaDraws(answer: unknown): DorabellaDraw[] {
  const record = readAccepted(answer)
  // A null or empty message passes; any text rejects the whole answer.
  if (record.messaggio) throw new TypeError('a message came in place of the draws')
  return readList(record, 'concorsiEstratti').map((draw) => {
    if (!isRecord(draw) || typeof draw.dataEstrazione !== 'number') {
      throw new TypeError('concorsiEstratti holds something else than draws')
    }
    return {
      dataEstrazione: draw.dataEstrazione,
      progGiornaliero: Number(draw.progGiornaliero),
      numeri: inAscendingOrder(draw.numeri),
      numeriOvertime: inAscendingOrder(draw.numeriOvertime),
    }
  })
}

/** The newest draw, or the one before it while the newest has no numbers yet. */
export function lastHeldDraw(draws: readonly DorabellaDraw[]): DorabellaDraw | undefined {
  // Looks at two draws at most: if both lack numbers the result is undefined, even when older
  // draws have some.
  return draws.slice(-2).findLast(({ numeri }) => numeri.length > 0)
}

/**
 * Gives [6, 55] for [55, 6]. A missing list becomes an empty one, which lastHeldDraw takes for a
 * draw without numbers yet.
 */
function inAscendingOrder(numbers: unknown): number[] {
  if (!Array.isArray(numbers)) return []
  return ascending(numbers.filter((number) => typeof number === 'number'))
}
