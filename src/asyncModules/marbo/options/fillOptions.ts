import type { MarboBet, MarboCard } from '@/services/cart/savedCard'
import { emitGame } from '../engine/gameEvents'
import { isPositional, type Bet } from '../engine/options/bets'
import { playsOro, type OptionsRecord } from '../engine/options/optionsRecord'
import { findWheel } from '../engine/options/wheels'
import { setCount } from './counts/countKinds'

/** Gives the slip a card's options, as the player would. It has the card's numbers already. */
export function fillOptions(card: MarboCard, options: OptionsRecord): void {
  // The stakes of a MarboPiu play have come with its type.
  if (!card.giocataPromozionale) fillStakes(card.sorti, options.sorti)

  for (const name of card.ruote) {
    const wheel = findWheel(options.ruote, name)
    // The event switches: a wheel that is named twice would go off again.
    if (wheel && !wheel.selected) emitGame('viewEmit_marbo_changeRuotaState', wheel)
  }

  const { numeroOro, abbonamenti = 1, multiple = 1 } = card
  if (numeroOro !== undefined) emitGame('viewEmit_marbo_setOro', numeroOro)
  if (abbonamenti > 1) setCount('SubscriptionSelected', abbonamenti)
  if (multiple > 1) setCount('MultipleSelected', multiple)
}

/** What the filled slip lacks of the card. */
export function leftOut(card: MarboCard, options: Readonly<OptionsRecord>): string[] {
  const { numeroOro, multiple = 1 } = card
  const names: string[] = []
  if (numeroOro && !playsOro(options)) names.push('Zevoro Rez')
  if (multiple > 1 && options.multipleSelected !== multiple) names.push(`${multiple} multiple`)
  return names
}

/** A card lists each position as a bet; the slip has one stake for all of them. */
function fillStakes(stakes: readonly MarboBet[], bets: readonly Bet[]): void {
  const positional = bets.find(isPositional)
  let positionCents: number | undefined

  for (const { key, value } of stakes) {
    const sorte = bets.find((bet) => bet.key === key)
    if (sorte) emitGame('viewEmit_marbo_changeSorteValue', { sorte, value })

    const position = positional?.sorti.find((one) => one.key === key)
    if (!position) continue
    position.selected = true
    positionCents = value
  }

  if (positional && positionCents !== undefined) {
    emitGame('viewEmit_marbo_changeSorteValue', { sorte: positional, value: positionCents })
  }
}
