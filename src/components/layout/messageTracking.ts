import { logInfo } from '@/core/Logger'
import type { MessageEntry } from '@/core/messages'
import { BUS } from '@/core/viewBus'

/** Reports that a message was shown or, with the button's label, what was pressed on it. */
export function trackMessage({ tracking, titolo }: MessageEntry, pressed?: string): void {
  if (!tracking) return
  const { tag, types, actions } = tracking
  if (!tag || !types || !actions || !titolo) {
    logInfo('Message without complete tracking data', titolo)
    return
  }
  const isPressed = pressed !== undefined
  BUS.emit('TRACKING-ADOBE-EVENT-INTERACTION', tag, {
    types: types + (isPressed ? 'click' : 'impression'),
    action: [actions, titolo, ...(isPressed ? [pressed] : [])]
      .map((part, index) => (index ? part.toLowerCase() : part))
      .join(':'),
  })
}
