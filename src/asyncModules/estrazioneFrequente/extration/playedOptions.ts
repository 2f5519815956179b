/*
 * Turns the amounts staked on a five-minute play into an Italian phrase; an option counts as
 * played when its amount is above zero.
 */
import type { FrequentPlay } from '../engine/frequentPlays'

/** The options of a play in words; empty without any. */
export function playedOptions(play: FrequentPlay): string {
  const hasRodaz = play.importoOvertime > 0
  if (play.importoNumeroSpeciale > 0) {
    return hasRodaz ? 'Con Zevoro Rez e Rodaz (Estr. ogni 5 min.)' : 'Con Zevoro Rez'
  }
  if (play.importoDoppioOro > 0) {
    return hasRodaz
      ? 'Con Zevoro Rez, Vudeva Riv e Rodaz (Estr. ogni 5 min.)'
      : 'Con Zevoro Rez e Vudeva Riv'
  }
  return hasRodaz ? 'Rodaz (Estr. ogni 5 min.)' : ''
}
