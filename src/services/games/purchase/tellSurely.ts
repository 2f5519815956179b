import { BUS } from '@/core/events/viewBus'
import { showMessage } from '@/core/messageRequests'
import { awaitsAnswer } from '@/core/waiting'
import type { PurchaseNotice } from './purchaseNotices'

/**
 * For what has become of the player's money, on whichever screen it is heard. The message waits for
 * the answer to another one, and no later one takes its place before it has been read.
 */
export function tellSurely({ message, values, buttons = true }: PurchaseNotice): void {
  const show = () => showMessage(message, { values, buttons, locked: true })
  if (!awaitsAnswer()) return show()

  // Not at once: the pressed button may bring its message back with the next update.
  const showNext = () =>
    setTimeout(() => {
      if (awaitsAnswer()) return
      BUS.off('GLOBAL-POPUP-VISIBLE', showNext)
      show()
    })
  BUS.on('GLOBAL-POPUP-VISIBLE', showNext)
}
