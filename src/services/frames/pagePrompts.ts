import { appState } from '@/appState'
import { showMessage, type MessageRequest } from '@/core/messageRequests'
import { ZEVO_MESSAGES, type MessageButton } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { storedConfiguration } from '@/core/configuration/remoteConfiguration'
import type { PlatformName } from '@/core/constants'
import { CLIENT, isLoggedAnywhere } from '@/core/store'
import { offerNewLogin } from '@/services/account/offerNewLogin'
import { isLoggedOn, missingGameMessage } from '@/services/account/platformSessions'
import { awaitsAnswer, msSinceLastAnswer } from '@/core/waiting'
import { findVersions, storeButtons } from '@/services/loading/channelVersions'

const { viewEmit_Login_Modal } = PUBLIC_EVENTS_ZEVO.CLIENT_VIEW
const { AGGIORNA_APP } = ZEVO_MESSAGES.SCF

const CLOSE: MessageButton = { properties: 'CHIUDI', action: 'CLOSE' }
const CLOSE_OR_LOG_IN = [CLOSE, { properties: 'OK', action: viewEmit_Login_Modal }] as const

/** In which the player can leave a page that goes on asking. */
const PAUSE_AFTER_ANSWER_MS = 3000

/** A page has asked under a message, where no tap can reach it. */
let asksByItself = false

/** What the player reads stays, and a page that repeats itself lets them go. A tap is always heard. */
function mayAsk(): boolean {
  asksByItself ||= awaitsAnswer()
  if (appState.isLoginOpen || awaitsAnswer()) return false
  if (asksByItself && msSinceLastAnswer() < PAUSE_AFTER_ANSWER_MS) return false
  asksByItself = false
  return true
}

/** A page asks for a player. Who is logged in where it plays has a session that it refuses. */
export function promptLogin(
  platform: PlatformName,
  /** For a player whose account doesn't reach this platform. */
  buttons: MessageRequest['buttons'] = true,
): void {
  if (!mayAsk()) return
  if (!isLoggedAnywhere(CLIENT))
    showMessage(ZEVO_MESSAGES.NON_LOGGATO, { buttons: CLOSE_OR_LOG_IN })
  else if (!isLoggedOn(platform)) showMessage(missingGameMessage(platform), { buttons })
  else offerNewLogin()
}

/** For the tickets of the shops: another account may sell them online. */
export function promptTicketLogin(): void {
  promptLogin('SCF', CLOSE_OR_LOG_IN)
}

/** A scratch game needs a newer app. */
export function promptUpdate(): void {
  if (!mayAsk()) return
  const versions = findVersions(storedConfiguration())
  showMessage(AGGIORNA_APP, { buttons: [...storeButtons('AGGIORNA', versions), CLOSE] })
}
