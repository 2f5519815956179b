/*
 * Tests a slip against the limits of one draw type and tells the player of the first it breaks.
 * Resolution and minimum come first, then the maximum for the count of numbers, GONG and finally
 * EXTRA. A failed test ends in refuse, which shows the message and returns false. The checks can
 * also change the record, by lowering EXTRA to the stake, so they must run before the price is
 * taken.
 */
import { formatEuroNoCent } from '@/core/displayFilters'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import {
  stakeLimit,
  type DrawParameters,
  type StakeTable,
} from '@/services/games/dieciEmarbo/postLogOnParameters'
import type { DrawType } from '@/services/games/drawTypes'
import { tell } from '@/services/games/engine/serviceMessages'
import { okButton } from '@/services/games/purchase/purchaseNotices'
import { GAME_EVENTS } from '../gameEvents'
import type { OptionsRecord } from './optionsRecord'

/** For a count of numbers that the table doesn't name. */
const DEFAULT_LIMIT_CENTS = 20_000

const MESSAGES = ZEVO_MESSAGES.DIECIEMARBO

/** Checks the slip against one draw type's limits, and tells the player of the first it breaks. */
export function _checkIsValid_(
  options: OptionsRecord,
  type: DrawType,
  numberCount: number,
): boolean {
  const limits = options.gamesParameters?.[type]
  // Nothing can be checked yet. _updateTotalAmount_ still blocks the confirmation while the limits
  // are missing.
  if (!limits) return true
  const { amount } = options
  const { risoluzioneImportoPosta: resolution, minimoImportoPosta: minimum } = limits

  // A resolution of 0 means no steps; the remainder would be NaN and refuse every stake.
  if (resolution > 0 && amount % resolution !== 0) {
    return refuse(ZEVO_MESSAGES.ERRORE_RISOLUZIONE_IMPORTO_ESTRAZIONE, resolution)
  }
  if (amount < minimum) {
    return refuse(ZEVO_MESSAGES.ERRORE_IMPORTO_MINIMO_ESTRAZIONE, formatEuroNoCent(minimum))
  }

  const maximum = highestStake(options, limits, numberCount)
  if (amount > maximum) {
    const numbers = `${numberCount}${numberCount === 1 ? ' numero' : ' numeri'}`
    return refuse(ZEVO_MESSAGES.ERRORE_IMPORTO_MAX_PER_POSTA, numbers, formatEuroNoCent(maximum))
  }

  // GONG can be chosen when any draw type offers it, so a chosen type without it has to be caught
  // here.
  if (options.gongNumber && !limits.gongAbilitato) {
    return refuse(ZEVO_MESSAGES.SCHEDINA_NON_IDONEA_GONG_OFF)
  }
  return !options.overtimeSelected || _checkIsValidOvertime_(options, type, limits, numberCount)
}

/**
 * Also used for the maximum kept in the options record, so the limit shown and the limit checked
 * are the same.
 */
export function highestStake(
  options: OptionsRecord,
  limits: DrawParameters,
  numberCount: number,
): number {
  return stakeLimit(stakeTable(options, limits), numberCount) ?? DEFAULT_LIMIT_CENTS
}

function stakeTable(options: OptionsRecord, limits: DrawParameters): StakeTable | undefined {
  // The order decides. Vudeva Riv switches Zevoro Rez on too, so it must be asked first; GONG
  // counts only without either. With GONG and Zevoro Rez the test's limit is 8 euros, not GONG's
  // 7.
  if (options.secondSpecialNumber) return limits.massimoImportoPostaPerNumeroPronosticiConDoppioOro
  if (options.specialNumber) return limits.massimoImportoPostaPerNumeroPronosticiConNumeroSpeciale
  if (options.gongNumber) return limits.massimoImportoPostaPerNumeroPronosticiConGong
  return limits.massimoImportoPostaPerNumeroPronostici
}

/** Lowers an EXTRA stake above the base stake, and tells so; that alone does not fail the slip. */
function _checkIsValidOvertime_(
  options: OptionsRecord,
  type: DrawType,
  limits: DrawParameters,
  numberCount: number,
): boolean {
  if (!limits.overtimeAbilitato) return refuse(MESSAGES[`ERRORE_OVERTIME_DISABILITATO_${type}`])

  if (options.amountOvertime > options.amount) {
    // Not refuse, because the slip goes on with the lowered amount. The button sends the event
    // that recomputes the slip.
    showMessage(MESSAGES.IMPORTO_OVERTIME_MAGGIORE_IMPORTO_BASE, {
      buttons: okButton(GAME_EVENTS.viewEmit_10emarbo_UpdateTotalAmount),
    })
    options.amountOvertime = options.amount
  }
  const { amountOvertime } = options
  // An amount of 0 passes without a message; priceAndCheck blocks it silently.
  if (amountOvertime > 0 && amountOvertime < limits.minimoImportoOvertime) {
    const minimum = formatEuroNoCent(limits.minimoImportoOvertime)
    return refuse(MESSAGES.ERRORE_IMPORTO_MINIMO_OVERTIME, minimum)
  }

  const table = limits.massimoImportoPostaPerNumeroPronosticiConOvertime
  const maximum = stakeLimit(table, numberCount) ?? DEFAULT_LIMIT_CENTS
  if (amountOvertime > maximum) {
    const most = formatEuroNoCent(maximum)
    return refuse(MESSAGES.ERRORE_IMPORTO_MAX_PER_POSTA_EXTRA, numberCount, most)
  }
  return true
}

/**
 * Returns false so that a check can tell the player and fail in one statement.
 */
export function refuse(message: MessageEntry, ...values: unknown[]): false {
  tell(message, values)
  return false
}
