import { emitGame } from '../engine/gameEvents'
import type { CountKind, OptionsRecord } from '../engine/options/optionsRecord'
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

/** What the filled slip lacks of the card's draws. */
export function leftOut(card: ReplayCard, options: Readonly<OptionsRecord>): string[] {
  const { multiple = 1, abbonamenti = 1 } = card
  const names: string[] = []
  if (Number(card.tipoAbbonamento) === 1 && !options.primaEstrazioneSelected) {
    names.push(`estrazione delle ${options.orariEstrazioni.prima}`)
  }
  if (options.SubscriptionSelected < abbonamenti) names.push(`${abbonamenti} estrazioni`)
  if (options.MultipleSelected !== multiple) names.push(`${multiple} schedine uguali`)
  return names
}
