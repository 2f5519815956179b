import { broadcast } from './events/broadcast'
import type { MessageButton, MessageEntry } from './messages'
import { PUBLIC_EVENTS_ZEVO } from './events/publicEvents'

const { emitToModule } = PUBLIC_EVENTS_ZEVO.MESSAGE_ALERT

/** What a sender asks of the message box. */
export interface MessageRequest {
  message?: MessageEntry
  /** True: one "OK" that closes. False or absent: none. */
  buttons?: boolean | readonly MessageButton[]
  /** The box ignores every other message until one of its buttons is pressed. */
  locked?: boolean
  /** A field for a one-time code is shown. */
  otp?: boolean
  /** A progress message covers the screen without transparency. */
  notrasparent?: boolean
}

/** Shows an entry of the message table; the values take the places of its "%@". */
export function showMessage(
  message: MessageEntry | undefined,
  options: Omit<MessageRequest, 'message'> & { values?: readonly unknown[] } = {},
): void {
  const { values, ...request } = options
  broadcast(emitToModule, { message, ...request }, values)
}

/** Closes whatever is shown, read or not. The end of a request belongs to `whileWaiting`. */
export function closeMessage(): void {
  broadcast(emitToModule)
}
