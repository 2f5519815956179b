import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'

const { viewEmit_LOut_Retailer, viewEmit_No_Logged } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW
const ACCOUNT_ADDRESS = '#/profile'

/**
 * For a retailer that refuses the player's session, mostly because it has ended. The account's own
 * screens give way to the login form; anywhere else it opens over what the player is doing.
 */
export function offerNewLogin(): void {
  const isInAccount =
    appState.routingLayer === LAYERS.MAIN && location.hash.startsWith(ACCOUNT_ADDRESS)
  const action = isInAccount ? viewEmit_LOut_Retailer : viewEmit_No_Logged
  showMessage(ZEVO_MESSAGES.SESSIONE_RIFIUTATA, {
    buttons: [
      { properties: 'Accedi', action },
      { properties: 'Chiudi', action: 'CLOSE-ALERT' },
    ],
  })
}
