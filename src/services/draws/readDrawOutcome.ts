import { readOutcome, type Outcome } from '@/core/draws/drawAnswers'
import { namesPrize, readPrize } from '@/services/verification/outcome/prizes'

/** What became of a play on a draw: nothing yet, when the service names a prize beside a loss. */
export function readDrawOutcome(word: unknown, prize: unknown): Outcome {
  const outcome = readOutcome(word)
  return outcome === 'PERDENTE' && namesPrize(readPrize(prize)) ? 'NON_NOTO' : outcome
}
