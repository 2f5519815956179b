import { logInfo } from '../Logger'
import { ACCOUNT_MESSAGES } from './accountMessages'
import { BIOMETRIC_DIALOGS } from './biometricDialogs'
import { CINQUEEMARBO_MESSAGES } from './cinqueEmarboMessages'
import { CAMERA_MESSAGES, POSITION_MESSAGES, SCRATCH_TICKET_MESSAGES } from './deviceMessages'
import { DIECIEMARBO_MESSAGES } from './dieciEmarboMessages'
import type { MessageEntry } from './entryTypes'
import { GENERAL_MESSAGES } from './generalMessages'
import { INFO_TEXTS } from './infoTexts'
import { LOGIN_POPUPS, LOGIN_REMINDERS } from './loginPopups'
import { MARBO_MESSAGES } from './marboMessages'
import { PLAY_MESSAGES } from './playMessages'
import { VERIFICATION_MESSAGES } from './verificationMessages'

export type { DialogEntry, InfoText, MessageButton, MessageEntry } from './entryTypes'
export { escapeMarkup, fillPlaceholders } from './fillPlaceholders'
export { findInfoText, storeInfoText, type InfoGroup } from './infoTexts'

/** The back end answers with their keys. */
const UNGROUPED_MESSAGES = {
  ...GENERAL_MESSAGES,
  ...PLAY_MESSAGES,
  ...VERIFICATION_MESSAGES,
  ...ACCOUNT_MESSAGES,
}

/** The groups that hold messages alone. */
export type MessageGroup =
  'MARBO' | 'DIECIEMARBO' | 'CINQUEEMARBO' | 'SCAN_TELECAMERA' | 'NEARPDV' | 'SCF'

/**
 * Everything that the app tells or asks the player. Framed partner pages receive the table whole, so
 * it stays plain data. Whoever changes an entry works on a copy.
 */
export const ZEVO_MESSAGES = {
  ...UNGROUPED_MESSAGES,
  MARBO: MARBO_MESSAGES,
  DIECIEMARBO: DIECIEMARBO_MESSAGES,
  CINQUEEMARBO: CINQUEEMARBO_MESSAGES,
  INFO: INFO_TEXTS,
  SCAN_TELECAMERA: CAMERA_MESSAGES,
  NEARPDV: POSITION_MESSAGES,
  BIOMETRIC: BIOMETRIC_DIALOGS,
  SCF: SCRATCH_TICKET_MESSAGES,
  LOGIN: { POPUPS: LOGIN_POPUPS, REMINDERS: LOGIN_REMINDERS },
}

/**
 * The message that a word from outside names, or undefined: a word must not reach a whole group or
 * what every record inherits.
 */
export function findMessage(word: unknown, group?: MessageGroup): MessageEntry | undefined {
  const messages: Record<string, MessageEntry> = group ? ZEVO_MESSAGES[group] : UNGROUPED_MESSAGES
  return typeof word === 'string' && Object.hasOwn(messages, word) ? messages[word] : undefined
}

logInfo('::::::::::::::::::::::::::: ZEVO_MESSAGES :::::::::::::::::::::::')
