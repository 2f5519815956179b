import { closeMessage, showMessage } from './messageRequests'
import { ZEVO_MESSAGES, type MessageEntry } from './messages'

/** Everybody whose message is still in the box, or was ignored by a locked one. */
const holds = new Set<{ message: MessageEntry }>()

/**
 * Shows a message without buttons until the last of its users has called the returned function; a
 * second call does nothing. Whatever has taken the message's place by then stays.
 */
export function holdMessage(message: MessageEntry): () => void {
  const hold = { message }
  holds.add(hold)
  showMessage(message)
  return () => {
    if (holds.delete(hold) && holds.size === 0) closeMessage()
  }
}

/** Shows `LOADING` until the returned function is called. */
export function beginWaiting(): () => void {
  return holdMessage(ZEVO_MESSAGES.LOADING)
}

/** Shows `LOADING` until the work has ended, however it ends. The work must end: a request does. */
export function whileWaiting<Result>(work: () => Promise<Result>): Promise<Result> {
  const endWaiting = beginWaiting()
  const result = new Promise<Result>((resolve) => resolve(work()))
  // Not `finally`: its promise comes after the screen's update, and the cover would blink between
  // two steps.
  result.then(endWaiting, endWaiting)
  return result
}

export function isWaiting(): boolean {
  return holds.size > 0
}

/** For the box alone, which tells each change: who has lost the box has nothing left to close. */
export function noteShownMessage(shown: MessageEntry | undefined): void {
  for (const hold of holds) if (hold.message !== shown) holds.delete(hold)
}
