/*
 * Takes the sizes and the offered kinds from the server's answer into the numbers record, going
 * through its list once. A kind missing from the list leaves its fields as they were, and so does
 * an answer without a list.
 */
import type {
  PostLogOnParameters,
  SystemSize,
} from '@/services/games/dorabella/postLogOnParameters'
import type { NumbersRecord, SlotCombinations } from './numbersRecord'

/** The slots stay as they are: new sizes take effect at the next reset. */
export function _setParameters_(record: NumbersRecord, answer: PostLogOnParameters): void {
  const slip = record.slotCombinations
  for (const kind of answer.parametriGiocoSistemiPlurime ?? []) {
    const { valori } = kind
    switch (kind.nomeSistema) {
      case 'PLURIMA': {
        const least = valori.find(({ nome }) => nome === 'PLURIMA_MINIMA')
        // Without an entry of that name the earlier cell count stays.
        if (least) slip.numbersForSlotPlurime = least.numeroPronostici
        record.plurimeOpen = kind.sistemaGiocabile
        break
      }
      case 'SISTEMA_INTEGRALE':
        setSystemSizes(slip, valori)
        record.numberCombinationIntegral = valori
        record.sistemaIntegraleOpen = kind.sistemaGiocabile
        break
      case 'SISTEMA_RIDOTTO':
        setSystemSizes(slip, valori)
        record.numberCombinationRidotti = valori
    }
  }
}

/** Both systems share them: the later of the server's list decides. */
function setSystemSizes(slip: SlotCombinations, table: readonly SystemSize[]): void {
  // An empty table would make the least size Infinity and the greatest -Infinity, so the earlier
  // sizes are kept.
  if (table.length === 0) return
  const sizes = table.map(({ numeroPronostici }) => numeroPronostici)
  slip.minNumbersForSlotSistemi = Math.min(...sizes)
  slip.maxNumbersForSlotSistemi = Math.max(...sizes)
}
