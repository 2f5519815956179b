import { broadcast } from '@/core/events/broadcast'
import { postForm, postJson } from '@/core/http/post'
import { textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { showMessage } from '@/core/messageRequests'
import { findMessage, ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { settledWithin } from '@/core/settledWithin'
import { CLIENT, isLoggedAnywhere } from '@/core/store'
import { isWaiting, whileWaiting } from '@/core/waiting'
import { logFailure, logStep } from './accountLog'
import { accountState, emptyFormSession, hasWholeLoginFailed } from './accountState'
import {
  guestIdentity,
  type Identity,
  playerIdentity,
  setReferer,
  updateReferer,
} from './clientReferer'
import { clearRefusals, dropTicketSessions, sessionOf } from './platformSessions'
import { hasStoredRetailer, restoreDefaultRetailer } from './rememberedRetailer'
import { serviceAddress, vendorIdOf } from './retailerRecord'

const { GLOBAL } = PUBLIC_EVENTS_ZEVO
const OK_LOCKED = { buttons: true, locked: true } as const
/** A guest has asked for nothing: a service that hangs must not keep the app covered. */
const LONGEST_WAIT_FOR_GUEST_MS = 4000

interface ValidationAnswer {
  result: string
  word: string
}

/**
 * Asks the operator whether the player's session holds; without one it introduces the guest. All
 * game services wait for the answer.
 */
export async function retailerValidate(): Promise<void> {
  const { login } = accountState
  const identity = playerIdentity()
  CLIENT.endNewIDRetailer = false
  CLIENT.endLogIn = false

  try {
    const asked = askOperator(identity)
    const isGuest = !identity.token && !login.loggedIn.length && !login.failedCount
    const answer = await whileWaiting(() => (isGuest ? answerInTime(asked) : asked))
    if (answer) {
      endValidation(answer, identity.idRivenditore)
    } else {
      accountState.hasValidationFailed = true
      void introduceGuest(identity, asked)
    }
  } catch (error) {
    logFailure('retailerValidate', error)
    accountState.hasValidationFailed = true
    // The screens offer no logout after this; but a login that has begun since keeps its sessions.
    if (login === accountState.login && !CLIENT.logged) {
      dropTicketSessions()
      login.loggedIn = []
    }
    updateReferer()
    showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, OK_LOCKED)
  }
  login.hasEnded = true
  // The link that the app was started with: at a later answer it would open over a slip.
  if (CLIENT.currentIdRetailerLogged === null) broadcast(GLOBAL.viewEmit_logInReady)
}

/** Undefined when the guest has waited long enough. */
async function answerInTime(
  asked: Promise<ValidationAnswer>,
): Promise<ValidationAnswer | undefined> {
  let settled: typeof asked | undefined
  const settle = () => (settled = asked)
  await settledWithin(LONGEST_WAIT_FOR_GUEST_MS, asked.then(settle, settle))
  return settled
}

/** After a validation that has failed or is late: in silence, since the player has asked for nothing. */
export async function repeatGuestValidation(): Promise<void> {
  if (!isRepetitionDue()) return
  const identity = guestIdentity()
  await introduceGuest(identity, askOperator(identity))
}

async function introduceGuest(identity: Identity, asked: Promise<ValidationAnswer>): Promise<void> {
  try {
    const { word } = await asked
    if (!isAccepted(word) || !isRepetitionDue()) return
  } catch (error) {
    return logFailure('retailerValidate', error)
  }
  accountState.hasValidationFailed = false
  CLIENT.currentIdRetailerLogged = identity.idRivenditore
  GLOBAL.BUS_EVENT.emit(GLOBAL.viewEmit_paramsForServiceZEVOReady)
  CLIENT.endNewIDRetailer = true
}

/** Not during a login: that waits for an answer, or holds sessions while it waits for the player. */
function isRepetitionDue(): boolean {
  const { hasValidationFailed, login } = accountState
  const mayBeLoggingIn = isWaiting() || (!login.hasEnded && login.loggedIn.some(sessionOf))
  return hasValidationFailed && !CLIENT.logged && !mayBeLoggingIn
}

async function askOperator(identity: Identity): Promise<ValidationAnswer> {
  const referer = setReferer(identity)
  logStep('retailerValidate', 'ZEVO login:START')
  const address = textOf(accountState.configuration?.services?.login_url?.value)
  if (!address) throw new TypeError('no address for the session validation')
  const answer = await postJson(address, identity, { ZEVOReferer: referer })
  if (!isRecord(answer)) throw new TypeError('unreadable validation answer')
  const result = textOf(answer.esito)
  const word = textOf(answer.messaggio).trimEnd()
  logStep('retailerValidate', 'ZEVO login:END', result, word)
  return { result, word }
}

function isAccepted(word: string): boolean {
  return word === 'UTENTE_AUTORIZZATO' || word === 'RIVENDITORE_CENSITO'
}

function endValidation({ result, word }: ValidationAnswer, vendorId: string): void {
  if (result === 'OK') takeWord(word)
  else showMessage(findMessage(word), OK_LOCKED)

  updateReferer()
  accountState.hasValidationFailed = !isAccepted(word)
  CLIENT.currentIdRetailerLogged = vendorId
  if (isAccepted(word)) GLOBAL.BUS_EVENT.emit(GLOBAL.viewEmit_paramsForServiceZEVOReady)
  broadcast(GLOBAL.viewEmit_logInReady)
  CLIENT.endNewIDRetailer = true
  CLIENT.endLogIn = isLoggedAnywhere(CLIENT)
  if (CLIENT.endLogIn) accountState.formSession = emptyFormSession() // not for whoever comes next
}

function takeWord(word: string): void {
  switch (word) {
    case 'UTENTE_AUTORIZZATO':
      // The player can have logged out while the answer was on its way.
      CLIENT.logged = CLIENT.stateClient !== null
      if (CLIENT.defaultActive) void restoreDefaultRetailer()
      break
    case 'UTENTE_NON_AUTORIZZATO':
    case 'PARAMETRI_MANCANTI':
      logoutAll()
      showMessage(ZEVO_MESSAGES[word], OK_LOCKED)
      break
    default:
      if (hasWholeLoginFailed(accountState.login)) {
        showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, OK_LOCKED)
      }
  }
}

