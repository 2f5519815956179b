import { logInfo } from '@/core/Logger'
import type { MessageEntry } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'

/** Reports that a message was shown or, with the button's label, what was pressed on it. */
export function trackMessage({ tracking, titolo }: MessageEntry, pressed?: string): void {
  if (!tracking) return
  const { tag, types, actions } = tracking
  if (!tag || !types || !actions || !titolo) {
    logInfo('Message without complete tracking data', titolo)
    return
  }
  const shown = `${actions}:${titolo.toLowerCase()}`
  const interaction =
    pressed === undefined
      ? { types: `${types}impression`, action: shown }
      : { types: `${types}click`, action: `${shown}:${pressed.toLowerCase()}` }
  BUS.emit('TRACKING-ADOBE-EVENT-INTERACTION', tag, interaction)
}
