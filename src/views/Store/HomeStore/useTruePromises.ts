import { computed, type ComputedRef } from 'vue'
import { useCanNotify } from '@/services/push/useCanNotify'

/** A box that promises notifications has other texts for a player who can get none. */
export type Promising<Texts> = Texts & { withoutNotifications?: Partial<Texts> }

export function useTruePromises<Texts extends object>(
  config: () => Promising<Texts>,
): ComputedRef<Texts> {
  const canNotify = useCanNotify()
  return computed(() => {
    const { withoutNotifications, ...texts } = config()
    return { ...(texts as Texts), ...(!canNotify.value && withoutNotifications) }
  })
}
