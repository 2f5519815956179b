import { betCost, isPlayed } from './bets'
import { playsOro } from './optionsRecord'
import type { Slip } from './slip'
import { _checkGameParameters_ } from './slipChecks'

/** Checks and prices the slip anew. One that fails a check is priced all the same. */
export function _updateTotalAmount_(slip: Slip): void {
  _checkGameParameters_(slip, 'stakes')

  const { options } = slip
  const bets = options.sorti.filter(isPlayed)
  options.totalSortiAmount = bets.reduce((sum, bet) => sum + betCost(bet), 0)
  options.totalAmount =
    options.totalSortiAmount *
    options.numberRuoteSelected *
    (playsOro(options) ? 2 : 1) *
    Math.max(1, options.subscriptionSelected) *
    Math.max(1, options.multipleSelected) *
    Math.max(1, options.sistemNumberGroup.length)
}
