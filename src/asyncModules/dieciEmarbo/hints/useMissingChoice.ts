import { onScopeDispose, readonly, ref } from 'vue'
import { BUS } from '@/core/events/viewBus'
import type { ToastCode } from '@/services/games/toastCodes'

const SHAKE_MS = 2000

/** What a slip can lack, by the code of its toast. */
type Lack = Extract<ToastCode, `SELECT_${string}`>

/** Tells a player who wants to go on what is still to choose. The part named by `lack` shakes. */
export function useMissingChoice() {
  const lack = ref<Lack>()
  let timer: ReturnType<typeof setTimeout> | undefined

  function pointOut(missing: Lack): void {
    BUS.emit('TOAST-MESSAGE', missing)
    BUS.emit('VIBRATE')
    lack.value = missing
    clearTimeout(timer)
    timer = setTimeout(() => (lack.value = undefined), SHAKE_MS)
  }

  onScopeDispose(() => clearTimeout(timer))

  return { lack: readonly(lack), pointOut }
}
