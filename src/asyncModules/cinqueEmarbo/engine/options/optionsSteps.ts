/*
 * Builds the steps that change one options record or make the pre-validation request from it. The
 * finer changes lie in slipChanges; here they are paired with updateTotals, which must run last
 * because it derives prices, limits and wins from the fields just written. Confirming builds the
 * request without renewing the totals.
 */
import type { CardKind } from '@/services/games/dorabella/giocata'
import type { PostLogOnParameters } from '@/services/games/dorabella/postLogOnParameters'
import { passingData, passingNothing, passingResult } from '@/services/games/engine/moduleCommand'
import type { Proposal } from '@/services/games/proposalMarker'
import type { SlotsUpdate } from '../numbers/numbersRecord'
import type { Development } from '../service/systemSteps'
import type { OptionsRecord } from './optionsRecord'
import * as change from './slipChanges'
import { buildPreValidation } from './slipRequests'
import { updateTotals } from './slipTotals'

export function optionsSteps(options: OptionsRecord) {
  function recomputing<Data>(apply: (options: OptionsRecord, data: Data) => void) {
    return (data: Data): void => {
      apply(options, data)
      updateTotals(options)
    }
  }

  const reset = recomputing<void>(change.emptySlip)

  // The kind is set before the reset, because the totals that the reset renews take their limit
  // from it.
  function beginSlip(kind: CardKind): void {
    options.typeCard = kind
    reset()
  }

  // Takes only the combinations; the update's kind and card are not read here.
  function takeSlots({ slotsNumbers, slotsExtra }: SlotsUpdate<unknown>): void {
    Object.assign(options, { slotsNumbers, slotsExtra })
    updateTotals(options)
  }

  function changeSystem({ typeCard }: SlotsUpdate): void {
    options.typeCard = typeCard
    updateTotals(options)
  }

  function changeAmount(cents: number): true {
    options.amount = cents
    updateTotals(options)
    return true
  }

  // The saved counts go in first, so that the totals renewed by takeSlots, and the limit check
  // within them, already see them.
  function loadSavedCard(update: SlotsUpdate<change.SavedCounts>): void {
    change.takeSavedCounts(options, update.card)
    takeSlots(update)
  }

  return {
    'OPTIONS-MODULE-enter': passingData(beginSlip),
    'OPTIONS-MODULE-changeCard': passingData(beginSlip),
    'OPTIONS-MODULE-ResetOption': passingData(reset),
    'OPTIONS-MODULE-postLogOn': passingData((parameters: PostLogOnParameters) =>
      change.takeParameters(options, parameters),
    ),
    'OPTIONS-MODULE-slotsChange': passingNothing(takeSlots),
    'OPTIONS-MODULE-changeSistemi': passingData(changeSystem),
    'OPTIONS-MODULE-changeMultipleSubscription': recomputing(change.changeCount),
    'OPTIONS-MODULE-ChangeAmount': passingResult(changeAmount),
    'OPTIONS-MODULE-setEstrazione': passingData(recomputing(change.changeDraw)),
    'OPTIONS-MODULE-ConfirmCard': passingResult((proposal?: Proposal) =>
      buildPreValidation(options, proposal),
    ),
    'OPTIONS-MODULE-sviluppoIntegrale': passingData<Development>(() => {}),
    'OPTIONS-MODULE-playFavoriteRemoteCard': passingNothing(loadSavedCard),
  }
}
