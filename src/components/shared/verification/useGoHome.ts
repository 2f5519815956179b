import { useRouter } from 'vue-router'
import { showMessage } from '@/core/messageRequests'
import type { MessageEntry } from '@/core/messages'
import { navigate } from '@/services/navigation/navigate'

/**
 * Leads home in place of this screen, maybe with the reason: a step back from there must neither
 * open the camera nor bring the code again.
 */
export function useGoHome() {
  const router = useRouter()
  return (message?: MessageEntry) => {
    if (message) showMessage(message, { buttons: true })
    void navigate(router, { name: 'home', replace: true })
  }
}
