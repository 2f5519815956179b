/*
 * Recomputes what a slip costs, whether it may be confirmed, the highest stakes it allows and what
 * it could win. All results are written to the options record, and the returned boolean says only
 * whether a limit is broken. The highest stakes are updated first, then each chosen draw type is
 * checked and added to the totals. The possible win comes last, because it needs those totals.
 */
import { optionalNumber } from '@/core/draws/drawAnswers'
import { stakeLimit } from '@/services/games/dieciEmarbo/postLogOnParameters'
import { calculatePotentialWin } from '@/services/games/dieciEmarbo/potentialWin'
import { DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'
import { LOG } from '../logPrefixes'
import { DRAW_OPTIONS, type OptionsRecord } from './optionsRecord'
import { _checkIsValid_, highestStake } from './slipChecks'

/** Prices and checks the slip anew. False if it breaks a limit; without a stake it can't yet. */
export function _updateTotalAmount_(options: OptionsRecord, numbers: readonly number[]): boolean {
  // Cleared first, since a slip without a stake or numbers skips the pricing and would keep its
  // old totals.
  options.totalAmount = 0
  options.totalBaseAmount = 0
  options.amountGong = 0
  options.totalBaseAmountFrequentPlusOptions = 0
  options.allDataConfirmed = false
  updateHighestStakes(options, numbers.length)

  const hasPlay = options.amount > 0 && numbers.length > 0
  const isValid = !hasPlay || priceAndCheck(options, numbers.length)
  _potentialWin_(options, numbers)
  return isValid
}

export function selectedDrawTypes(options: OptionsRecord): DrawType[] {
  return DRAW_TYPES.filter((type) => options[DRAW_OPTIONS[type].selected])
}

/** The draw types after the first that fails are neither checked nor counted. */
function priceAndCheck(options: OptionsRecord, numberCount: number): boolean {
  const types = selectedDrawTypes(options)
  // GONG costs the base stake once more per draw, and drawCost reads this amount, so it is set
  // before the loop.
  if (options.gongNumber) options.amountGong = options.amount

  // Stops at the first type that fails, after adding its cost: with three types at 200 and the
  // second failing, the total is 400.
  const passesChecks = types.every((type) => {
    // First, since it may lower the EXTRA stake.
    const passes = _checkIsValid_(options, type, numberCount)
    options.totalAmount += drawCost(options) * drawCount(options, type)
    options.totalBaseAmount += options.amount * drawCount(options, type)
    return passes
  })

  // EXTRA without an amount fails here without a message.
  const isValid = passesChecks && !(options.overtimeSelected && options.amountOvertime === 0)
  // Stricter than the returned value: a slip without a draw type or without limits breaks nothing,
  // yet can't be confirmed.
  options.allDataConfirmed = isValid && types.length > 0 && options.gamesParameters !== null
  // The price of a single five-minute draw with its options, taken after the checks since they may
  // have lowered EXTRA.
  if (options.frequent) options.totalBaseAmountFrequentPlusOptions = drawCost(options)
  return isValid
}

function drawCost(options: OptionsRecord): number {
  // Vudeva Riv counts as two extra stakes and already includes Zevoro Rez, so the two are never
  // added up. A stake of 200 costs 600 with it and 400 with Zevoro Rez alone.
  const specialStakes = options.secondSpecialNumber ? 2 : Number(options.specialNumber)
  return options.amount * (1 + specialStakes) + options.amountOvertime + options.amountGong
}

function drawCount(options: OptionsRecord, type: DrawType): number {
  const { subscriptions, multiples } = DRAW_OPTIONS[type]
  // At most one of the two counts is above 1, so the larger is the number of draws: 9 and 1 make
  // nine.
  return Math.max(options[subscriptions], options[multiples])
}

/** What all chosen draw types take. Before there is one, EXTRA follows the five-minute draw. */
function updateHighestStakes(options: OptionsRecord, numberCount: number): void {
  const { gamesParameters } = options
  if (!gamesParameters) return
  const chosen = selectedDrawTypes(options).map((type) => gamesParameters[type])
  const stakes = chosen.map((limits) => highestStake(options, limits, numberCount))
  // One stake is played on all chosen types, so the lowest maximum counts. Without a number or a
  // draw type it is 0.
  options.maxAmountPermit = numberCount > 0 && stakes.length > 0 ? Math.min(...stakes) : 0

  // The table for the count of numbers comes first, the general EXTRA maximum only where it has no
  // entry. In the tests that is 3000 without numbers and 500 with three.
  const extraStakes = (chosen.length > 0 ? chosen : [gamesParameters.FREQUENTE]).map(
    (limits) =>
      stakeLimit(limits.massimoImportoPostaPerNumeroPronosticiConOvertime, numberCount) ??
      limits.massimoImportoOvertime,
  )
  options.massimoImportoOvertime = Math.min(...extraStakes)
}

function _potentialWin_(options: OptionsRecord, numbers: readonly number[]): void {
  // A slip that costs nothing isn't sent to the calculator, and its wins fall back to none.
  const answer = options.totalAmount > 0 ? askCalculator(options, numbers) : undefined
  const win = answer?.esito === 'OK' ? answer : undefined
  if (answer && !win) console.error(LOG.options, 'the calculator refuses the slip:', answer.esito)

  options.winMin = win?.min ?? 0
  // Null rather than 0, so an unknown maximum can be told from a win of nothing.
  options.winMax = optionalNumber(win?.max) ?? null
  options.maxOvertime = win?.maxOvertime ?? 0
  options.maxGong = win?.maxGong ?? 0
  if (win) options.msgNS = win.msgNS
}

function askCalculator(options: OptionsRecord, numbers: readonly number[]) {
  const input = {
    numeriSelezionati: [...numbers],
    importoBase: options.amount,
    importoTotale: options.totalBaseAmount,
    estrazioneFrequenteSelezionata: options.frequent,
    estrazioneMarboSelezionata: options.marbo,
    estrazioneImmediataSelezionata: options.immediate,
    estrazioneFrequenteMultiple: drawCount(options, 'FREQUENTE'),
    estrazioneMarboMultiple: drawCount(options, 'MARBO'),
    estrazioneImmediataAbbonamenti: drawCount(options, 'IMMEDIATA'),
    numeroSpecialeAttivo: options.specialNumberEnabled,
    numeroSpecialeSelezionato: options.specialNumber,
    numeroSpecialeDoppioSelezionato: options.secondSpecialNumber,
    importoOvertime: options.amountOvertime,
    numeroGong: options.gongNumber,
    moltiplicatoreGong: options.moltiplicatoreGong,
  }
  return calculatePotentialWin(input, LOG.options)
}
