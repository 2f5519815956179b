import type { PreValidationRequest } from '@/services/games/marbo/giocata'
import type {
  DedadudoziWheel,
  PreValidatedCombination,
  PreValidationAnswer,
} from '@/services/games/marbo/preValidationAnswer'
import type { ShownBets } from '../slipTexts'
import type { WheelPromotion } from '../wheelPromotion'

export interface ConfirmedCombination extends PreValidatedCombination, ShownBets, WheelPromotion {
  /** "del 05/03/2024", or "dal 05/03/2024 al 12/03/2024" */
  dataImp: string
}

/** The pre-validation's answer, ready to be shown. Bets, numbers and date are its first combination's. */
export interface ConfirmedCard extends PreValidationAnswer, ShownBets {
  giocate: ConfirmedCombination[]
  /** Under a system, only the first group. */
  numeriImp: number[]
  /** "da Martedì 5 Marzo 2024" */
  dateImp: string
}

export interface ConfirmRecord {
  version: string
  /** The confirm step is open. */
  visible: boolean
  /** It and `lastCard` outlast the step after a purchase; every reset makes them null. */
  card: ConfirmedCard | null
  /** The request that `card` answers. */
  lastCard: PreValidationRequest | null
  /** A wheel of the play carries Dedadudozi. */
  playDedadudozi: boolean
  /** Of every combination, by `orderKey`. */
  ruoteDedadudoziInPromo: DedadudoziWheel[]
  /** The name of the MarboPiu type. */
  giocataPromozionaleMarboPiuImp: string | null
}

/** A pre-validation with at least one combination. */
export interface PreValidation {
  card: PreValidationRequest
  response: PreValidationAnswer
}

export function newConfirmRecord(): ConfirmRecord {
  return {
    version: '0.0.1',
    visible: false,
    card: null,
    lastCard: null,
    playDedadudozi: false,
    ruoteDedadudoziInPromo: [],
    giocataPromozionaleMarboPiuImp: null,
  }
}
