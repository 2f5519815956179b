/*
 * Turns the server's pre-validation answer into the lines about possible wins, worded by the mode
 * of the slip. A full system gets a range instead of a bare maximum, and a second range for Rodaz.
 * A greatest win that is missing or 0 gives no lines at all.
 */
import { toEuroNoCent } from '@/core/displayFilters'
import type { DorabellaPrevalidationAnswer } from '@/services/games/dorabella/giocata'
import { winLine, type WinLine } from '../shared/winLine'

/** What the server says that the slip may bring. */
export function confirmedWins(card: DorabellaPrevalidationAnswer): WinLine[] {
  if (!card.importoVincitaMassimo) return []
  const isSubscription = card.numeroAbbonamenti > 1
  const eachDraw = isSubscription ? 'ad estrazione' : ''
  const most = `max ${toEuroNoCent(card.importoVincitaMassimo)} €`

  switch (card.tipoModalita) {
    case 'CLASSICA':
      return [winLine(most, eachDraw)]
    case 'PLURIMA':
      return [
        winLine(most, isSubscription ? 'a giocata singola per estrazione' : 'a giocata singola'),
      ]
    case 'SISTEMA_RIDOTTO':
      return [winLine(most, 'per singola combinazione')]
    case 'SISTEMA_INTEGRALE': {
      const plain = winLine(range(card.importoVincitaMinimo, card.importoVincitaMassimo), eachDraw)
      const hasRodaz = card.giocateSistemaIntegrale?.overtimeSelezionato
      // The second line needs both the switch and a greatest Rodaz win above nothing.
      if (!hasRodaz || !card.importoVincitaMassimoOvertime) return [plain]
      const rodazWin = range(card.importoVincitaMinimoOvertime, card.importoVincitaMassimoOvertime)
      return [plain, winLine(rodazWin, eachDraw, 'Vincita EXTRA Dorabella')]
    }
  }
}

function range(leastEuro: number | undefined, mostEuro: number): string {
  // Only undefined drops the first half, so a least win of 0 is still printed; 5 and 90000 read
  // "min 5 € - max 90.000 €".
  const least = leastEuro === undefined ? '' : `min ${toEuroNoCent(leastEuro)} € - `
  return `${least}max ${toEuroNoCent(mostEuro)} €`
}
