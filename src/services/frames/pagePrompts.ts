import { showMessage, type MessageRequest } from '@/core/messageRequests'
import { ZEVO_MESSAGES, type MessageButton, type MessageEntry } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT, isLoggedAnywhere } from '@/core/store'
import { awaitsAnswer } from '@/core/waiting'

const { viewEmit_Download_App, viewEmit_No_Logged } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW
const { AGGIORNA_APP } = ZEVO_MESSAGES.SCF
const { NON_LOGGATO, NON_LOGGATO_NIVARRA, NON_LOGGATO_SCF } = ZEVO_MESSAGES

const CLOSE: MessageButton = { properties: 'CHIUDI', action: 'CLOSE' }
const LOG_IN: MessageButton = { properties: 'OK', action: viewEmit_No_Logged }

/** A page can repeat itself faster than the box is drawn: what the player reads stays. */
export function prompt(message: MessageEntry, buttons: MessageRequest['buttons'] = true): void {
  if (!awaitsAnswer()) showMessage(message, { buttons })
}

/** For the online scratch games. Who is logged in elsewhere has a retailer that doesn't sell them. */
export function promptScratchLogin(): void {
  promptLogin(CLIENT.logged || CLIENT.loggedSCF, NON_LOGGATO_SCF)
}

/** For the national lottery. */
export function promptLotteryLogin(): void {
  promptLogin(isLoggedAnywhere(CLIENT), NON_LOGGATO_NIVARRA)
}

function promptLogin(isLogged: boolean, notSold: MessageEntry): void {
  if (isLogged) prompt(notSold)
  else prompt(NON_LOGGATO, [CLOSE, LOG_IN])
}

/** For the tickets of the shops, whoever is logged in. */
export function promptTicketLogin(): void {
  prompt(NON_LOGGATO_SCF, [CLOSE, LOG_IN])
}

/** A scratch game needs a newer app. */
export function promptUpdate(): void {
  const update: MessageButton = { properties: 'AGGIORNA', action: viewEmit_Download_App }
  prompt(AGGIORNA_APP, [update, CLOSE])
}
