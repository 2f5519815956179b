import { appState } from '@/appState'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/publicEvents'
import { insistOn } from './insistOn'

/** Something that the app needs has not come. Mostly the reload is the only way on while it starts. */
export function offerReload({ isOnlyWay = !appState.allLoaded } = {}): void {
  const message = ZEVO_MESSAGES.HOME_RICARICA_TUTTO
  const action = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_RELOAD_ALL
  const buttons = [{ properties: 'Ok', action }]
  if (isOnlyWay) insistOn(message, buttons)
  else showMessage(message, { buttons })
}
