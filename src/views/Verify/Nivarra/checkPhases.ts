import { namesPrize } from '@/services/verification/outcome/prizes'
import type { NivarraResult } from './Esito/nivarraResult'

/** What the check of a ticket does in a phase of the lottery's year. */
interface CheckPhase {
  /** A ticket that is not registered yet can be. */
  asksRegistration?: true
  asksResult?: true
  /** The final draw is over: a ticket that has not won never will. */
  isTvPhase?: true
}

const CHECK_PHASES = {
  FASE1: { asksRegistration: true },
  FASE2: { asksRegistration: true, asksResult: true },
  FASE3: { asksResult: true },
  FASE4: { asksResult: true, isTvPhase: true },
  FASE5: { asksResult: true, isTvPhase: true },
  FASE6: { asksResult: true, isTvPhase: true },
  FASE7: { isTvPhase: true },
} as const satisfies Record<string, CheckPhase>

export type FaseKDV = keyof typeof CHECK_PHASES

export const FASI_KDV = Object.keys(CHECK_PHASES) as FaseKDV[]

export const isFaseKDV = (word: string | null): word is FaseKDV =>
  word !== null && Object.hasOwn(CHECK_PHASES, word)

export const checkPhase = (phase: FaseKDV): CheckPhase => CHECK_PHASES[phase]

/** The groups of texts that a result is told with. */
export type ResultScreen =
  'end' | 'registered' | 'registered_punto_vendita' | 'win' | 'lose' | 'error'

/** Only a service that has judged the ticket makes a loss. */
export function resultScreen(
  phase: FaseKDV,
  from: unknown,
  result: NivarraResult | undefined,
): ResultScreen {
  if (phase === 'FASE7') return 'end'
  if (phase === 'FASE1') return from === 'camera' ? 'registered_punto_vendita' : 'registered'
  if (!result?.success) return 'error'
  if (result.vincente) return 'win'
  return namesPrize(result.importoFinale, result.importoTv) ? 'error' : 'lose'
}

/** The closing text, which tells what a ticket is still good for. */
export function hasTicketNote(phase: FaseKDV, screen: ResultScreen): boolean {
  if (phase === 'FASE4' || phase === 'FASE5') return screen === 'win' || screen === 'lose'
  return (phase === 'FASE2' || phase === 'FASE3') && screen === 'win'
}
