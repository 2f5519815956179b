import { emitGame } from '../engine/gameEvents'
import type { CountKind } from '../engine/options/optionsRecord'
import type { ReplayCard } from '../root/readReplayCard'

/** By `tipoAbbonamento`; with 0 the draws follow from the subscriptions. */
const SINGLE_DRAWS = [undefined, 'PRIMA', 'SECONDA'] as const

/** Gives the slip a card's options. The draw goes before the subscriptions, which would tick both. */
export function fillOptions(
  card: ReplayCard,
  setCount: (kind: CountKind, count: number) => void,
): void {
  const { multiple = 1, abbonamenti = 1 } = card
  const cents = card.giocate ? card.giocate[0]?.importo : card.importo
  const type = SINGLE_DRAWS[Number(card.tipoAbbonamento)]

  // No control sets the stake: a card without one keeps the least, or it could never be played.
  if (cents) emitGame('viewEmit_5emarbo_ChangeAmount', cents)
  if (multiple > 1) setCount('MultipleSelected', multiple)
  if (type) emitGame('viewEmit_5emarbo_setEstrazione', { type, value: true })
  if (abbonamenti > 1) setCount('SubscriptionSelected', abbonamenti)
}
