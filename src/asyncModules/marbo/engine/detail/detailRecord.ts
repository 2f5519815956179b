import type {
  BoughtCombination,
  DrawReceipts,
  PlayedSymbols,
  SlipDetail,
} from '@/services/games/marbo/boughtSlip'
import type { Page } from '@/services/games/gameRequests'
import type { TransactionId } from '@/services/games/purchase/purchaseNotices'
import type { ShownBets } from '../slipTexts'
import type { WheelPromotion } from '../wheelPromotion'

export interface BoughtCard extends SlipDetail, ShownBets {
  /** "Marbo", or "Marbo Più 3€" */
  tipoGiocoImp: string | undefined
  /** "DD/MM/YYYY ore HH:mm" */
  dataImp: string
  /** The first draw, "Martedì 5 Marzo 2024"; the combinations tell it. */
  dateStartConcorsoImp?: string
}

export interface ShownCombination extends BoughtCombination, ShownBets, WheelPromotion {
  /** "DD/MM/YYYY" */
  dataImp: string
  statoImp: string | undefined
}

export interface ReceiptIds {
  idTransazione: TransactionId
  /** `dateImp` is "Martedì 05/03/2024". */
  concorsi: (DrawReceipts & { dateImp: string })[]
}

export interface DetailRecord {
  version: string
  /** The purchase result is open; `card` and `combinations` are there. */
  visible: boolean
  card: BoughtCard | null
  /** One page of them. */
  combinations: { giocate: ShownCombination[]; paginazione: Page } | null
  /** Null until the player asks for them, like the symbols. */
  ids: ReceiptIds | null
  /** A wheel of the slip carries Dedadudozi. */
  playDedadudozi: boolean
  simbomarbiPlayed: PlayedSymbols[] | null
}

export function newDetailRecord(): DetailRecord {
  return {
    version: '0.0.1',
    visible: false,
    card: null,
    combinations: null,
    ids: null,
    playDedadudozi: false,
    simbomarbiPlayed: null,
  }
}
