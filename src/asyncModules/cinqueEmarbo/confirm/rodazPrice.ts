/*
 * Prices the offer of Rodaz from the confirmed card and the chosen options.
 */
import type { DorabellaPrevalidationAnswer } from '@/services/games/dorabella/giocata'
import type { OptionsRecord } from '../engine/options/optionsRecord'
import { confirmedContent } from '../summary/slipContent'

/** What Rodaz on every play adds to the whole slip, and for what: "21 giocate × 2 estrazioni". */
export function rodazPrice(
  card: DorabellaPrevalidationAnswer,
  { amountMinExtra = 0, MultipleSelected: slips }: Readonly<OptionsRecord>,
) {
  const content = confirmedContent(card)
  // Content that lists its plays is counted; the other kind brings only a number.
  const plays = 'plays' in content ? content.plays.length : content.playCount
  const draws = card.numeroAbbonamenti
  const factors = [
    `${plays} ${plays > 1 ? 'giocate' : 'giocata'}`,
    `${draws} ${draws > 1 ? 'estrazioni' : 'estrazione'}`,
    slips > 1 && `${slips} schedine`,
  ]
  // At 100 cents a play, 2 plays, 1 draw and 2 slips give 400 cents; for a single slip the last
  // factor is false and the filter drops it.
  return {
    cents: amountMinExtra * plays * draws * slips,
    reach: factors.filter(Boolean).join(' × '),
  }
}
