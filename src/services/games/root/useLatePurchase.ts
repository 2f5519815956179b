import { effectScope, onScopeDispose, watch, type EffectScope } from 'vue'
import { keepLatePurchase, tellLatePurchase } from '../purchase/latePurchase'
import type { GameRecords } from './gameRecords'

type Records = Pick<GameRecords<unknown>, 'detail' | 'options'>

/** Of the games whose view is gone. */
const watches = new WeakMap<Records, EffectScope>()

/**
 * A purchase goes on when a link takes the player out of the game. A view that lives on, hidden,
 * creates its result screen as soon as the detail is visible, and that files the slip.
 */
export function useLatePurchase(model: Records, isShown: () => boolean): void {
  const whenBought = (tell: () => void) =>
    watch(
      () => model.detail.visible,
      (isBought) => isBought && tell(),
    )

  watches.get(model)?.stop()
  whenBought(() => isShown() || tellLatePurchase())
  onScopeDispose(() => {
    const scope = effectScope(true)
    scope.run(() => whenBought(() => void keepLatePurchase(slipOf(model))))
    watches.set(model, scope)
  })
}

function slipOf({ detail, options }: Records) {
  return { detail, options: { concorsiMarbo: options?.concorsiMarbo } }
}
