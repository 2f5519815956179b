import { service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { cloneJSObject } from '@/core/utils/records'
import { BUS } from '@/core/events/viewBus'

/** Files a bought slip among the online plays, and tells the outcome to whichever toast is there. */
export async function fileSlip(slip: { detail: unknown; options: unknown }): Promise<void> {
  try {
    // Before the question: the game clears its records when the player leaves the result.
    const { detail, options } = cloneJSObject(slip)
    const tickets = service('OnlineTicketsService')
    await tickets.checkPushNotificationPopup()
    const { esito } = await tickets.saveOnlineDetail({ detail, options, type: 'gameFlow' })
    if (esito === 'OK') BUS.emit('RESPONSE-SAVE-CARD', 'ONLINE_SCAN_SAVED')
  } catch (error) {
    logInfo('[onlineDetail] the slip was not filed', error)
    BUS.emit('RESPONSE-SAVE-CARD', 'ONLINE_TICKETS_SCAN_ERROR')
  }
}
