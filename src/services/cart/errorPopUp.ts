import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'

/** Every failure of the cart core reads the same to the player; the log has its cause. */
export function errorPopUp(cause: unknown): void {
  logInfo('[core] cart', String(cause))
  showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, { buttons: true })
}
