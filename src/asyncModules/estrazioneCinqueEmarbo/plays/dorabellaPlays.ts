import type { DateTime } from '@/core/dates/dateTime'
import {
  optionalNumber,
  readCents,
  readNumbers,
  type Outcome,
  type ServerKey,
} from '@/core/draws/drawAnswers'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { askGameService } from '@/core/http/askGameService'
import { isRecord } from '@/core/isRecord'
import { readText } from '@/core/readText'
import { readDrawOutcome } from '@/services/draws/readDrawOutcome'
import { idText, recordsIn } from '@/services/games/answerMembers'
import { readMoment } from '../readMoment'

/** A play of the player on one draw, as the service reports it. Amounts are cents. */
export interface DorabellaPlay {
  /** One of `PLAY_KINDS`, or a kind that this app does not know. */
  tipoModalita: string
  /** Of a single combination; only the first counts. */
  combinazioni: ClassicCombination[]
  /** Of several combinations, and of a reduced system. */
  cinquine: PlayedCinquina[]
  /** The numbers of a system. */
  radiciSistema: number[]
  /** For each combination. */
  importoBase: number
  /** 0 for a play without Rodaz. */
  importoOvertime: number
  numeroMultiple: number
  numeroAbbonamenti: number
  /** The combinations of a system, and those of a full one that have won. */
  numeroCinquine?: number
  numeroCinquineVincenti: number
  esito: Outcome
  importoVincitaNetto: number
  importoAddebito: number
  dataOraEstrazione?: DateTime
  /** A day as YYYYMMDD. */
  data: number | string
  idTransazione: string
  /** The id of this one play. */
  idGiocataImp: string
}

interface ClassicCombination {
  combinazione: number
  numeri: number[]
  importo: number
  importoOvertime: number
}

interface PlayedCinquina {
  posizione: number
  numeri: number[]
  importoOvertime: number
}

/** The player's plays on a draw. The service may also refuse to say that there are none. */
export async function fetchDorabellaPlays(
  day: DateTime,
  progGiornaliero: ServerKey,
): Promise<DorabellaPlay[] | 'NON_LOGGATO'> {
  const answer = await askGameService(ZEVO_SERVICES.CINQUEEMARBO.ELENCO_GIOCATE, {
    data: Number(day.toFormat('yyyyMMdd')),
    progGiornaliero,
  })
  if (!isRecord(answer) || !answer.esito) throw new TypeError('the answer has no outcome')
  if (answer.messaggio === 'NON_LOGGATO') return answer.messaggio
  if (answer.messaggio === 'ERRORE_GENERICO') throw new Error('elencoGiocate: ERRORE_GENERICO')
  if (answer.esito !== 'OK' || answer.messaggio) return []
  if (!Array.isArray(answer.giocate)) throw new TypeError('giocate is no list')
  return recordsIn(answer.giocate).map(readPlay)
}

function readPlay(play: Record<string, unknown>): DorabellaPlay {
  const combinations = recordsIn(play.combinazioni)
  const receipt = play.tipoModalita === 'CLASSICA' ? combinations[0]?.scontrino : play.scontrino
  return {
    tipoModalita: readText(play.tipoModalita),
    combinazioni: combinations.map((combination) => ({
      combinazione: Number(combination.combinazione) || 1,
      numeri: readNumbers(combination.numeri),
      importo: readCents(combination.importo),
      importoOvertime: readCents(combination.importoOvertime),
    })),
    cinquine: recordsIn(play.cinquine).map((cinquina, index) => ({
      posizione: Number(cinquina.posizione) || index + 1,
      numeri: readNumbers(cinquina.numeri),
      importoOvertime: readCents(cinquina.importoOvertime),
    })),
    radiciSistema: readNumbers(play.radiciSistema),
    importoBase: readCents(play.importoBase),
    importoOvertime: readCents(play.importoOvertime),
    numeroMultiple: optionalNumber(play.numeroMultiple) ?? 1,
    numeroAbbonamenti: optionalNumber(play.numeroAbbonamenti) ?? 1,
    numeroCinquine: optionalNumber(play.numeroCinquine),
    numeroCinquineVincenti: optionalNumber(play.numeroCinquineVincenti) ?? 0,
    esito: readDrawOutcome(play.esito, play.importoVincitaNetto),
    importoVincitaNetto: readCents(play.importoVincitaNetto),
    importoAddebito: readCents(play.importoAddebito),
    dataOraEstrazione: readMoment(play.dataOraEstrazione),
    data: idText(play.data),
    idTransazione: idText(play.idTransazione),
    idGiocataImp: idText(receipt),
  }
}
