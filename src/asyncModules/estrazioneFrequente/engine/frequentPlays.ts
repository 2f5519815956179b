import {
  optionalNumber,
  readAccepted,
  readCents,
  readList,
  readNumber,
  readNumbers,
  type Outcome,
} from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'
import { readText } from '@/core/readText'
import { readDrawOutcome } from '@/services/draws/readDrawOutcome'
import { idText } from '@/services/games/answerMembers'

/** What became of a play, or of one of its draws. */
interface Win {
  esitoGiocata: Outcome
  importoVincitaNetto: number
  /** The win includes a prize of a special draw. */
  vincitaCS: boolean
}

/** A play on five-minute draws. Amounts are cents; the stakes are those of one draw. */
export interface FrequentPlay extends Win {
  scontrino: string
  numeriGiocati: number[]
  numeroGong: number | null
  /** More than 1 for a subscription. */
  numeroRaccolteFrequenti: number
  progressivoGiornalieroInizio?: number
  dataEstrazioneFine?: number
  dataCreazione?: number
  codContoGioco: string
  importoBase: number
  importoNS: number
  importoDO: number
  importoOvertime: number
  importoGong: number
  /** This and the next tell the options of a play. They are not the stakes above. */
  importoNumeroSpeciale: number
  importoDoppioOro: number
  modalitaGiocata: string
}

/** The player's plays on one draw. */
export interface FrequentPlays {
  raccoltaFrequente: { progressivoGiornaliero: number; data?: number }
  giocateFrequenti: FrequentPlay[]
}

export interface FrequentSubscriptionDraw extends Win {
  progressivoGiornaliero: number
  /** Midnight in Rome of the draw's day. */
  dataRaccolta: number
}

/**
 * Null when the player has none; undefined when the server doesn't say. `OUTDATED` stands for whatever
 * has come for a player who is no longer logged in.
 */
export type PlaysAnswer = FrequentPlays | 'NON_LOGGATO' | 'OUTDATED' | null | undefined

export function readFrequentPlays(answer: unknown): PlaysAnswer {
  if (isRecord(answer) && answer.messaggio === 'NON_LOGGATO') return answer.messaggio
  const record = readAccepted(answer)
  if (record.messaggio === 'WARNING_DATI_NON_TROVATI') return null
  if (record.messaggio !== 'DATI_TROVATI') return undefined
  const plays = readRecords(record, 'giocateFrequenti').map(readPlay)
  const draw = record.raccoltaFrequente
  if (plays.length === 0) return null
  if (!isRecord(draw)) throw new TypeError('raccoltaFrequente is no record')
  return {
    raccoltaFrequente: {
      progressivoGiornaliero: readNumber(draw, 'progressivoGiornaliero'),
      data: optionalNumber(draw.data),
    },
    giocateFrequenti: plays,
  }
}

export function readSubscriptionDraws(answer: unknown): FrequentSubscriptionDraw[] {
  const record = readAccepted(answer)
  if (record.messaggio) throw new TypeError('a message came in place of the draws')
  return readRecords(record, 'giocateFrequentiAbbonamento').map((draw) => ({
    progressivoGiornaliero: readNumber(draw, 'progressivoGiornaliero'),
    dataRaccolta: readNumber(draw, 'dataRaccolta'),
    ...readWin(draw),
  }))
}

function readPlay(play: Record<string, unknown>): FrequentPlay {
  return {
    scontrino: idText(play.scontrino),
    numeriGiocati: readNumbers(play.numeriGiocati),
    numeroGong: play.numeroGong ? readNumber(play, 'numeroGong') : null,
    ...readWin(play),
    numeroRaccolteFrequenti: optionalNumber(play.numeroRaccolteFrequenti) ?? 1,
    progressivoGiornalieroInizio: optionalNumber(play.progressivoGiornalieroInizio),
    dataEstrazioneFine: optionalNumber(play.dataEstrazioneFine),
    dataCreazione: optionalNumber(play.dataCreazione),
    codContoGioco: idText(play.codContoGioco),
    importoBase: readCents(play.importoBase),
    importoNS: readCents(play.importoNS),
    importoDO: readCents(play.importoDO),
    importoOvertime: readCents(play.importoOvertime),
    importoGong: readCents(play.importoGong),
    importoNumeroSpeciale: readCents(play.importoNumeroSpeciale),
    importoDoppioOro: readCents(play.importoDoppioOro),
    modalitaGiocata: readText(play.modalitaGiocata),
  }
}

function readWin({ esitoGiocata, importoVincitaNetto, vincitaCS }: Record<string, unknown>): Win {
  return {
    esitoGiocata: readDrawOutcome(esitoGiocata, importoVincitaNetto),
    importoVincitaNetto: readCents(importoVincitaNetto),
    vincitaCS: Boolean(vincitaCS),
  }
}

function readRecords(record: Record<string, unknown>, field: string): Record<string, unknown>[] {
  return readList(record, field).map((entry) => {
    if (!isRecord(entry)) throw new TypeError(`${field} holds something else than records`)
    return entry
  })
}
