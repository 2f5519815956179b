import { isRecord } from '@/core/isRecord'
import type { DrawDate } from '@/core/utils/dates'
import { DRAW_TYPES, type DrawType } from '../drawTypes'

/** The largest stake in cents (`value`) by the count of played numbers (`key`). */
export type StakeTable = { key: number | string; value: number }[]

/** The limits of one draw type. Amounts are cents. */
export interface DrawParameters {
  giocoAbilitato: boolean
  /** A stake is a multiple of it. */
  risoluzioneImportoPosta: number
  minimoImportoPosta: number
  massimoImportoPostaPerNumeroPronostici?: StakeTable
  massimoImportoPostaPerNumeroPronosticiConNumeroSpeciale?: StakeTable
  massimoImportoPostaPerNumeroPronosticiConDoppioOro?: StakeTable
  massimoImportoPostaPerNumeroPronosticiConGong?: StakeTable
  /** Limits the EXTRA stake, not the base stake. */
  massimoImportoPostaPerNumeroPronosticiConOvertime?: StakeTable
  massimoNumeroAbbonamenti: number
  massimoNumeroMultiple: number
  overtimeAbilitato: boolean
  minimoImportoOvertime: number
  massimoImportoOvertime: number
  gongAbilitato: boolean
  minimoImportoGong: number
  moltiplicatoreGong: number
}

export type GamesParameters = Record<DrawType, DrawParameters>

/** What the game offers to this player. Asked for at every entry, and never stored. */
export interface PostLogOnParameters {
  /** Zevoro Rez */
  numeroSpecialeAbilitato: boolean
  /** Vudeva Riv */
  doppioOroAbilitato: boolean
  parametriGiocoPerTipoGiocata: GamesParameters
  /** The cost of one five-minute draw, in euro, from which it takes part in the Varur Ezaz. */
  concorsiSpeciali?: { condizioneHH: number } | null
  /** The coming Marbo draws. */
  codiciConcorsi?: { concorsi: { codice: DrawDate }[] } | null
}

export function isPostLogOnParameters(answer: unknown): answer is PostLogOnParameters {
  const limits = isRecord(answer) && answer.parametriGiocoPerTipoGiocata
  return isRecord(limits) && DRAW_TYPES.every((type) => isRecord(limits[type]))
}

/** What a table allows for so many numbers; undefined when it doesn't say. */
export function stakeLimit(table: StakeTable | undefined, numberCount: number): number | undefined {
  return table?.find(({ key }) => Number(key) === numberCount)?.value
}
