import type { MarboDraw } from '@/components/shared/MarboTableExtraction/marboDraw'
import { DateTime, toDateTime } from '@/core/dates/dateTime'
import { optionalNumber, readNumbers } from '@/core/draws/drawAnswers'
import { DRAWS_PER_DAY } from '@/core/draws/drawBefore'
import { isRecord } from '@/core/isRecord'
import { readText } from '@/core/readText'
import type { DrawnNumbers } from '../results/TenMarboResult.vue'

/** What the day slider tells of a draw, and finds it by. */
export interface ArchivedDraw {
  dataConcorsoImp: DateTime
  /** Its number within the day, where a day has many draws. */
  progressivoGiornaliero?: number
}

/** The draws of a month or of a day, in the order of the server: oldest first. */
export interface DrawList<Draw extends ArchivedDraw> {
  concorsiEstratti: readonly Draw[]
  /** The draw to open. Without one the slider stays at its place. */
  opened?: Draw
}

type ArchivedMarboDraw = MarboDraw & ArchivedDraw

/** Those of a day's draws that follow a five-minute draw: none, when others lie between them. */
export function drawsAfter<Draw extends ArchivedDraw>(
  last: Draw | undefined,
  ofDay: readonly Draw[],
): readonly Draw[] {
  const [first] = ofDay
  if (!last || !first) return []
  const { dataConcorsoImp: day, progressivoGiornaliero: number = 0 } = last
  if (day.isSameDay(first.dataConcorsoImp)) {
    return ofDay.filter(({ progressivoGiornaliero = 0 }) => progressivoGiornaliero > number)
  }
  const isNextDay = day.plus({ days: 1 }).isSameDay(first.dataConcorsoImp)
  return isNextDay && number === DRAWS_PER_DAY ? ofDay : []
}

export type ArchivedTenMarboDraw = ArchivedDraw & DrawnNumbers & { concorsoSpeciale: boolean }

/** A day that has draws; where it has many, the highest of their numbers. */
export interface ArchiveDay {
  giorno: number
  progressivoGiornaliero?: number
}

export function readMarboDraws(answer: unknown): ArchivedMarboDraw[] {
  return readRecords(answer).map(({ data, ruote, numeroOro, dedadudozi }) => {
    if (typeof data !== 'number') throw new TypeError('a Marbo draw lacks its date')
    return {
      dataConcorsoImp: toDateTime(data),
      ruote: readRecords(ruote).map(({ nome, ruota, numeriEstratti }) => ({
        nome: readText(nome) || readText(ruota).toLowerCase(),
        numeriEstratti: readNumbers(numeriEstratti),
      })),
      numeroOro,
      dedadudozi: readSymbols(dedadudozi),
    }
  })
}

/** A draw without symbols may still name their fields. */
function readSymbols(symbols: unknown): MarboDraw['dedadudozi'] {
  if (!isRecord(symbols)) return null
  const ruota = readText(symbols.ruota)
  const simboli = readNumbers(symbols.simboli)
  return ruota && simboli.length ? { ruota, simboli } : null
}

export function readTenMarboDraws(answer: unknown): ArchivedTenMarboDraw[] {
  return readRecords(answer).map((draw) => ({
    dataConcorsoImp: dayOf(draw),
    progressivoGiornaliero: optionalNumber(draw.progressivoGiornaliero),
    numeri: readNumbers(draw.numeri),
    numeriOvertime: readNumbers(draw.numeriOvertime),
    numeroSpecialeEstratto: optionalNumber(draw.numeroSpecialeEstratto),
    doppioOroEstratto: optionalNumber(draw.doppioOroEstratto),
    numeroGongEstratto: optionalNumber(draw.numeroGongEstratto),
    concorsoSpeciale: draw.concorsoSpeciale === true,
  }))
}

/** A five-minute draw has the midnight of its day, one tied to the Marbo its day as YYYYMMDD. */
function dayOf({ dataRaccolta, codiceConcorso }: Record<string, unknown>): DateTime {
  const day =
    typeof dataRaccolta === 'number'
      ? toDateTime(dataRaccolta)
      : DateTime.fromFormat(String(codiceConcorso), 'yyyyMMdd')
  if (!day.isValid) throw new TypeError('a 10eMarbo draw lacks its day')
  return day
}

export function readDayLastDraws(answer: unknown): ArchiveDay[] {
  return readRecords(answer).map(({ giorno, progressivoGiornaliero }) => ({
    giorno: Number(giorno),
    progressivoGiornaliero: Number(progressivoGiornaliero),
  }))
}

function readRecords(answer: unknown): Record<string, unknown>[] {
  if (!Array.isArray(answer) || !answer.every(isRecord)) throw new TypeError('no list of records')
  return answer
}
