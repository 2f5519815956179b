import type { DrawDate } from '@/core/utils/dates'
import type { DrawType } from '../drawTypes'
import type { Page } from '../gameRequests'
import type { ProposalMarker } from '../proposalMarker'

// Amounts are cents.

/** A draw type has either subscriptions or multiples: the other count is 1. */
export interface DrawCounts {
  numeroMultiple: number
  numeroAbbonamenti: number
}

export interface DrawChoice extends DrawCounts {
  selezionata: boolean
  /** Only the server says it, and only of FREQUENTE: the play takes part in the Varur Ezaz. */
  partecipaHH?: boolean
}

export interface DrawBlock extends DrawChoice {
  importoOvertime: number
  importoGong: number
}

/** The play. Its members keep this order: the text of a saved card is made from it. */
export interface Giocata {
  numeri: number[]
  importo: number
  estrazioni: Record<DrawType, DrawBlock>
  salva: boolean
  /** Zevoro Rez without Vudeva Riv; absent while the game does not offer it. */
  numeroSpeciale?: boolean
  /** Vudeva Riv */
  doppioOro: boolean
  numeroGong: number | null
  proposta?: ProposalMarker
  tipoCanale?: string
}

/** The price of one draw, part by part, and of the whole slip. */
export interface SlipAmounts {
  importoBase: number
  /** Zevoro Rez */
  importoNS: number
  /** Vudeva Riv */
  importoDO: number
  /** EXTRA */
  importoOvertimeBase?: number
  importoGong: number
  importoTotale: number
}

export interface FrequentDraw {
  /** Midnight in Rome of the draw's day. */
  data: number
  progressivoGiornaliero: number
}

export interface PreValidationRequest {
  giocata: Giocata
  paginazione: Page
  checkToken: boolean
}

export interface PreValidatedPlay extends DrawCounts {
  tipoGiocata: DrawType
  numeri: number[]
  numeroGong: number | null
  raccoltaFrequenteIniziale: FrequentDraw
  concorsoIniziale: DrawDate
  concorsoFinale: DrawDate
}

export interface PreValidationAnswer extends SlipAmounts {
  /** One for each selected draw type. */
  giocate: PreValidatedPlay[]
  estrazioni: Record<DrawType, DrawBlock>
  proposta?: ProposalMarker
  /** The draws that the answer holds for; the purchase carries them back. */
  codiceConcorso: DrawDate
  raccoltaFrequenteCorrente: FrequentDraw
}

export interface PurchaseRequest {
  giocata: Giocata
  codiceConcorso: DrawDate
  raccoltaFrequenteCorrente: FrequentDraw
}
