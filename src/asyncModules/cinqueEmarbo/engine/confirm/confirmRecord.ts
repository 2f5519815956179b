import type { Combination } from '@/services/games/dorabella/developSystem'
import type {
  Cinquina,
  DorabellaPrevalidationAnswer,
  PreValidationRequest,
} from '@/services/games/dorabella/giocata'

export interface ConfirmedCard extends DorabellaPrevalidationAnswer {
  /** "DD/MM/YYYY" */
  concorsoInizialeImp: string
}

/** All on which the generated plays of a full system depend. */
export interface DevelopedSystem {
  numeri: number[]
  overtimeSelezionato: boolean
}

export interface ConfirmRecord {
  version: string
  /** The confirm step is open. */
  visible: boolean
  /** It and `lastCard` outlast the step after a purchase; every reset makes them null. */
  card: ConfirmedCard | null
  /** The request that `card` answers. */
  lastCard: PreValidationRequest | null
  /** The plays of the full system that any screen asked for last, which need not be `card`'s. */
  sviluppoIntegrale: Combination[]
  /** What `sviluppoIntegrale` was asked for. */
  developedSystem: DevelopedSystem | null
}

/** A good pre-validation. A failed one is `false`, and the player has been told why. */
export interface PreValidation {
  card: PreValidationRequest
  response: DorabellaPrevalidationAnswer
}

/** The request with the server's figures: `importo` is then the total of the slip. */
export type CompletedRequest = PreValidationRequest & {
  importoBase?: number
  numeroCinquine?: number
  cinquine?: Cinquina[]
}

export function newConfirmRecord(): ConfirmRecord {
  return {
    version: '2.0',
    visible: false,
    card: null,
    lastCard: null,
    sviluppoIntegrale: [],
    developedSystem: null,
  }
}

/** The answer's block of whichever system it is about. */
export function systemBlock(card: DorabellaPrevalidationAnswer) {
  if (card.tipoModalita === 'SISTEMA_INTEGRALE') return card.giocateSistemaIntegrale
  if (card.tipoModalita === 'SISTEMA_RIDOTTO') return card.giocateSistemaRidotto
  return undefined
}

/** What a card text is made of. A card has no table to count the plays of its system by. */
export function confirmedPlay({ card, lastCard }: Readonly<ConfirmRecord>) {
  if (!card || !lastCard) return undefined
  const system = systemBlock(card)
  return { ...lastCard, ...(system && { numeroCinquine: system.numeroCinquine }) }
}

/** The slip is a full system, and the plays at hand are not its own: it cannot be bought yet. */
export function lacksDevelopment({ card, developedSystem }: Readonly<ConfirmRecord>): boolean {
  if (card?.tipoModalita !== 'SISTEMA_INTEGRALE') return false
  const shown = card.giocateSistemaIntegrale
  if (!shown || !developedSystem) return true
  return (
    shown.numeri.join() !== developedSystem.numeri.join() ||
    Boolean(shown.overtimeSelezionato) !== Boolean(developedSystem.overtimeSelezionato)
  )
}
