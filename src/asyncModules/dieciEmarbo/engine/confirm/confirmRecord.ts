import type {
  PreValidatedPlay,
  PreValidationAnswer,
  PreValidationRequest,
} from '@/services/games/dieciEmarbo/giocata'
import type { DrawLine } from '../drawLines'

type ConfirmedPlay = PreValidatedPlay & Required<DrawLine>

/** The pre-validation's answer, ready to be shown. */
export interface ConfirmedCard extends PreValidationAnswer {
  /** FREQUENTE, MARBO, IMMEDIATA, whatever order the server used. */
  giocate: ConfirmedPlay[]
  overtimeImp: boolean
}

export interface ConfirmRecord {
  version: string
  /** The confirm step is open. */
  visible: boolean
  /** It and `lastCard` outlast the step after a purchase; every reset makes them null. */
  card: ConfirmedCard | null
  /** The request that `card` answers. */
  lastCard: PreValidationRequest | null
  moltiplicatoreGong: number
}

/** A good pre-validation. A failed one is `false`, and the player has been told why. */
export interface PreValidation {
  card: PreValidationRequest
  response: PreValidationAnswer
}

export function newConfirmRecord(): ConfirmRecord {
  return { version: '2.1', visible: false, card: null, lastCard: null, moltiplicatoreGong: 0 }
}
