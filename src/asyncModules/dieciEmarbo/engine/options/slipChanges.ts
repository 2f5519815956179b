/*
 * Applies single choices of the player, a saved slip or the service's limits to the options
 * record. The functions change the record in place and compute no totals; the caller recomputes
 * afterwards. Those that can refuse return false and leave the record as it was. Together they
 * keep some rules that pricing relies on: the stake equals its euros and cents, at most one of a
 * draw type's two counts is above 1, and EXTRA is 0 while switched off.
 */
import { ZEVO_MESSAGES } from '@/core/messages'
import { _inverterAbbonamentiMultiple_ } from '@/services/games/dieciEmarbo/inverterAbbonamentiMultiple'
import type { PostLogOnParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import { DRAW_TYPES, type DrawType } from '@/services/games/drawTypes'
import { randomNumber } from '@/services/games/engine/numberGrid'
import type { SavedSlip } from '../remoteFavorite/remoteFavoriteRecord'
import {
  DRAW_OPTIONS,
  offersDraw,
  type CountChange,
  type DrawTypeSelector,
  type OptionsRecord,
} from './optionsRecord'
import { refuse } from './slipChecks'
import { selectedDrawTypes } from './slipTotals'

const MESSAGES = ZEVO_MESSAGES.DIECIEMARBO

export function _postLogOn_(options: OptionsRecord, parameters: PostLogOnParameters): void {
  const limits = parameters.parametriGiocoPerTipoGiocata
  options.gamesParameters = limits
  options.specialNumberEnabled = parameters.numeroSpecialeAbilitato
  options.secondSpecialNumberEnabled = parameters.doppioOroAbilitato
  // An option is on for the game as soon as one draw type offers it. Whether each chosen draw type
  // does is left to the checks.
  options.overtimeEnabled = DRAW_TYPES.some((type) => limits[type].overtimeAbilitato)
  options.minimoImportoOvertime = limits.FREQUENTE.minimoImportoOvertime
  // A starting value only: every recompute with limits replaces this maximum by one that fits the
  // chosen draw types and numbers.
  options.massimoImportoOvertime = limits.FREQUENTE.massimoImportoOvertime
  options.gongEnabled = DRAW_TYPES.some((type) => limits[type].gongAbilitato)
  options.moltiplicatoreGong = limits.FREQUENTE.moltiplicatoreGong
  options.concorsiSpeciali = parameters.concorsiSpeciali ?? null
  options.concorsiMarbo = parameters.codiciConcorsi?.concorsi ?? null
}

export function _changeAmount_(options: OptionsRecord, cents: number, numberCount: number): void {
  setStake(options, cents)
  // With numbers and a draw type, the recompute runs _checkIsValidOvertime_, which lowers EXTRA
  // and tells of it. Otherwise that check doesn't run, and it has to happen here.
  const willBeChecked = numberCount > 0 && selectedDrawTypes(options).length > 0
  if (!willBeChecked && options.amountOvertime > cents) {
    refuse(MESSAGES.IMPORTO_OVERTIME_MAGGIORE_IMPORTO_BASE)
    options.amountOvertime = cents
  }
}

export function _changeEuro_(options: OptionsRecord, euro: number | string): void {
  // Keeps only digits and dots, then drops the fraction: "€ 4.99" becomes 4. Text that is no
  // number, such as "1.2.3", gives NaN and so 0.
  options.amountEuro = Math.trunc(Number(String(euro).replace(/[^\d.]/g, ''))) || 0
  options.amount = 100 * options.amountEuro + options.amountCent
}

export function _changeCent_(options: OptionsRecord, cents: number): void {
  options.amountCent = cents
  options.amount = 100 * options.amountEuro + cents
}

/**
 * Splits the stake so that later changes of euros or cents alone start from the right parts: 250
 * becomes 2 and 50.
 */
function setStake(options: OptionsRecord, cents: number): void {
  options.amount = cents
  options.amountEuro = Math.trunc(cents / 100)
  options.amountCent = cents % 100
}

/** A withdrawn draw type is never chosen: its tile is dimmed, and nobody could take it back. */
export function _setGame_(options: OptionsRecord, selector: DrawTypeSelector): void {
  const type = DRAW_TYPES.find((one) => DRAW_OPTIONS[one].selectorOfType === selector)
  if (!type) return
  const { selected } = DRAW_OPTIONS[type]
  // Switching off always works, switching on only where the draw type is offered.
  options[selected] = !options[selected] && offersDraw(options, type)
}

/**
 * Leaves exactly one draw type chosen and puts all counts back to 1, so no count of a dropped type
 * returns when it is chosen again.
 */
export function _converTo_(options: OptionsRecord, onlyType: DrawType): void {
  for (const type of DRAW_TYPES) {
    const { selected, subscriptions, multiples } = DRAW_OPTIONS[type]
    options[selected] = type === onlyType
    options[subscriptions] = options[multiples] = 1
  }
}

/** False for a count that the draw type doesn't allow: nothing has changed. */
export function _changeMultipleSubscription_(options: OptionsRecord, change: CountChange): boolean {
  const { type: selector, value } = change
  for (const type of DRAW_TYPES) {
    const { subscriptions, multiples, selectorOfSubscriptions, selectorOfMultiples } =
      DRAW_OPTIONS[type]
    const isSubscription = selector === selectorOfSubscriptions
    if (!isSubscription && selector !== selectorOfMultiples) continue

    const limits = options.gamesParameters?.[type]
    const most = isSubscription ? limits?.massimoNumeroAbbonamenti : limits?.massimoNumeroMultiple
    // Written as a negation so that NaN is refused too. Without limits the most is 0, which
    // refuses every count.
    if (!(value >= 1 && value <= (most ?? 0))) return false
    options[isSubscription ? subscriptions : multiples] = value
    // A count of 1 leaves the other kind alone: after nine subscriptions, setting multiples to 1
    // keeps the nine.
    if (value > 1) options[isSubscription ? multiples : subscriptions] = 1
    return true
  }
  return false
}

// A card asks for its options by the same events as the player, also for those that are withdrawn.

export function _changeSpecialNumber_(options: OptionsRecord): void {
  // Vudeva Riv has Zevoro Rez switched on as well, so pressing Zevoro Rez over it turns both off.
  options.secondSpecialNumber = false
  options.specialNumber = !options.specialNumber && options.specialNumberEnabled
}

/** Vudeva Riv brings Zevoro Rez, and leaves it behind only where that is offered by itself. */
export function _changeSecondSpecialNumber_(options: OptionsRecord): void {
  const hasVudevaRiv = !options.secondSpecialNumber && options.secondSpecialNumberEnabled
  options.secondSpecialNumber = hasVudevaRiv
  // Taken back where Zevoro Rez is offered, it stays on and a stake of 200 costs 400; where it
  // isn't, the price falls to 200.
  options.specialNumber = hasVudevaRiv || (options.specialNumber && options.specialNumberEnabled)
}

export function _changeOvertimeSelected_(options: OptionsRecord): void {
  options.overtimeSelected = !options.overtimeSelected
  // The 0 matters, because the price of a draw adds this amount without asking whether EXTRA is
  // selected.
  options.amountOvertime = options.overtimeSelected ? options.minimoImportoOvertime : 0
}

/** False for more than the base stake: nothing has changed. */
export function _ChangeAmountOvertime_(options: OptionsRecord, cents: number): boolean {
  // While the stake is still 0 any amount is taken, so EXTRA can be set first. A later, lower
  // stake brings it down.
  if (options.amount > 0 && cents > options.amount) {
    return refuse(MESSAGES.ERRORE_MATCH_IMPORTO_OVERTIME_IMPORTO_BASE)
  }
  options.amountOvertime = cents
  return true
}

export function _SetNumberGong_(options: OptionsRecord, number?: number | null): void {
  // Without GONG the call does nothing. A missing number or null clears the choice.
  if (options.gongEnabled) options.gongNumber = number ?? null
}

export function _randomNumberGong_(options: OptionsRecord): void {
  // Goes through the setter, so a random number is also ignored where GONG is off.
  _SetNumberGong_(options, randomNumber())
}

/** Vudeva Riv, EXTRA and GONG are not restored. */
export function _setFavorite_(options: OptionsRecord, slip: SavedSlip): void {
  // Expects a record that was just reset, since only the stake, the draws and Zevoro Rez are
  // written here.
  setStake(options, slip.importoBase)
  const draws = _inverterAbbonamentiMultiple_(slip.estrazioni)
  for (const type of DRAW_TYPES) {
    const { selected, subscriptions, multiples } = DRAW_OPTIONS[type]
    options[selected] = draws[type].selezionata && offersDraw(options, type)
    // A count of 0 or a missing one becomes 1, the lowest that pricing can multiply by.
    options[subscriptions] = draws[type].numeroAbbonamenti || 1
    options[multiples] = draws[type].numeroMultiple || 1
  }
  // The saved slip has no flag for Zevoro Rez here; an amount above 0 stands for it.
  options.specialNumber = (slip.importoNumeroSpeciale ?? 0) > 0 && options.specialNumberEnabled
}
