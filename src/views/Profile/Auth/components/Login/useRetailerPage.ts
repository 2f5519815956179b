import { nextTick, onScopeDispose, shallowRef } from 'vue'
import { useRouter } from 'vue-router'
import { subscribe } from '@/core/events/broadcast'
import { service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { RetailerPageRequest } from '@/services/account/AuthService'

/** A page that the retailer wants the player to deal with during the login. */
export function useRetailerPage(isMine: () => boolean) {
  const router = useRouter()
  const modalResellerPageReminder = shallowRef<RetailerPageRequest | null>(null)

  onScopeDispose(
    subscribe(PUBLIC_EVENTS_ZEVO.GLOBAL.login_page_url_reseller_logged, (request) => {
      if (!isMine()) return
      modalResellerPageReminder.value = request
      void nextTick(() => modalResellerPageReminder.value && stopBackButton(true))
    }),
  )
  // Whoever leaves with the page open has closed it: the login must not wait for ever.
  onScopeDispose(closePage)

  function closePage() {
    const request = modalResellerPageReminder.value
    if (!request) return
    modalResellerPageReminder.value = null
    stopBackButton(false)
    void service('AuthService').respPopUpChangeData(request)
  }

  /** The route may be of a screen below the modal, which needs the rest of its query. */
  function stopBackButton(isStopped: boolean) {
    const query = { ...router.currentRoute.value.query }
    if (isStopped) query.stopBackAndroid = 'true'
    else delete query.stopBackAndroid
    router
      .replace({ query, state: router.options.history.state })
      .catch((error: unknown) => logInfo('[auth]', String(error)))
  }

  return { modalResellerPageReminder, closePage }
}
