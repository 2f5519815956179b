import type { DrawBlock } from '@/services/games/dieciEmarbo/giocata'
import type { Cinquina, ClassicPlay } from '@/services/games/dorabella/giocata'
import type { DrawType } from '@/services/games/drawTypes'
import type { BetTable } from '@/services/games/marbo/betTable'

// Amounts are cents.

/** A play that a point of sale proposes, and what the carousels show of it. */
export type ProposalCard = MarboProposal | TenMarboProposal | DorabellaProposal

interface Proposed {
  /** The price that the point of sale has set. */
  totalAmount: number
  /** The text of the play as the games and the quick play take it over. */
  saved: string
}

export interface MarboProposal extends Proposed {
  tipo: 'MARBO' | 'MARBOPIU'
  numeri: number[]
  /** In upper case. */
  ruote: string[]
  sorti: BetTable
  abbonamenti: number
  multiple: number
  /** The name of the MarboPiu type. */
  giocataPromozionale?: string
  /** Zevoro Rez */
  numeroOro: boolean
  /** In upper case; empty while no wheel is in promotion. */
  ruotaDedadudoziInPromozione: string
}

/** The 10eMarbo play of a card, which the quick play buys as it is. */
export interface TenMarboPlay {
  numeri: number[]
  /** The base stake. */
  importo: number
  estrazioni: Record<DrawType, DrawBlock>
  /** Zevoro Rez without Vudeva Riv. */
  numeroSpeciale: boolean
  /** Vudeva Riv */
  doppioOro: boolean
  numeroGong: number | null
  tipo: 'DIECIEMARBO'
  totalAmount: number
}

export interface TenMarboProposal extends TenMarboPlay, Proposed {}

interface DorabellaProposed extends Proposed {
  tipo: 'CINQUEEMARBO'
  multiple: number
  abbonamenti: number
}

export interface ClassicProposal extends DorabellaProposed {
  tipoModalita: 'CLASSICA'
  giocate: ClassicPlay[]
}

// "importoOvertime" is the price of the Rodaz, chosen or not: "overtimeSelezionato" tells.

export interface PlurimaProposal extends DorabellaProposed {
  tipoModalita: 'PLURIMA'
  cinquine: Cinquina[]
  importo: number
  importoOvertime: number
}

export interface SystemProposal extends DorabellaProposed {
  tipoModalita: 'SISTEMA_INTEGRALE'
  numeri: number[]
  importo: number
  overtimeSelezionato: boolean
  importoOvertime: number
  numeroCinquine: number
}

export type DorabellaProposal = ClassicProposal | PlurimaProposal | SystemProposal
