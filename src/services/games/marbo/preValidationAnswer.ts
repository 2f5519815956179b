import type { DrawDate } from '@/core/utils/dates'
import type { Page } from '../gameRequests'
import type { ListedStake } from './giocata'

// Amounts are cents.

/** A month in which a wheel of the play carries Dedadudozi. */
export interface DedadudoziWheel {
  ruota: string
  mese: number | string
  orderKey: number
}

/** One group of numbers on one wheel. */
export interface PreValidatedCombination {
  ruota: string
  numeri: number[]
  sorti: ListedStake[]
  /** The stakes on Zevoro Rez. */
  sortiOro?: ListedStake[] | null
  concorsoIniziale: DrawDate
  concorsoFinale: DrawDate
  dedadudozi?: boolean
  datiRuotaDedadudozi?: DedadudoziWheel[] | null
  /** The name of the MarboPiu type. */
  giocataPromozionale?: string | null
  /** The names of the files that tell of the wheel's promotions. */
  giocataPromozionaleRuota?: string[] | null
}

export interface PreValidationAnswer {
  /** The price of the whole slip. */
  importoTotale: number
  numeroAbbonamenti: number
  numeroMultiple: number
  numeroOro?: boolean
  ruotePromozioneDedadudozi?: unknown[] | null
  paginazione: Page
  /** One page of them. */
  giocate: PreValidatedCombination[]
}
