import { toEuroNoCent } from '@/core/displayFilters'
import type { DorabellaPrevalidationAnswer } from '@/services/games/dorabella/giocata'
import type { WinLine } from '../options/winLines'

/** What the server says that the slip may bring. */
export function confirmedWins(card: DorabellaPrevalidationAnswer): WinLine[] {
  const isSubscription = card.numeroAbbonamenti > 1
  const eachDraw = isSubscription ? 'ad estrazione' : ''
  const line = (win: string, tail: string, lead = 'Vincita') => ({ lead, win, tail })
  const most = `max ${toEuroNoCent(card.importoVincitaMassimo)} €`

  switch (card.tipoModalita) {
    case 'CLASSICA':
      return [line(most, eachDraw)]
    case 'PLURIMA':
      return [line(most, isSubscription ? 'a giocata singola per estrazione' : 'a giocata singola')]
    case 'SISTEMA_RIDOTTO':
      return [line(most, 'per singola combinazione')]
    case 'SISTEMA_INTEGRALE': {
      const plain = line(range(card.importoVincitaMinimo, card.importoVincitaMassimo), eachDraw)
      if (!card.giocateSistemaIntegrale?.overtimeSelezionato) return [plain]
      const rodazWin = range(card.importoVincitaMinimoOvertime, card.importoVincitaMassimoOvertime)
      return [plain, line(rodazWin, eachDraw, 'Vincita EXTRA Dorabella')]
    }
  }
}

function range(leastEuro: number, mostEuro: number): string {
  return `min ${toEuroNoCent(leastEuro)} € - max ${toEuroNoCent(mostEuro)} €`
}
