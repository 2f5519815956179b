import type { DateTime } from '../dates/dateTime'
import { ZEVO_SERVICES } from '../endpoints'
import { askGameService } from '../http/askGameService'
import { isRecord } from '../isRecord'
import { ascending } from '../utils/ascending'
import { readAccepted, readList, readNumbers } from './drawAnswers'

/** A draw as the service's lists give it; while it is still to be held, it has no numbers. */
export interface DorabellaArchiveDraw {
  dataEstrazione: number
  /** Its day as YYYYMMDD. */
  dataConcorso: number
  /** 1 at noon, 2 in the evening. */
  progGiornaliero: number
  numeri: number[]
  numeriOvertime: number[]
  /** So many players have won the first prize. */
  numeroMilionari: number
}

/** The draws of `until` and of the days before it, in the order of the answer: oldest first. */
export async function fetchDorabellaDraws(
  until: DateTime,
  daysBack: number,
): Promise<DorabellaArchiveDraw[]> {
  const days = { anno: until.year, mese: until.month, giorno: until.day, delta: daysBack }
  const { ULTIME_ESTRAZIONI } = ZEVO_SERVICES.CINQUEEMARBO
  return readDorabellaDraws(await askGameService(ULTIME_ESTRAZIONI, days))
}

function readDorabellaDraws(answer: unknown): DorabellaArchiveDraw[] {
  const record = readAccepted(answer)
  if (record.messaggio) throw new TypeError('a message came in place of the draws')
  return readList(record, 'concorsiEstratti').map((draw) => {
    if (!isRecord(draw) || typeof draw.dataEstrazione !== 'number') {
      throw new TypeError('concorsiEstratti holds something else than draws')
    }
    return {
      dataEstrazione: draw.dataEstrazione,
      dataConcorso: Number(draw.dataConcorso),
      progGiornaliero: Number(draw.progGiornaliero),
      numeri: ascending(readNumbers(draw.numeri)),
      numeriOvertime: ascending(readNumbers(draw.numeriOvertime)),
      numeroMilionari: Number(draw.numeroMilionari) || 0,
    }
  })
}

/** The days of a month that have draws. */
export async function fetchDorabellaDays(month: {
  mese: number
  anno: number
}): Promise<readonly number[]> {
  const { CALENDARIO_MENSILE } = ZEVO_SERVICES.CINQUEEMARBO
  const record = readAccepted(await askGameService(CALENDARIO_MENSILE, month))
  if (record.messaggio) throw new TypeError('a message came in place of the days')
  return readNumbers(record.giorni)
}

/** The newest draw, or the one before it while the newest has no numbers yet. */
export function lastHeldDraw(
  draws: readonly DorabellaArchiveDraw[],
): DorabellaArchiveDraw | undefined {
  return draws.slice(-2).findLast(({ numeri }) => numeri.length > 0)
}

/** The draws that have numbers, newest first. */
export function heldDraws(draws: readonly DorabellaArchiveDraw[]): DorabellaArchiveDraw[] {
  return draws
    .filter(({ numeri }) => numeri.length > 0)
    .sort((one, other) => other.dataEstrazione - one.dataEstrazione)
}
