import { readonly, ref, type Ref } from 'vue'
import { useBus } from '@/core/events/viewBus'
import { canNotify } from './canNotify'

/** The last answer: a screen that opens again need not change its words before the player's eyes. */
const isPossible = ref(false)

/** For words that promise a notification. The player may change the phone's settings meanwhile. */
export function useCanNotify(): Readonly<Ref<boolean>> {
  const ask = async () => {
    isPossible.value = await canNotify()
  }
  void ask()
  useBus('VISIBILITY-CHANGE', (isVisible) => {
    if (isVisible) void ask()
  })
  return readonly(isPossible)
}
