import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'

/** Every failure around saved plays reads the same to the player; the log has its cause. */
export function errorPopUp(cause: unknown): void {
  logInfo('[core] cards', String(cause))
  showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, { buttons: true })
}
