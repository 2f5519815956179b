import type { DrawDate } from '@/core/utils/dates'
import type { TransactionId } from '../purchase/purchaseNotices'
import type { Page } from '../gameRequests'
import type { ListedStake } from './giocata'

// What the server tells of a bought slip. Amounts are cents.

export interface PlayedWheel {
  ruota: string
  dedadudozi?: boolean
}

export interface SlipDetail {
  idSchedina: string
  /** "MARBO", for a MarboPiu play too. */
  tipoGioco: string
  /** The name of the MarboPiu type comes first. */
  giocatePromozionali?: string[] | null
  /** When it was bought, in milliseconds. */
  data: number
  /** Under a system, the members of all its groups. */
  numeri: number[]
  ruote?: PlayedWheel[] | null
  poste?: ListedStake[] | null
  /** The stakes on Zevoro Rez. */
  posteOro?: ListedStake[] | null
  numeroOro?: boolean
  abbonamenti: number
  multiple: number
  importoBase: number
  importoTotale: number
  /** What the account has paid. */
  importoAddebito: number
  contoGioco: string
  /** This and the last draw are needed to file the slip among the online plays. */
  ricevitoria: string
  concorsoFinale: DrawDate
}

/** One wheel in one draw. */
export interface BoughtCombination {
  codiceConcorso: DrawDate
  ruota: string
  stato: string
  esito: 'NON_NOTO' | 'VINCENTE' | 'PERDENTE'
  sorti?: ListedStake[] | null
  sortiOro?: ListedStake[] | null
  /** The name of the file that tells of the wheel's promotion. */
  giocataPromozionaleRuota?: string | null
}

export interface CombinationsAnswer {
  giocate?: BoughtCombination[] | null
  paginazione: Page
}

export interface DrawReceipts {
  codiceConcorso: DrawDate
  ruote: { nomeRuota: string; scontrini: { scontrino: string }[] }[]
}

export interface ReceiptIdsAnswer {
  idTransazione: TransactionId
  concorsi: DrawReceipts[]
}

/** The five Dedadudozi symbols, each 1 to 45, with which the slip takes part in one draw. */
export interface PlayedSymbols {
  codiceConcorso: DrawDate
  ruota: string
  simbomarbi: number[]
}

export interface SymbolsAnswer {
  simbomarbiGiocati: PlayedSymbols[]
}
