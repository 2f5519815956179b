/*
 * Sends a chosen amount to the engine, or opens the keypad for a typed one. The slip's
 * `options.amount` is the shared state: both ways close a GONG tab without a number, and the watch
 * follows the amount whatever has set it.
 */
import { watch } from 'vue'
import { BUS } from '@/core/events/viewBus'
import { emitGame } from '../../engine/gameEvents'
import { trackedEuro } from '../useOptionsTracking'
import type { ChoiceContext } from './choiceContext'

export function useAmountChoice(context: ChoiceContext, closeEmptyGongTab: () => void) {
  const { options, track, noteChoice, scrollDown } = context

  function chooseAmount(cents: number): void {
    emitGame('viewEmit_10emarbo_ChangeAmount', cents)
    noteChoice()
    // A press on 200 cents is tracked as "importo:2 €".
    track(`importo:${trackedEuro(cents)}`)
    closeEmptyGongTab()
  }

  function typeAmount(): void {
    closeEmptyGongTab()
    const { amount: value, maxAmountPermit } = options
    BUS.emit('OPEN-INPUTS-10EMARBO', { type: 'amount', value, maxAmountPermit })
  }

  watch(
    () => options.amount,
    (cents) => cents > 0 && scrollDown(),
  )

  return { chooseAmount, typeAmount }
}
