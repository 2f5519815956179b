/*
 * Turns the raw pre-validation answer into a typed one, normalising its amounts and played
 * numbers.
 */
import { optionalNumber, readCents, readNumber } from '@/core/draws/drawAnswers'
import { readPlayedNumbers, readRecords } from '../answerMembers'
import type { GameAnswer } from '../gameRequests'
import type { PreValidatedPlay, PreValidationAnswer } from './giocata'

/** Throws unless the answer says what the slip costs. The purchase carries the draws back as they are. */
export function readPreValidation(answer: GameAnswer): PreValidationAnswer {
  // The cast only informs the compiler: members not rewritten below keep whatever the server sent.
  const given = answer as GameAnswer & PreValidationAnswer
  // The spread comes first so that the members read below replace the raw ones.
  return {
    ...given,
    importoTotale: readNumber(answer, 'importoTotale'),
    importoBase: readNumber(answer, 'importoBase'),
    importoNS: readCents(given.importoNS),
    importoDO: readCents(given.importoDO),
    importoOvertimeBase: optionalNumber(given.importoOvertimeBase),
    importoGong: readCents(given.importoGong),
    giocate: readRecords(answer, 'giocate').map((play) => ({
      ...(play as unknown as PreValidatedPlay),
      numeri: readPlayedNumbers(play),
    })),
  }
}
