import { nextTick } from 'vue'
import { showMessage } from '@/core/messageRequests'
import type { MessageButton, MessageEntry } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'

/**
 * For a message that leaves the player no other way on than its buttons. Another locked message can
 * hold the box at first, and a press unlocks it: so this one is sent again whenever the box changes.
 */
export function insistOn(message: MessageEntry, buttons: readonly MessageButton[]): void {
  const show = () => showMessage(message, { buttons, locked: true })
  show()
  BUS.on('GLOBAL-POPUP-VISIBLE', () => void nextTick(show))
}
