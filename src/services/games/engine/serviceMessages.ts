import { showMessage } from '@/core/messageRequests'
import { findMessage, ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'

export function tell(message: MessageEntry, values?: readonly unknown[]): void {
  showMessage(message, { buttons: true, values })
}

export function tellUnavailable(): void {
  tell(ZEVO_MESSAGES.ERRORE_GENERICO)
}

/** A progress entry counts as unknown: it would be a cover without an end. */
export function messageOfWord(
  word: string | null,
  whenUnknown: MessageEntry = ZEVO_MESSAGES.ERRORE_PARAMETRI_MANCANTI,
): MessageEntry {
  const message = findMessage(word)
  return message && message.type !== 'progress' ? message : whenUnknown
}
