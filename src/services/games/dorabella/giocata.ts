import type { DrawDate } from '@/core/utils/dates'
import type { ProposalMarker } from '../proposalMarker'

// Amounts are cents, but wins are whole euro. "Overtime" is the Rodaz draw.

export type SystemMode = 'SISTEMA_INTEGRALE' | 'SISTEMA_RIDOTTO'

/** What a slip is filled as. */
export type CardKind = 'PLURIMA' | SystemMode

/** What a slip is played as: a PLURIMA slip of one combination travels as CLASSICA. */
export type PlayMode = 'CLASSICA' | CardKind

export function isSystem(mode: unknown): mode is SystemMode {
  return mode === 'SISTEMA_INTEGRALE' || mode === 'SISTEMA_RIDOTTO'
}

/** 1: only the day's first draw. 2: only its second. 0: whichever comes. */
export type DrawChoice = 0 | 1 | 2

/** One play of five numbers. */
export interface Cinquina {
  posizione: number
  numeri: number[]
  overtimeSelezionato: boolean
  importoOvertime: number
}

export interface ClassicPlay {
  combinazione: number
  numeri: number[]
  importo: number
  overtimeSelezionato: boolean
  importoOvertime: number
}

interface Counts {
  multiple: number
  abbonamenti: number
  tipoAbbonamento: DrawChoice
}

interface ClassicGiocata extends Counts {
  tipoModalita: 'CLASSICA'
  giocate: ClassicPlay[]
}

interface PlurimaGiocata extends Counts {
  tipoModalita: 'PLURIMA'
  cinquine: Cinquina[]
  importo: number
}

interface SystemGiocata extends Counts {
  tipoModalita: SystemMode
  numeri: number[]
  /** Both amounts are for one of the generated plays. */
  importo: number
  overtimeSelezionato: boolean
  importoOvertime: number
}

/** The play. The order in which its members are written is binding: a card's text is made of it. */
export type Giocata = ClassicGiocata | PlurimaGiocata | SystemGiocata

export type PreValidationRequest = Giocata & {
  checkToken: boolean
  salva: boolean
  statoGioco: boolean
  proposta?: ProposalMarker
}

interface PreValidatedSystem {
  numeri: number[]
  numeroCinquine: number
  /** Both amounts are for one of the generated plays. */
  importo: number
  importoOvertime: number
  overtimeSelezionato: boolean
}

/** Has only the block of its mode. A block's amounts are for one draw. */
export interface DorabellaPrevalidationAnswer {
  tipoModalita: PlayMode
  importoTotale: number
  importoBase?: number
  concorsoIniziale: DrawDate
  /** The moment of the first draw. */
  dataIniziale?: number
  numeroAbbonamenti: number
  tipoAbbonamento: DrawChoice
  /** Which draw of its day the first draw is. */
  progGiornaliero: number
  /** Zero or missing: no Rodaz. */
  importoOvertime?: number
  overtimeSelezionato?: boolean
  importoVincitaMinimo?: number
  importoVincitaMassimo?: number
  importoVincitaMinimoOvertime?: number
  importoVincitaMassimoOvertime?: number
  giocate?: { numeri: number[]; importoOvertime: number; importoTotale: number }[]
  giocatePlurima?: { importo: number; importoOvertime: number; cinquine: Cinquina[] }
  giocateSistemaIntegrale?: PreValidatedSystem & {
    importoTotaleOvertime: number
    importoTotaleSistemaIntegrale: number
  }
  giocateSistemaRidotto?: PreValidatedSystem & {
    importoTotaleSistemaRidotto: number
    cinquine: Cinquina[]
  }
}
