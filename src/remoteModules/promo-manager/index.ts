/*
 * Sets up the promotion state once per mounted module and draws its styles, with the box beside
 * them while something is shown. Emptying `shown` takes the box out through the transition.
 */
import type { ComponentOptions } from 'vue'
import type { RemoteModuleHost } from '@/services/loading/remoteModules'
import styles from './overlay.css?inline'
import { PromotionBox } from './PromotionBox'
import { usePromotions } from './usePromotions'

/** The promotion manager: the overlay with a partner's promotion that may follow a verified receipt. */
const promoManager: ComponentOptions<{ host: RemoteModuleHost }> = {
  name: 'promo-manager',
  props: { host: { type: Object, required: true } },
  setup({ host }: { host: RemoteModuleHost }) {
    const { h, Transition } = host.view
    // `shown` is split off because the box gets its current value, not the ref.
    const { shown, ...controls } = usePromotions(host)
    return () => [
      h('style', styles),
      h(Transition, { name: 'promo-manager' }, () =>
        shown.value ? h(PromotionBox, { host, controls, shown: shown.value }) : undefined,
      ),
    ]
  },
}
export default promoManager
