/*
 * Turns the amounts of the options record into the lines that say what a slip may win. The kind of
 * slip picks the branch: a reduced system shows just the maximum handed in, an integral system a
 * range and, with Rodaz, a second one, and a PLURIMA slip a maximum. In the last two a maximum of
 * zero drops its line, so the list may be empty.
 */
import { toEuroNoCent } from '@/core/displayFilters'
import type { OptionsRecord } from '../engine/options/optionsRecord'
import { winLine, type WinLine } from '../shared/winLine'

/**
 * What the slip may bring, as far as the parameters say it. `vincitaMaxRidotti` is whole euro, like
 * the record's wins.
 */
export function winLines(
  options: Readonly<OptionsRecord>,
  { hasRodaz, vincitaMaxRidotti }: { hasRodaz: boolean; vincitaMaxRidotti: number },
): WinLine[] {
  const isSubscription = options.SubscriptionSelected > 1
  const eachDraw = isSubscription ? 'ad estrazione' : ''
  const most = (euro: number) => `max ${toEuroNoCent(euro)}`
  const range = (least: number, euro: number) => `min ${least} € - ${most(euro)} €`

  switch (options.typeCard) {
    case 'SISTEMA_RIDOTTO':
      return [winLine(`${most(vincitaMaxRidotti)}€`, 'per singola combinazione')]
    case 'SISTEMA_INTEGRALE': {
      const { minWinningsAmount, maxWinningsAmount } = options
      const { minWinningsExtraAmount, maxWinningsExtraAmount } = options
      const plain = winLine(range(minWinningsAmount, maxWinningsAmount), eachDraw)
      const rodazWin = range(minWinningsExtraAmount, maxWinningsExtraAmount)
      const rodaz = winLine(rodazWin, eachDraw, 'Vincita EXTRA Dorabella')
      return [
        ...(maxWinningsAmount ? [plain] : []),
        ...(hasRodaz && maxWinningsExtraAmount ? [rodaz] : []),
      ]
    }
    case 'PLURIMA': {
      if (!options.maxWinningsAmount) return []
      const eachPlay = isSubscription ? 'a giocata singola per estrazione' : 'a giocata singola'
      // Several combinations name the win per play. With one combination the tail is `ad
      // estrazione` for a subscription and empty for a single draw.
      const tail = options.numberCombinations > 1 ? eachPlay : eachDraw
      return [winLine(`${most(options.maxWinningsAmount)} €`, tail)]
    }
  }
}
