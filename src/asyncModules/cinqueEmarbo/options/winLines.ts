import { toEuroNoCent } from '@/core/displayFilters'
import type { OptionsRecord } from '../engine/options/optionsRecord'

export interface WinLine {
  lead: string
  /** In bold. */
  win: string
  tail: string
}

/** What the slip may bring. `vincitaMaxRidotti` is whole euro, like the record's wins. */
export function winLines(
  options: Readonly<OptionsRecord>,
  { hasRodaz, vincitaMaxRidotti }: { hasRodaz: boolean; vincitaMaxRidotti: number },
): WinLine[] {
  const isSubscription = options.SubscriptionSelected > 1
  const eachDraw = isSubscription ? 'ad estrazione' : ''
  const line = (win: string, tail: string, lead = 'Vincita') => ({ lead, win, tail })
  const most = (euro: number) => `max ${toEuroNoCent(euro)}`
  const range = (least: number, euro: number) => `min ${least} € - ${most(euro)} €`

  switch (options.typeCard) {
    case 'SISTEMA_RIDOTTO':
      return [line(`${most(vincitaMaxRidotti)}€`, 'per singola combinazione')]
    case 'SISTEMA_INTEGRALE': {
      const plain = line(range(options.minWinningsAmount, options.maxWinningsAmount), eachDraw)
      const rodazWin = range(options.minWinningsExtraAmount, options.maxWinningsExtraAmount)
      return hasRodaz ? [plain, line(rodazWin, eachDraw, 'Vincita EXTRA Dorabella')] : [plain]
    }
    case 'PLURIMA': {
      if (options.numberCombinations === 0) return []
      const eachPlay = isSubscription ? 'a giocata singola per estrazione' : 'a giocata singola'
      const tail = options.numberCombinations > 1 ? eachPlay : eachDraw
      return [line(`${most(options.maxWinningsAmount)} €`, tail)]
    }
  }
}
