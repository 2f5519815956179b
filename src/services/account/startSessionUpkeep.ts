import { watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { CLIENT } from '@/core/store'
import { getBills, getMissedBills } from './balances'
import { updateReferer } from './clientReferer'
import { repeatGuestValidation } from './sessionValidation'

/** What the session needs between logins, for the rest of the page's life. */
export function startSessionUpkeep(): void {
  // A reload logs the player out, and a start that fails writes no referer in the old one's place.
  sessionStorage.removeItem(ZEVO_CONFIGURATIONS.shareZEVORefererSessionStore)
  // The shell, too, can log the player out. At once, since framed games are told with the next update.
  watch(() => CLIENT.logged, updateReferer, { flush: 'sync' })
  watch(() => appState.timeStampServer, repeatGuestValidation)
  // The network can be back without a word from the browser; the server's next answer tells it, too.
  watch(() => appState.timeStampServer, getMissedBills)
  window.addEventListener('online', getMissedBills)
  // The player may come back from the retailer's page for paying in.
  watch(
    () => appState.visibilityState,
    (isVisible) => isVisible && getBills({ isCovered: false }),
  )
}
