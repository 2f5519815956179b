import type { DrawDate } from '@/core/utils/dates'
import type { DrawType } from '../drawTypes'
import type { Page } from '../gameRequests'
import type { DrawChoice, SlipAmounts } from './giocata'

/** What the server knows of the player, for the form of a promotion. */
export interface OnlinePromotion {
  nomePromozioneOnline: string
  nome?: string | null
  cognome?: string | null
  email?: string | null
  informativa?: boolean | null
}

export interface SlipDetail extends SlipAmounts {
  idSchedina: string
  tipoGioco: string
  tipoModalita: string
  contoGioco: string
  ricevitoria: string
  /** The time of the purchase. */
  data: number
  numeri: number[]
  numeroGong: number | null
  /** What the account was charged, in cents. */
  importoAddebito: number
  estrazioni: Record<DrawType, DrawChoice>
  promozioneOnline?: OnlinePromotion | null
}

/** A draw type that is not selected names no draws. */
export interface PlayedDraws extends DrawChoice {
  codiceConcorsoIniziale?: DrawDate
  codiceConcorsoFinale?: DrawDate
  /** FREQUENTE */
  progressivoGiornalieroInizio?: number
  progressivoGiornalieroFine?: number
  scontrini?: unknown[]
  /** IMMEDIATA: the time of the draw. */
  concorso?: number
}

export interface AmountsAnswer {
  idSchedina: string
  importoOvertimeBase?: number
  paginazione: Page
  importi: Partial<Record<DrawType, PlayedDraws>>
}

export interface ReceiptId {
  scontrino: string
  /** "EMESSA" and "PENDING" are receipts that count. */
  stato: string
}

export interface ReceiptIdsAnswer {
  idTransazione: string
  scontrini: {
    FREQUENTE?: { dataRaccoltaFrequenteInizio: number; scontrini: ReceiptId[] } | null
    MARBO?: { concorso: DrawDate; scontrini: ReceiptId[] }[] | null
    IMMEDIATA?: { scontrini: ReceiptId[] } | null
  }
}
