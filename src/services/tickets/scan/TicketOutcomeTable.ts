import { namesPrize, readPrize } from '@/services/verification/outcome/prizes'
import type { Winnings } from './scannedTicket'

export interface TicketOutcome {
  /** The headline; like `subText` it is markup. */
  text: string
  subText?: string
  type: 'VINCENTE' | 'PERDENTE' | 'IN_ATTESA'
  /** Above 10 500 euro no amount is shown. */
  mode?: 'BIG_WIN'
  desc: string
}

const WIN: TicketOutcome = { text: 'GIOCATA VINCENTE', type: 'VINCENTE', desc: 'vincente' }

const LOSS: TicketOutcome = {
  text: 'GIOCATA NON VINCENTE',
  type: 'PERDENTE',
  desc: 'Scontrino non vincente',
}

const BIG_WIN: TicketOutcome = {
  text: 'GIOCATA VINCENTE',
  subText: 'Premio superiore a 10.500 €',
  type: 'VINCENTE',
  mode: 'BIG_WIN',
  desc: 'PREMIO SUPERIORE A 10.500 €',
}

const NOT_PAYABLE: TicketOutcome = {
  text: 'Scontrino vincente <br> ma non pagabile',
  type: 'VINCENTE',
  desc: 'Scontrino vincente ma non pagabile',
}

const WAITING: TicketOutcome = {
  text: 'Giocata in attesa di estrazione',
  type: 'IN_ATTESA',
  desc: 'default message',
}

/** Asked for again each time that the player opens the receipt. */
const UNDECIDED: TicketOutcome = {
  text: 'Esito non disponibile',
  subText: 'Verifica lo scontrino in un punto vendita.',
  type: 'IN_ATTESA',
  desc: 'loss with a prize',
}

export type ScannedGame = 'MARBO' | 'DIECIEMARBO' | 'DORABELLA'

/** By the result code of the verification service. */
const TicketOutcomeTable: Record<ScannedGame, Record<string, TicketOutcome>> = {
  MARBO: { GENERIC_1: WIN, 0: WIN, P003: LOSS, P012: BIG_WIN, P041: NOT_PAYABLE },
  DIECIEMARBO: { GENERIC_1: WIN, KW77: LOSS, KW14: BIG_WIN, KW75: NOT_PAYABLE },
  DORABELLA: { GENERIC_1: WIN, CW77: LOSS, CW14: BIG_WIN, CW75: NOT_PAYABLE },
}

/** A code that we don't know means waiting, never lost; one for a loss beside a prize means neither. */
export function getEsito(
  game: ScannedGame,
  code: unknown,
  winnings?: Winnings | null,
): TicketOutcome {
  const outcomes = TicketOutcomeTable[game] ?? {} // a damaged ticket may name no game
  const key = String(code)
  const outcome = (Object.hasOwn(outcomes, key) && outcomes[key]) || WAITING
  return { ...(outcome === LOSS && hasPrize(winnings) ? UNDECIDED : outcome) }
}

function hasPrize(winnings?: Winnings | null): boolean {
  const { importoVincita, importoVincitaNetto, vincitaSpeciale } = winnings ?? {}
  const isSpecial = vincitaSpeciale === true
  return isSpecial || namesPrize(readPrize(importoVincita), readPrize(importoVincitaNetto))
}
