import type { DateTime } from '@/core/dates/dateTime'
import { readAccepted, readNumbers, type ServerKey } from '@/core/draws/drawAnswers'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askGameService } from '@/core/http/askGameService'
import { readMoment } from './readMoment'

/** By which the service knows a draw. */
export interface DrawTime {
  orarioInizioEstrazione: DateTime
  /** 1 at noon, 2 in the evening. */
  progGiornaliero: ServerKey
}

/** A draw as the show presents it: both lists stand in the order of the draw. */
export interface DorabellaDraw extends Pick<DrawTime, 'progGiornaliero'> {
  numeriEstratti: readonly number[]
  /** Empty for a draw without Rodaz. */
  numeriOvertime: readonly number[]
  data: DateTime
}

const NUMBER_COUNT = 5

/** Rejects as long as the draw is not published. */
export async function fetchDrawnDraw(time: DrawTime): Promise<DorabellaDraw> {
  const { orarioInizioEstrazione: start, progGiornaliero } = time
  const { ETRAZIONE_PUNTUALE } = ZEVO_SERVICES.CINQUEEMARBO
  const answer = await askGameService(ETRAZIONE_PUNTUALE, {
    anno: start.year,
    mese: start.month,
    giorno: start.day,
    progGiornaliero,
  })
  return readDrawnDraw(answer, progGiornaliero)
}

function readDrawnDraw(answer: unknown, progGiornaliero: ServerKey): DorabellaDraw {
  const record = readAccepted(answer)
  if (record.messaggio) throw new TypeError('a message came in place of the draw')
  if (Number(record.progGiornaliero) !== Number(progGiornaliero)) {
    throw new TypeError("the answer is about the day's other draw")
  }
  const numeriEstratti = readNumbers(record.numeriEstratti)
  const data = readMoment(record.data)
  if (numeriEstratti.length !== NUMBER_COUNT || !data) {
    throw new TypeError('the draw lacks its numbers or its date')
  }
  const numeriOvertime = readNumbers(record.numeriOvertime)
  return { progGiornaliero, numeriEstratti, numeriOvertime, data }
}
