import { appState } from '@/appState'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { insistOn } from './insistOn'

/** Something that the app needs has not come. As long as it is starting, the reload is the only way on. */
export function offerReload(): void {
  const message = ZEVO_MESSAGES.HOME_RICARICA_TUTTO
  const action = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_RELOAD_ALL
  const buttons = [{ properties: 'Ok', action }]
  if (appState.allLoaded) showMessage(message, { buttons })
  else insistOn(message, buttons)
}
