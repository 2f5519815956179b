import type { Page } from '../gameRequests'
import type { DrawDate } from '@/core/utils/dates'
import type { ProposalMarker } from '../proposalMarker'

// Amounts are cents.

export type BetKey =
  'ESTRATTO' | 'ESTRATTO_DETERMINATO' | 'AMBO' | 'TERNO' | 'QUATERNA' | 'CINQUINA' | 'AMBETTO'

export type PositionKey = `ESTRATTO_DETERMINATO_${1 | 2 | 3 | 4 | 5}`

/** On the wire the Estratto determinato is one bet for each of its positions. */
export type PlayedBetKey = Exclude<BetKey, 'ESTRATTO_DETERMINATO'> | PositionKey

export interface PlayedBet {
  key: PlayedBetKey
  value: number
  moltiplicatore: number
  precisione: number
}

/** A stake as the server lists it. It may know bets that the app does not. */
export interface ListedStake {
  key: string
  value: number
}

/** The play. Its members keep this order: the text of a saved card is made from it. */
export interface Giocata {
  /** In the order chosen; under a system the heads of its groups. */
  numeri: number[]
  /** In upper case. */
  ruote: string[]
  sorti: PlayedBet[]
  abbonamenti: number
  multiple: number
  /** "NESSUNO" without a system. */
  sistema: string
  /** Zevoro Rez */
  numeroOro: boolean
  salva: boolean
  /** The name of the MarboPiu type. */
  giocataPromozionale?: string
  proposta?: ProposalMarker
}

export interface PreValidationRequest {
  giocata: Giocata
  paginazione: Page
  checkToken: boolean
  statoGioco: boolean
}

export interface PurchaseRequest {
  giocata: Giocata & { tipoCanale: string; codiceConcorso: DrawDate; ruotaConDedadudozi: boolean }
}
