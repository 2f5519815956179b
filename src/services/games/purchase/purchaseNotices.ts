import type { ButtonAction } from '@/components/layout/messages/messageActions'
import { ZEVO_MESSAGES, type MessageButton, type MessageEntry } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { messageOfWord } from '../engine/serviceMessages'

/** What the player is told about a purchase that did not end well. */
export interface PurchaseNotice {
  message: MessageEntry | undefined
  values?: readonly unknown[]
  /** The game's error button, unless given. True: one "OK" that only closes. */
  buttons?: true | readonly MessageButton[]
}

export type TransactionId = string | number

export function okButton(action: ButtonAction): MessageButton[] {
  return [{ properties: 'OK', action }]
}

/** For a purchase that the service answered with another word than "IN_CARICO". */
export function purchaseNotice(word: string | null): PurchaseNotice {
  if (word !== 'NON_LOGGATO') return { message: messageFor(word) }
  const buttons = okButton(PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_No_Logged)
  return { message: ZEVO_MESSAGES.NON_LOGGATO, buttons }
}

/** For a status that is neither "ELABORAZIONE" nor "COMPLETATA". */
export function statusNotice(word: string | null, id: TransactionId): PurchaseNotice {
  const values = [id]
  // The service only lacks a session: the play is in its charge, and may be paid.
  if (word === 'NON_LOGGATO') return { message: ZEVO_MESSAGES.ERRORE_STATO_GIOCATA, values }
  if (word === 'ANNULLATA') return { message: ZEVO_MESSAGES.STATO_ELABORAZIONE_ANNULLATA, values }
  if (word === 'ERRORE_GENERICO') {
    return { message: ZEVO_MESSAGES.STATO_ELABORAZIONE_ERRORE_GENERICO, values }
  }
  return { message: messageFor(word), values }
}

/** These numbers have been played as often as the draw allows. */
export function cappedNumbersNotice(word: string | null, numbers: readonly number[]) {
  if (word !== 'ERRORE_DGK_SUPERATA_SOGLIA') return undefined
  return { message: ZEVO_MESSAGES.ERRORE_DGK_SUPERATA_SOGLIA, values: [numbers.join(', ')] }
}

/** After an unknown word the play may be paid. */
function messageFor(word: string | null): MessageEntry {
  return messageOfWord(word, ZEVO_MESSAGES.ERRORE_ACQUISTO_GIOCATA)
}
