/*
 * Builds the table of steps that the option events run, all closing over one private slip made
 * from the options they are given. A step first changes the options through the functions of the
 * slip changes, and those that affect the price then have the totals worked out anew. Wrapped
 * steps hand something on to the next command of their chain, while the bare ones end it. The
 * entry forgets the old parameters, so limits and multipliers are there only after the post-logon
 * answer.
 */
import {
  passingData,
  passingNothing,
  passingResult,
  type Next,
} from '@/services/games/engine/moduleCommand'
import type { Proposal } from '@/services/games/proposalMarker'
import type { EntryParameters, MarboPiuType } from '../marbopiu/marbopiuRecord'
import type { Choice, ChosenPlay } from '../numbers/numbersRecord'
import type { OptionsRecord, StakeChange } from './optionsRecord'
import type { Slip } from './slip'
import * as change from './slipChanges'
import { _buildConfirm_, _SaveCard_ } from './slipRequests'
import { _updateTotalAmount_ } from './slipTotals'

export function optionsSteps(options: OptionsRecord) {
  const slip: Slip = {
    options,
    parameters: null,
    isMarboPiu: false,
    marboPiuType: null,
    checkedBets: [],
  }

  function _enter_(isMarboPiu: boolean): void {
    slip.isMarboPiu = isMarboPiu
    // Limits of the previous visit must not judge the new one. Until the answer comes, no
    // parameter set can be found and the slip cannot be confirmed.
    slip.parameters = null
    options.numeroOroSelected = false
  }

  function reset(): void {
    change._resetAll_(options)
    slip.checkedBets = []
  }

  function takeParameters(answer: EntryParameters): void {
    slip.parameters = answer
    // An answer without a default type keeps the one known before.
    slip.marboPiuType = answer.defaultMarboPiuTypeImpl ?? slip.marboPiuType
    change._postLogOn_(options, answer)
    if (answer.isMarboPiu && slip.marboPiuType) {
      change._setValueSortiMarboPiu_(options, slip.marboPiuType)
    }
  }

  function _changeGame_(type: MarboPiuType): void {
    slip.marboPiuType = type
    // Must come before the stakes are laid, since the reset clears the stakes of all bets.
    reset()
    change._setValueSortiMarboPiu_(options, type)
  }

  function _numberSelect_(choice: Choice): void {
    change.takeChoice(options, choice)
    _updateTotalAmount_(slip)
  }

  /** The total waits for the next number: an empty grid leads to no screen that shows it. */
  function _resetNumber_(none: Choice): void {
    change.takeChoice(options, none)
  }

  function changeStake(stake: StakeChange): boolean {
    repricing(change._changeSorteValue_)(stake)
    // Read after the repricing, so the answer is about the new stake and not about the slip before
    // it.
    return options.validToConfirm
  }

  function loadSavedPlay(play: ChosenPlay): void {
    // Set before the repricing, which needs the multipliers of the play's own type.
    slip.marboPiuType = play.giocataPromozionale ?? slip.marboPiuType
    repricing(change._setFavorite_)(play)
  }

  function repricing<Data>(apply: (options: OptionsRecord, data: Data) => void) {
    return (data: Data): void => {
      apply(options, data)
      _updateTotalAmount_(slip)
    }
  }

  return {
    'OPTIONS-MODULE-enter': passingData(_enter_),
    'OPTIONS-MODULE-reset': passingNothing(reset),
    'OPTIONS-MODULE-postLogOn': passingData(takeParameters),
    'OPTIONS-MODULE-changeGame': passingData(_changeGame_),

    'OPTIONS-MODULE-numberSelect': _numberSelect_,
    'OPTIONS-MODULE-RandomNumbers': _numberSelect_,
    'OPTIONS-MODULE-changeSistemSelected': passingNothing(_numberSelect_),
    'OPTIONS-MODULE-ResetNumbers': passingNothing(_resetNumber_),

    'OPTIONS-MODULE-changeRuotaState': passingData(repricing(change._changeRuotaState_)),
    'OPTIONS-MODULE-changeSorteValue': passingResult(changeStake),
    'OPTIONS-MODULE-changeMultipleSubscription': repricing(change._changeMultipleSubscription_),
    'OPTIONS-MODULE-setOro': repricing(change._setOro_),

    'OPTIONS-MODULE-ConfirmCard': passingRequest((proposal?: Proposal) =>
      _buildConfirm_(slip, proposal),
    ),
    'OPTIONS-MODULE-SaveCard': passingRequest(() => _SaveCard_(slip)),
    'OPTIONS-MODULE-setFavorite': passingData(loadSavedPlay),
  }
}

/** A step that ends its chain when there is no request to send. */
function passingRequest<Data, Request>(build: (data: Data) => Request | undefined) {
  return (data: Data, next: Next<Request>): void => {
    const request = build(data)
    if (request) next(request)
  }
}
