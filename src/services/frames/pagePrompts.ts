import { appState } from '@/appState'
import { showMessage, type MessageRequest } from '@/core/messageRequests'
import { ZEVO_MESSAGES, type MessageButton, type MessageEntry } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { PlatformName } from '@/core/constants'
import { CLIENT, isLoggedAnywhere } from '@/core/store'
import { offerNewLogin } from '@/services/account/offerNewLogin'
import { isLoggedOn, missingGameMessage } from '@/services/account/platformSessions'
import { awaitsAnswer, msSinceLastAnswer } from '@/core/waiting'

const { viewEmit_Download_App, viewEmit_No_Logged } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW
const { AGGIORNA_APP } = ZEVO_MESSAGES.SCF

const CLOSE: MessageButton = { properties: 'CHIUDI', action: 'CLOSE' }
const CLOSE_OR_LOG_IN = [CLOSE, { properties: 'OK', action: viewEmit_No_Logged }] as const

/** In which the player can leave a page that goes on asking. */
const PAUSE_AFTER_ANSWER_MS = 3000

/** A page can repeat itself faster than the box is drawn: what the player reads stays. */
function prompt(message: MessageEntry, buttons: MessageRequest['buttons']): void {
  if (!awaitsAnswer()) showMessage(message, { buttons })
}

/** A page asks for a player. Who is logged in where it plays has a session that it refuses. */
export function promptLogin(
  platform: PlatformName,
  /** For a player whose account doesn't reach this platform. */
  buttonsElsewhere: MessageRequest['buttons'] = true,
): void {
  if (appState.isLoginOpen || msSinceLastAnswer() < PAUSE_AFTER_ANSWER_MS) return
  if (!isLoggedAnywhere(CLIENT)) prompt(ZEVO_MESSAGES.NON_LOGGATO, CLOSE_OR_LOG_IN)
  else if (!isLoggedOn(platform)) prompt(missingGameMessage(platform), buttonsElsewhere)
  else if (!awaitsAnswer()) offerNewLogin()
}

/** For the tickets of the shops: another account may sell them online. */
export function promptTicketLogin(): void {
  promptLogin('SCF', CLOSE_OR_LOG_IN)
}

/** A scratch game needs a newer app. */
export function promptUpdate(): void {
  const update: MessageButton = { properties: 'AGGIORNA', action: viewEmit_Download_App }
  prompt(AGGIORNA_APP, [update, CLOSE])
}
