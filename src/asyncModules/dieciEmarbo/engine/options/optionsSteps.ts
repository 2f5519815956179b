/*
 * Connects the options commands of the game to the functions that change, price and send the slip.
 * The steps share the options record, the current list of numbers and the result of the last
 * check. A step that changes the play applies its change first and then recomputes the whole slip,
 * so totals, limits and validity move together. Confirming reads that stored result and does not
 * check again.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { readJson } from '@/core/readJson'
import type { Giocata, PreValidationRequest } from '@/services/games/dieciEmarbo/giocata'
import {
  isPostLogOnParameters,
  type PostLogOnParameters,
} from '@/services/games/dieciEmarbo/postLogOnParameters'
import {
  passingData,
  passingNothing,
  passingResult,
  type Next,
} from '@/services/games/engine/moduleCommand'
import type { Proposal } from '@/services/games/proposalMarker'
import type { NumbersSelection } from '../numbers/numbersRecord'
import type { SavedSlip } from '../remoteFavorite/remoteFavoriteRecord'
import { NO_CHOICES, type CountChange, type OptionsRecord } from './optionsRecord'
import * as change from './slipChanges'
import { _buildCard_, _buildConfirm_ } from './slipRequests'
import { _updateTotalAmount_ } from './slipTotals'

export function optionsSteps(options: OptionsRecord) {
  /** The very list of the numbers' record, not a copy. */
  let numbers: number[] = []
  /** What the last check found. */
  let isValid = true

  // We never store them; an earlier version of the app may have.
  const stored = readJson(localStorage.getItem(ZEVO_CONFIGURATIONS.name10eMarboPostLogOnLocalStore))
  if (isPostLogOnParameters(stored)) change._postLogOn_(options, stored)

  function recompute(): void {
    isValid = _updateTotalAmount_(options, numbers)
  }

  // Wraps a change that can't be refused. Changes that may be refused have their own functions
  // below, so that a refusal skips the recompute.
  function recomputing<Data>(apply: (options: OptionsRecord, data: Data) => void) {
    return (data: Data): void => {
      apply(options, data)
      recompute()
    }
  }

  function takeNumbers({ selectedNumbers }: NumbersSelection): void {
    numbers = selectedNumbers
    recompute()
  }

  // The answer is the result of the check. It is also true for a stake of 0, because a slip
  // without a play breaks no limit.
  function changeAmount(cents: number): boolean {
    change._changeAmount_(options, cents, numbers.length)
    recompute()
    return isValid
  }

  function changeCount(count: CountChange): void {
    if (change._changeMultipleSubscription_(options, count)) recompute()
  }

  // Answers whether the amount was taken, not whether the slip is valid: an EXTRA of 50 under a
  // stake of 200 is taken, and the recompute then tells of the minimum.
  function changeExtraAmount(cents: number): boolean {
    const isTaken = change._ChangeAmountOvertime_(options, cents)
    if (isTaken) recompute()
    return isTaken
  }

  function _reset_(): void {
    Object.assign(options, NO_CHOICES)
    // A new list, because emptying the old one in place would also empty the list of the numbers'
    // record.
    numbers = []
  }

  /** False for a slip that breaks a limit: the player has been told of it. */
  function confirmed(proposal?: Proposal): PreValidationRequest | false {
    return isValid && _buildConfirm_(options, numbers, proposal)
  }

  // Saving doesn't depend on the last check, and the card carries no proposal mark.
  function _SaveCard_(): { giocata: Giocata } {
    return { giocata: { ..._buildCard_(options, numbers), salva: true } }
  }

  function loadSavedSlip(slip: SavedSlip, next: Next<SavedSlip>): void {
    // The reset has to come first, since _setFavorite_ leaves the options it doesn't restore as
    // they are.
    _reset_()
    numbers = slip.numeri
    change._setFavorite_(options, slip)
    // The slip is handed on before the recompute, so messages about its limits come after whatever
    // next does at once.
    next(slip)
    recompute()
  }

  // passingResult is used where the sender gets an answer, such as the boolean for a new stake.
  // The log-on step only stores the limits; prices and checks use them from the next recompute on.
  return {
    'OPTIONS-MODULE-postLogOn': passingData((parameters: PostLogOnParameters) =>
      change._postLogOn_(options, parameters),
    ),
    'OPTIONS-MODULE-numberSelect': passingData(takeNumbers),
    'OPTIONS-MODULE-RandomNumbers': passingData(takeNumbers),
    'OPTIONS-MODULE-ResetNumbers': passingData(takeNumbers),

    'OPTIONS-MODULE-ChangeAmount': passingResult(changeAmount),
    'OPTIONS-MODULE-ChangeCent': passingData(recomputing(change._changeCent_)),
    'OPTIONS-MODULE-ChangeEuro': passingData(recomputing(change._changeEuro_)),
    'OPTIONS-MODULE-setGame': passingData(recomputing(change._setGame_)),
    'OPTIONS-MODULE-converTo': passingNothing(recomputing(change._converTo_)),
    'OPTIONS-MODULE-changeMultipleSubscription': passingData(changeCount),
    'OPTIONS-MODULE-ChangeSpecialNumber': passingNothing(recomputing(change._changeSpecialNumber_)),
    'OPTIONS-MODULE-ChangeSecondSpecialNumber': passingNothing(
      recomputing(change._changeSecondSpecialNumber_),
    ),
    'OPTIONS-MODULE-ChangeOvertimeSelected': passingNothing(
      recomputing(change._changeOvertimeSelected_),
    ),
    'OPTIONS-MODULE-ChangeAmountOvertime': passingResult(changeExtraAmount),
    'OPTIONS-MODULE-setNumberGong': passingNothing(recomputing(change._SetNumberGong_)),
    'OPTIONS-MODULE-randomNumberGong': passingNothing(recomputing(change._randomNumberGong_)),
    'OPTIONS-MODULE-UpdateTotalAmount': passingNothing(recompute),
    'OPTIONS-MODULE-ResetOption': passingData(_reset_),

    'OPTIONS-MODULE-ConfirmCard': passingResult(confirmed),
    'OPTIONS-MODULE-SaveCard': passingResult(_SaveCard_),
    'OPTIONS-MODULE-setFavorite': loadSavedSlip,
  }
}
