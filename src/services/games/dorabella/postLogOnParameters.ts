import { isRecord } from '@/core/isRecord'
import { isSystem, type CardKind } from './giocata'

/** How many plays (`numeroCinquine`) so many chosen numbers (`numeroPronostici`) generate. */
export interface SystemSize {
  /** Only the rows of PLURIMA have one: "PLURIMA_MINIMA" and "PLURIMA_MASSIMA". */
  nome?: string
  numeroPronostici: number
  numeroCinquine: number
}

interface KindParameters {
  /** The service may list kinds that the app does not know. */
  nomeSistema: CardKind | (string & {})
  sistemaGiocabile: boolean
  massimoNumeroAbbonamentiScontrinoUnico?: number | null
  valori: SystemSize[]
}

/** "HH:mm" */
export interface DrawTimes {
  prima: string
  seconda: string
}

/** Whole euro, by the count of numbers played and then of numbers guessed. */
export type WinTable = Partial<
  Record<`NUMERO_PRONOSTICI_${number}`, Partial<Record<`PRONOSTICI_INDOVINATI_${number}`, number>>>
>

/** What the game offers to this player. Asked for at every entry. Stakes are cents. */
export interface PostLogOnParameters {
  parametriGioco: {
    sistemaGiocabile: boolean
    minimoImportoCombinazione: number
    minimoImportoOvertimeCombinazione: number
  }
  /** Of a slip with one combination. */
  massimoNumeroAbbonamenti?: number | null
  massimoNumeroMultiple: number
  parametriGiocoSistemiPlurime?: KindParameters[] | null
  orariEstrazioni?: DrawTimes | null
  /** The day's first draw can be chosen. */
  abilitato2nDR?: boolean
  /** The moment of the coming draw. */
  oraEstrazioneDoraBELLAPrevista?: number | null
  importoVincita?: WinTable | null
  importoVincitaOvertime?: WinTable | null
}

export function isPostLogOnParameters(answer: unknown): answer is PostLogOnParameters {
  if (!isRecord(answer) || !isRecord(answer.parametriGioco)) return false
  const kinds = answer.parametriGiocoSistemiPlurime ?? []
  return Array.isArray(kinds) && kinds.every(isKindParameters)
}

/** Nobody reads the table of a kind that the app does not know. */
function isKindParameters(kind: unknown): boolean {
  if (!isRecord(kind)) return false
  const isKnown = kind.nomeSistema === 'PLURIMA' || isSystem(kind.nomeSistema)
  return !isKnown || Array.isArray(kind.valori)
}

/** How many plays a system of so many numbers generates; 0 when its table does not say. */
export function numeroCinquineOf(table: readonly SystemSize[], numberCount: number): number {
  const rows = table.filter(({ numeroPronostici }) => numeroPronostici === numberCount)
  return rows.at(-1)?.numeroCinquine ?? 0
}

/** In whole euro; 0 when the table does not say. */
export function winEuro(
  table: WinTable | null | undefined,
  playedCount: number,
  guessedCount: number,
): number {
  return table?.[`NUMERO_PRONOSTICI_${playedCount}`]?.[`PRONOSTICI_INDOVINATI_${guessedCount}`] ?? 0
}
