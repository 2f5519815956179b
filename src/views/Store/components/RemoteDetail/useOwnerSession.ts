import { computed, watch, type ComputedRef } from 'vue'
import { useRouter } from 'vue-router'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import type { PlatformSession } from '@/core/store'
import { navigate } from '@/services/navigation/navigate'

/**
 * The session of the player who has opened the screen; null once they are logged out. Nobody else
 * sees their play: the screen gives way to the online archive. A login over an open game must not
 * lead away from it, so that waits until the screen shows again.
 */
export function useOwnerSession(
  currentSession: () => PlatformSession | null,
): ComputedRef<PlatformSession | null> {
  const router = useRouter()
  const owner = currentSession()

  const session = computed(() => {
    const current = currentSession()
    const isOwner =
      current?.idContoGioco === owner?.idContoGioco && current?.vendorId === owner?.vendorId
    return isOwner ? current : null
  })

  watch(
    () => !session.value && appState.routingLayer === LAYERS.MAIN,
    (isOver) => isOver && void navigate(router, { name: 'online', replace: true }),
    { immediate: true },
  )

  return session
}
