import { service } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { cloneJSObject } from '@/core/utils/records'
import { BUS } from '@/core/events/viewBus'

/**
 * Files a bought slip among the online plays, and tells the outcome to whichever toast is there. The
 * question about notifications comes afterwards: the app may end while it is open.
 */
export async function fileSlip(slip: { detail: unknown; options: unknown }): Promise<void> {
  try {
    // A copy: the game clears its records when the player leaves the result.
    const { detail, options } = cloneJSObject(slip)
    const tickets = service('OnlineTicketsService')
    const filed = await tickets.saveOnlineDetail({ detail, options, type: 'gameFlow' })
    await tickets.checkPushNotificationPopup(filed)
    if (filed.esito === 'OK') BUS.emit('RESPONSE-SAVE-CARD', 'ONLINE_SCAN_SAVED')
  } catch (error) {
    logInfo('[onlineDetail] the slip was not filed', error)
    // The archive may have fetched it from the backup meanwhile.
    const isKnown = isRecord(error) && error.messaggio === 'SCONTRINO_ESISTENTE'
    BUS.emit('RESPONSE-SAVE-CARD', isKnown ? 'ONLINE_SCAN_SAVED' : 'ONLINE_TICKETS_SCAN_ERROR')
  }
}
