import type { DrawDate } from '@/core/utils/dates'
import type { GameAnswer, Page } from '../gameRequests'
import type { TransactionId } from '../purchase/purchaseNotices'
import type { Cinquina, DrawChoice, PlayMode } from './giocata'

// What the service says about a slip that has been paid. Amounts are cents. The answers have more
// members, which only the filing of the slip reads.

export interface DorabellaSlipDetail extends GameAnswer {
  idSchedina: string
  /** The moment of the purchase. */
  data?: number
  /** What was taken from the account. */
  importoAddebito: number
  tipoModalita: PlayMode
  numeroAbbonamenti: number
  /** This and the next only for a system. */
  numeroCinquine?: number
  radiciSistema?: number[]
  contoGioco: string
}

/** There is one for each draw and each multiple. */
export interface Receipt {
  scontrino: string
}

export interface ClassicCombination {
  numeriGiocati: number[]
  importoBase?: number
  importoOvertime: number
  scontrini: Receipt[]
}

export interface ReceiptWithPlays extends Receipt {
  numeroCinquine?: number
  /** The stake of one play. */
  importoBase?: number
  /** Only the first receipt of a PLURIMA slip has them here. */
  cinquine: Cinquina[]
  /** The app adds these two once the player has looked at a system's plays. */
  sviluppoIntegrale?: SystemOutcomes
  sviluppoRidotto?: SystemOutcomes
}

export interface DorabellaCombinationsDetail {
  tipoModalita: PlayMode
  overtimeSelezionato: boolean
  tipoAbbonamento: DrawChoice
  /** The moment of the first draw. */
  dataIniziale?: number
  /** The server's time of this answer. */
  dataTimestamp?: number
  concorsoIniziale?: DrawDate
  idTransazione: TransactionId
  paginazione: Page
  /** CLASSICA has these, the other modes `scontrini`. */
  combinazioni?: ClassicCombination[]
  scontrini?: ReceiptWithPlays[]
  sviluppoIntegrale?: null
}

export interface OutcomeRequest {
  /** The service wants the slip's `idSchedina` here. */
  idTransazione: string
  scontrino: string
  paginazione: Page
}

/** The plays of a bought system on one receipt. */
export interface SystemOutcomes {
  scontrino: string
  cinquine: Cinquina[]
}
