import { effectScope, onScopeDispose, watch, type EffectScope } from 'vue'
import { service } from '@/core/instanceServices'
import { fileSlip } from '../purchase/fileSlip'
import type { GameRecords } from './gameRecords'

type Records = Pick<GameRecords<unknown>, 'detail' | 'options'>

/** Of the games whose view is gone. */
const watches = new WeakMap<Records, EffectScope>()

/**
 * A purchase goes on when a link takes the game's view down. Until the next view stands, this does
 * for the bought slip what the result screen would. A view that lives, hidden or not, must create
 * that screen as soon as the detail is visible.
 */
export function useLatePurchase(model: Records): void {
  watches.get(model)?.stop()
  onScopeDispose(() => {
    const scope = effectScope(true)
    scope.run(() =>
      watch(
        () => model.detail.visible,
        (isBought) => isBought && keepPurchase(model),
      ),
    )
    watches.set(model, scope)
  })
}

function keepPurchase({ detail, options }: Records): void {
  void fileSlip({ detail, options: { concorsiMarbo: options?.concorsiMarbo } })
  void service('AuthService').getBill('ZEVO')
}
