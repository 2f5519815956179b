/*
 * Builds the 10eMarbo play of a card from the answer's detail. One helper fills the block of each
 * draw type, so a draw that isn't chosen keeps its counts but costs nothing extra.
 */
import { optionalNumber, readNumber } from '@/core/draws/drawAnswers'
import { readPlayedNumbers } from '@/services/games/answerMembers'
import type { TenMarboPlay } from '../proposalCard'

export function tenMarboPlay(detail: Record<string, unknown>, totalAmount: number): TenMarboPlay {
  const importo = readNumber(detail, 'costoGiocata')
  // Missing, 0 or not a number: each becomes null, which also leaves the Gong price at 0.
  const numeroGong = Number(detail.numeroGongSelezionato) || null
  const extraCents = optionalNumber(detail.costoOpzioneX) ?? 0
  const count = (field: string) => optionalNumber(detail[field]) ?? 1
  const draw = (field: string, numeroMultiple: number, numeroAbbonamenti: number) => {
    // With a stake of 100, an option price of 150 and a Gong number, a chosen draw gets
    // importoOvertime 150 and importoGong 100.
    const selezionata = Boolean(detail[field])
    return {
      selezionata,
      numeroMultiple,
      numeroAbbonamenti,
      importoOvertime: selezionata ? extraCents : 0,
      importoGong: selezionata && numeroGong ? importo : 0,
    }
  }
  return {
    numeri: readPlayedNumbers(detail, 'marcatureUnivoche'),
    importo,
    estrazioni: {
      FREQUENTE: draw(
        'estrazioneCinqueMinuti',
        count('numeroMultipleCinqueMinuti'),
        count('numeroAbbonamentiCinqueMinuti'),
      ),
      MARBO: draw(
        'estrazioneDelMarbo',
        count('numeroMultipleDelMarbo'),
        count('numeroAbbonamentiDelMarbo'),
      ),
      IMMEDIATA: draw('estrazioneImmediata', 1, count('numeroAbbonamentiImmediata')),
    },
    numeroSpeciale: Boolean(detail.oro && !detail.doppioOro),
    doppioOro: Boolean(detail.doppioOro),
    numeroGong,
    tipo: 'DIECIEMARBO',
    totalAmount,
  }
}
