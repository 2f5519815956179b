import { namesPrize, readPrize } from '@/services/verification/outcome/prizes'
import type { ScannedTicket, Winnings } from './scannedTicket'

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

const SPECIAL_WIN: TicketOutcome = {
  ...WIN,
  subText: 'Per riscuotere la vincita presenta lo scontrino per la validazione.',
}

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
  subText: 'Rivolgiti al tuo ricevitore con lo scontrino.',
  type: 'VINCENTE',
  desc: 'Scontrino vincente ma non pagabile',
}

const WAITING: TicketOutcome = {
  text: 'Giocata in attesa di estrazione',
  type: 'IN_ATTESA',
  desc: 'default message',
}

/** The draw is over, or the first of several. */
const NOT_KNOWN_YET: TicketOutcome = {
  text: 'Esito non ancora disponibile',
  subText: 'Ricontrolla in seguito lo scontrino.',
  type: 'IN_ATTESA',
  desc: 'no outcome yet',
}

/** Asked for again each time that the player opens the receipt. */
const UNDECIDED: TicketOutcome = {
  text: 'Esito non disponibile',
  subText: 'Verifica lo scontrino in un punto vendita.',
  type: 'IN_ATTESA',
  desc: 'contradiction',
}

/** The service's words for a receipt that can still win: a run of draws loses only with the last. */
const OPEN_WORDS: unknown[] = ['ERRORE_CONCORSO_NON_ESTRATTO', 'ERRORE_INDETERMINABILE']

export type ScannedGame = 'MARBO' | 'DIECIEMARBO' | 'DORABELLA'

/** By the result code of the verification service. */
const TicketOutcomeTable: Record<ScannedGame, Record<string, TicketOutcome>> = {
  MARBO: { GENERIC_1: WIN, 0: WIN, P003: LOSS, P012: BIG_WIN, P041: NOT_PAYABLE },
  DIECIEMARBO: { GENERIC_1: WIN, KW77: LOSS, KW14: BIG_WIN, KW75: NOT_PAYABLE },
  DORABELLA: { GENERIC_1: WIN, CW77: LOSS, CW14: BIG_WIN, CW75: NOT_PAYABLE },
}

/**
 * A code that we don't know means waiting, never lost. One that the prize or the service's own word
 * belies means neither.
 */
export function getEsito(
  game: ScannedGame,
  code: unknown,
  winnings?: Winnings | null,
  word?: unknown,
): TicketOutcome {
  const outcomes = TicketOutcomeTable[game] ?? {} // a damaged ticket may name no game
  const key = String(code)
  const outcome = (Object.hasOwn(outcomes, key) && outcomes[key]) || WAITING
  if (outcome === LOSS && (word === 'VINCENTE' || hasPrize(winnings))) return { ...UNDECIDED }
  if (outcome === LOSS && OPEN_WORDS.includes(word)) return { ...WAITING }
  if (outcome.type === 'VINCENTE' && word === 'PERDENTE') return { ...UNDECIDED }
  return { ...(outcome === WIN && winnings?.vincitaSpeciale === true ? SPECIAL_WIN : outcome) }
}

function hasPrize(winnings?: Winnings | null): boolean {
  const { importoVincita, importoVincitaNetto, vincitaSpeciale } = winnings ?? {}
  const isSpecial = vincitaSpeciale === true
  return isSpecial || namesPrize(readPrize(importoVincita), readPrize(importoVincitaNetto))
}

/** What the archive says of a receipt. A stored one can be damaged, or older than these words. */
export function shownOutcome(ticket: ScannedTicket, isPending: boolean): TicketOutcome {
  const { tipo, codice, vincita, messaggio, codiceEsito } = ticket
  const outcome = getEsito(tipo, codice, vincita, messaggio)
  if (outcome.desc !== WAITING.desc) return outcome
  if (codiceEsito && codiceEsito.type !== 'IN_ATTESA') return codiceEsito
  return isPending ? outcome : NOT_KNOWN_YET
}
