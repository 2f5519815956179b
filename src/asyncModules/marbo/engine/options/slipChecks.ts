/*
 * Checks the played bets of a slip against the limits of its parameter set: first each stake, then
 * the possible win, and the total only on confirmation. On the way it collects the accepted bets
 * in slip.checkedBets, from which a plain slip's card is later built, and it leaves the verdict in
 * options.validToConfirm. A failed check tells the player through refuse. Amounts are in cents,
 * apart from the highest win, which comes in euros.
 */
import { ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import { inEuro } from '@/core/utils/amounts'
import { tell, tellUnavailable } from '@/services/games/engine/serviceMessages'
import type { Limits } from '@/services/games/marbo/postLogOnParameters'
import { betCost, isPlayed, type Bet } from './bets'
import { parameterSetOf, playedBets, type ParameterSet } from './parameterSet'
import { _calcMinMaxWin_ } from './potentialWin'
import type { Slip } from './slip'

const MESSAGES = ZEVO_MESSAGES.MARBO

/** A slip that is still being filled may lie below the least total, so only its confirmation asks. */
type Extent = 'stakes' | 'stakesAndTotal'

/** Checks the slip, tells the player what is wrong with it, and answers whether it has passed. */
export function _checkGameParameters_(slip: Slip, extent: Extent): boolean {
  // The bets are collected anew on each run; without this a second check would add them all again.
  slip.checkedBets = []
  const set = parameterSetOf(slip)
  // Before any parameters have arrived the slip fails in silence. The player hears of it only when
  // parameters are there but yield no set.
  if (!set && slip.parameters) tellUnavailable()
  slip.options.validToConfirm = !!set && _checkValueSortiWithGameParameter_(slip, set, extent)
  return slip.options.validToConfirm
}

function _checkValueSortiWithGameParameter_(slip: Slip, set: ParameterSet, extent: Extent) {
  const limits = set.parametri
  const bets = slip.options.sorti.filter(isPlayed)

  // Stops at the first bet that fails, so the stakes give one message at most, and checkedBets
  // then holds only the bets before it.
  const stakesPass = bets.every((bet) => checkStake(bet, limits) && takeBet(slip, bet, set))
  const winPasses = checkWin(_calcMinMaxWin_(slip, set), limits)
  if (!stakesPass || !winPasses) return false

  // The limits on the total are held against the bets alone, before wheels, Zevoro Rez,
  // subscriptions or multiples multiply the price.
  const baseCents = bets.reduce((sum, bet) => sum + betCost(bet), 0)
  return extent === 'stakes' || checkTotal(baseCents, limits)
}

function checkStake({ name, value }: Bet, limits: Limits): boolean {
  const minimum = limits.minimoImportoSingolaSorte
  const maximum = limits.massimoImportoSingolaSorte
  const step = limits.risoluzioneImportoSingolaSorte

  if (value < minimum) return refuse(MESSAGES.MINIMO_IMPORTO_SINGOLA_SORTE, name, euro(minimum))
  if (value > maximum) return refuse(MESSAGES.MASSIMO_IMPORTO_SINGOLA_SORTE, name, euro(maximum))
  return isMultipleOf(value, step) || refuse(MESSAGES.DIVISIBILITA_IMPORTO_SINGOLA_SORTE, step)
}

function takeBet(slip: Slip, bet: Bet, set: ParameterSet): boolean {
  const played = playedBets([bet], set.moltiplicatore)
  if (!played) return refuse(ZEVO_MESSAGES.ERRORE_GENERICO)
  slip.checkedBets.push(...played)
  return true
}

function checkWin(highestEuro: number | undefined, limits: Limits): boolean {
  const maximum = limits.massimoImportoVincita
  // An unknown win passes. A maximum of 1,000,000,000 cents refuses wins above 10,000,000 €.
  const isTooHigh = highestEuro !== undefined && highestEuro > maximum / 100
  return !isTooHigh || refuse(MESSAGES.MASSIMO_IMPORTO_VINCITA, euro(maximum))
}

function checkTotal(cents: number, limits: Limits): boolean {
  const minimum = limits.minimoImportoTotale
  const maximum = limits.massimoImportoTotale
  const step = limits.risoluzioneImportoTotale

  if (cents < minimum) return refuse(MESSAGES.MINIMO_IMPORTO, euro(minimum))
  if (cents > maximum) return refuse(MESSAGES.MASSIMO_IMPORTO, euro(maximum))
  return isMultipleOf(cents, step) || refuse(MESSAGES.DIVISIBILITA_IMPORTO, step)
}

function isMultipleOf(cents: number, step: number): boolean {
  // A step of zero would give NaN as the remainder and refuse every amount, so it counts as no
  // step at all. With a step of 50, 120 leaves 20 and fails.
  return step <= 0 || cents % step === 0
}

function euro(cents: number): string {
  return inEuro(cents / 100)
}

function refuse(message: MessageEntry, ...values: unknown[]): false {
  tell(message, values)
  return false
}
