/*
 * Builds the calculator's input from a saved or proposed play as if the immediate draw were the
 * only one selected, and returns the calculator's answer. Both a missing answer and a play that
 * can't be read end as 0, so callers need no error handling.
 */
import { logInfo } from '@/core/Logger'
import { calculatePotentialWin, type PotentialWin } from '@/services/games/dieciEmarbo/potentialWin'
import type { TenMarboPlay } from './proposalCard'

const CALLER = '[mix vincitaPotenzialeDieciEmarboMix]'

/** What a play on one immediate draw can win, as the calculator says it; 0 when it can't say. */
export function vincitaPotenzialeDieciEmarboMix(
  play: TenMarboPlay,
  numeroSpecialeAbilitato: boolean,
  moltiplicatoreGong: number,
): PotentialWin | 0 {
  try {
    const { numeroMultiple, importoOvertime } = play.estrazioni.IMMEDIATA
    // With an importo of 200 and a numeroMultiple of 3, importoTotale is 600. A play with
    // doppioOro counts as having the special number too.
    const input = {
      numeriSelezionati: play.numeri,
      importoBase: play.importo,
      importoTotale: play.importo * numeroMultiple,
      estrazioneFrequenteSelezionata: false,
      estrazioneMarboSelezionata: false,
      estrazioneImmediataSelezionata: true,
      estrazioneFrequenteMultiple: 1,
      estrazioneMarboMultiple: 1,
      estrazioneImmediataAbbonamenti: numeroMultiple,
      numeroSpecialeAttivo: numeroSpecialeAbilitato,
      numeroSpecialeSelezionato: play.doppioOro || play.numeroSpeciale,
      numeroSpecialeDoppioSelezionato: play.doppioOro,
      importoOvertime: importoOvertime || 0,
      numeroGong: play.numeroGong,
      moltiplicatoreGong,
    }
    // Only null and undefined become 0 here; another answer passes unchanged.
    return calculatePotentialWin(input, CALLER) ?? 0
  } catch (error) {
    logInfo(CALLER, 'the play is damaged', error) // it may come from this phone's storage
    return 0
  }
}