/** Ends the session on every platform; the retailer hears of it for the numbers games. */
export function logoutAll(): void {
  logStep('logoutAll')
  dropTicketSessions()
  clearRefusals()
  CLIENT.reminders = null
  CLIENT.filterRetailer = null
  accountState.login.loggedIn = []

  if (CLIENT.logged) {
    void logoutRetailer()
  } else {
    CLIENT.stateClient = null
    CLIENT.endLogIn = false
  }
}

async function logoutRetailer(): Promise<void> {
  try {
    const { currentRetailer, stateClient } = CLIENT
    if (!currentRetailer || !stateClient) throw new TypeError('no session to end')
    const { rivenditore } = await whileWaiting(() =>
      postForm(serviceAddress(currentRetailer, 'logout_url'), {
        idRivenditore: vendorIdOf(currentRetailer),
        token: stateClient.token,
        idContoGioco: stateClient.idContoGioco,
      }),
    )
    const answer = isRecord(rivenditore) ? rivenditore : {}
    const code = textOf(answer.codiceRisultato)
    // "-4": the retailer no longer knows the session
    if (code !== '1' && code !== '-4') {
      throw new Error(`${code} ${textOf(answer.descrizioneRisultato)}`)
    }
  } catch (error) {
    logFailure('logoutRetailer KO', error)
    CLIENT.logged = false
    CLIENT.endLogIn = false
    showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, { buttons: true })
    return
  }
  CLIENT.stateClient = null
  if (!hasStoredRetailer()) CLIENT.currentRetailer = null
  CLIENT.logged = false
  await retailerValidate()
}
