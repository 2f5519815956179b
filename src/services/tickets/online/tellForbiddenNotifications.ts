/*
 * On a device where notifications are not permitted, shows a dialog and, if the player picks its
 * first button, opens the phone's settings. Elsewhere, or with permission given, it does nothing.
 */
import { service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { platform } from '@/platform'

const NOTICE = {
  name: 'notificationsForbidden',
  title: 'Notifiche disattivate',
  description:
    'Il tuo telefono non permette le notifiche di questa app. Per riceverle attivale nelle sue impostazioni.',
  buttons: [
    { title: 'APRI IMPOSTAZIONI', action: 'settings' },
    { title: 'CHIUDI', action: 'close' },
  ],
}

/** For a player who wants notifications: the phone has the last word. */
export async function tellForbiddenNotifications(): Promise<void> {
  if (!platform.onDevice) return
  try {
    if (await platform.push.isPermitted()) return
    const { choose } = await service('AppDialog').openDialog(NOTICE)
    if (choose.action === 'settings') await platform.push.openNotificationSettings()
  } catch (error) {
    // A failed permission check, dialog or jump to the settings ends here.
    logInfo('[onlineTickets] notification permission', String(error))
  }
}
