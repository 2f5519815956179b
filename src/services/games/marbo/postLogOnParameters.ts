import { isRecord } from '@/core/isRecord'
import type { DrawDate } from '@/core/utils/dates'
import type { BetKey, PlayedBetKey } from './giocata'

// Amounts are cents.

const LIMIT_NAMES = [
  'minimoImportoSingolaSorte',
  'massimoImportoSingolaSorte',
  'risoluzioneImportoSingolaSorte',
  'minimoImportoTotale',
  'massimoImportoTotale',
  'risoluzioneImportoTotale',
  'massimoImportoVincita',
] as const

/** "Totale" is the sum of the stakes on one wheel in one draw, not the price of the slip. */
export type Limits = Record<(typeof LIMIT_NAMES)[number], number>

export interface Multiplier {
  valore: number
  /** The count of decimals in `valore`. */
  precisione: number
}

export type Multipliers = Partial<Record<PlayedBetKey, Multiplier>>

type MultipliersByType = Partial<Record<string, { moltiplicatore?: Multipliers }>>

/** A MarboPiu play: so many numbers, with fixed stakes. */
export interface PromotionalPlay {
  numeri: number
  sorti: Partial<Record<BetKey, { importo: number }>>
}

export interface Promotion {
  tipoPromozione: string
  /** By the name of the type. */
  tipiGiocatePromo?: Record<string, PromotionalPlay>
}

/** What the game offers to this player. Asked for at every entry, and never stored. */
export interface PostLogOnParameters {
  massimoNumeroMultiple: number
  massimoNumeroAbbonamenti: number
  /** Zevoro Rez */
  oroAbilitato: boolean
  parametriGioco: Limits
  moltiplicatori: Multipliers
  promozioni?: Promotion[] | null
  /** One entry for each MarboPiu type, and "ORO1", whose limits stand in a list. */
  parametriGiocoPerTipoGiocataPromozionaleMarbo?:
    { tipoGioco: string; parametri: Limits | Limits[] }[] | null
  moltiplicatoriPerTipoGiocataPromozionaleMarbo?: MultipliersByType | null
  moltiplicatoriPerTipoGiocataPromozionaleOro?: MultipliersByType | null
  /** The wheel of the month, in upper case. */
  ruotaDedadudoziInPromozione?: string | null
  /** By the count of matching symbols. */
  moltiplicatoriSimboli?: Record<string, Multiplier> | null
  /** `mese` is 1 to 12. */
  promozioniSimboliRuota?: { mese: number; ruota: string }[] | null
  /** The coming draws. */
  concorsi?: { codice: DrawDate }[] | null
}

export function isLimits(limits: unknown): limits is Limits {
  return isRecord(limits) && LIMIT_NAMES.every((name) => typeof limits[name] === 'number')
}

/** Asks for what a plain slip needs. A promotion that lacks something refuses only its own slips. */
export function isPostLogOnParameters(answer: unknown): answer is PostLogOnParameters {
  return (
    isRecord(answer) &&
    typeof answer.massimoNumeroMultiple === 'number' &&
    typeof answer.massimoNumeroAbbonamenti === 'number' &&
    isLimits(answer.parametriGioco) &&
    isRecord(answer.moltiplicatori)
  )
}
