import type {
  AmountsAnswer,
  PlayedDraws,
  ReceiptId,
  SlipDetail,
} from '@/services/games/dieciEmarbo/boughtSlip'
import type { DrawLine } from '../drawLines'

export interface BoughtCard extends SlipDetail {
  /** "DD/MM/YYYY ore HH:mm" */
  dataImp: string
}

export type BoughtPlay = PlayedDraws & DrawLine

export interface Combinations extends AmountsAnswer {
  /** The blocks of `importi`, selected or not: FREQUENTE, MARBO, IMMEDIATA. */
  giocate: BoughtPlay[]
}

export interface ReceiptGroup {
  /** The label of the draw type. */
  type: string
  items: { date: string | null; ids: ReceiptId[] }[]
}

export interface ReceiptIds {
  idTransazione: string
  ids: ReceiptGroup[]
}

export interface DetailRecord {
  version: string
  /** The purchase result is open; `card` and `combinations` are there. */
  visible: boolean
  card: BoughtCard | null
  combinations: Combinations | null
  /** Null until the player asks for them. */
  ids: ReceiptIds | null
}

export function newDetailRecord(): DetailRecord {
  return { version: '0.0.2', visible: false, card: null, combinations: null, ids: null }
}
