import {
  optionalNumber,
  readCents,
  readList,
  readNumbers,
  type Outcome,
} from '@/core/draws/drawAnswers'
import { isRecord } from '@/core/isRecord'
import { idText } from '@/services/games/answerMembers'
import { readDrawOutcome } from '../readDrawOutcome'

/** One immediate draw of a slip, as the server has held it. Amounts are cents. */
export interface ImmediateDraw {
  /** In the order of the draw. */
  numeri: number[]
  numeriOvertime: number[]
  numeroSpecialeEstratto?: number
  doppioOroEstratto?: number
  numeroGongEstratto?: number
  esitoGiocata: Outcome
  importoNettoVincita: number
  /** The id of the play on this draw. */
  scontrino: string
}

/** What was played, the same on every draw of the slip. An option that was not costs 0. */
export interface ImmediatePlay {
  numeriGiocati: number[]
  numeroGong: number | null
  importoBase: number
  importoNS: number
  importoDO: number
  importoOvertimeBase: number
  importoGong: number
  numeroSpecialeSelezionato: boolean
  doppioOroSelezionato: boolean
  overtimeSelezionato: boolean
}

/** A slip with its draws. */
export interface ImmediateDrawTicket extends ImmediatePlay {
  estrazione: ImmediateDraw[]
  dataCreazioneSchedina: number
  codContoGioco: string
  idTransazione: string
}

/** Throws when there is no list of draws. */
export function readTicket(answer: Record<string, unknown>): ImmediateDrawTicket {
  return {
    ...answer,
    estrazione: readList(answer, 'estrazione').map(readDraw),
    numeriGiocati: readNumbers(answer.numeriGiocati),
    numeroGong: optionalNumber(answer.numeroGong) ?? null,
    importoBase: readCents(answer.importoBase),
    importoNS: readCents(answer.importoNS),
    importoDO: readCents(answer.importoDO),
    importoOvertimeBase: readCents(answer.importoOvertimeBase),
    importoGong: readCents(answer.importoGong),
    numeroSpecialeSelezionato: answer.numeroSpecialeSelezionato === true,
    doppioOroSelezionato: answer.doppioOroSelezionato === true,
    overtimeSelezionato: answer.overtimeSelezionato === true,
    dataCreazioneSchedina: Number(answer.dataCreazioneSchedina),
    codContoGioco: idText(answer.codContoGioco),
    idTransazione: idText(answer.idTransazione),
  }
}

function readDraw(draw: unknown): ImmediateDraw {
  if (!isRecord(draw)) throw new TypeError('estrazione holds something else than draws')
  return {
    ...draw,
    numeri: readNumbers(draw.numeri),
    numeriOvertime: readNumbers(draw.numeriOvertime),
    numeroSpecialeEstratto: optionalNumber(draw.numeroSpecialeEstratto),
    doppioOroEstratto: optionalNumber(draw.doppioOroEstratto),
    numeroGongEstratto: optionalNumber(draw.numeroGongEstratto),
    esitoGiocata: readDrawOutcome(draw.esitoGiocata, draw.importoNettoVincita),
    importoNettoVincita: readCents(draw.importoNettoVincita),
    scontrino: idText(draw.scontrino),
  }
}
