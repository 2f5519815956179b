import { ZEVO_CONFIGURATIONS } from '@/core/configurations'
import { isRecord } from '@/core/isRecord'
import { closeMessage, showMessage } from '@/core/messageRequests'
import { findMessage, ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/publicEvents'
import { broadcast } from '@/core/broadcast'
import { CLIENT, isLoggedAnywhere } from '@/core/store'
import { textOf } from '@/core/http/readXml'
import { logFailure, logStep } from './accountLog'
import { accountState, hasWholeLoginFailed } from './accountState'
import { clearRefusals, dropTicketSessions } from './platformSessions'
import { hasStoredRetailer, restoreDefaultRetailer } from './rememberedRetailer'
import { postForm, postJson } from '@/core/http/post'
import { platformsOf, serviceAddress, vendorIdOf } from './retailerRecord'

const { GLOBAL } = PUBLIC_EVENTS_ZEVO
const OK_LOCKED = { buttons: true, locked: true } as const

/**
 * Asks the operator whether the player's session holds; without one it introduces the guest. All
 * game services wait for the answer.
 */
export async function retailerValidate(): Promise<void> {
  const identity = playerIdentity()
  const query = Object.entries(identity).map(([name, value]) => `${name}=${value}`)
  const referer = `${ZEVO_CONFIGURATIONS.hostService}?${query.join('&')}`
  CLIENT.ZEVOReferer = referer
  sessionStorage.setItem(ZEVO_CONFIGURATIONS.shareZEVORefererSessionStore, referer)
  CLIENT.endNewIDRetailer = false
  CLIENT.endLogIn = false
  logStep('retailerValidate', 'ZEVO login:START')
  showMessage(ZEVO_MESSAGES.LOADING)

  try {
    const address = textOf(accountState.configuration?.services?.login_url?.value)
    if (!address) throw new TypeError('no address for the session validation')
    const answer = await postJson(address, identity, { ZEVOReferer: referer })
    closeMessage()
    if (!isRecord(answer)) throw new TypeError('unreadable validation answer')
    endValidation(textOf(answer.esito), textOf(answer.messaggio).trimEnd(), identity.idRivenditore)
  } catch (error) {
    logFailure('retailerValidate', error)
    showMessage(ZEVO_MESSAGES.ERRORE_GENERICO, OK_LOCKED)
  }
}

function playerIdentity(): { idRivenditore: string; token?: string; idContoGioco?: string } {
  const { stateClient, currentRetailer, defaultVendorId } = CLIENT
  if (stateClient) {
    const { vendorId, token, idContoGioco } = stateClient
    return { idRivenditore: vendorId, token, idContoGioco }
  }
  const servesNumbersGames = currentRetailer && platformsOf(currentRetailer).includes('ZEVO')
  return {
    idRivenditore: servesNumbersGames ? vendorIdOf(currentRetailer) : (defaultVendorId ?? ''),
  }
}

function endValidation(result: string, word: string, vendorId: string): void {
  logStep('retailerValidate', 'ZEVO login:END', result, word)
  if (result === 'OK') takeWord(word)
  else showMessage(findMessage(word), OK_LOCKED)

  CLIENT.currentIdRetailerLogged = vendorId
  if (word === 'UTENTE_AUTORIZZATO' || word === 'RIVENDITORE_CENSITO') {
    GLOBAL.BUS_EVENT.emit(GLOBAL.viewEmit_paramsForServiceZEVOReady)
  }
  broadcast(GLOBAL.viewEmit_logInReady)
  CLIENT.endNewIDRetailer = true
  CLIENT.endLogIn = isLoggedAnywhere(CLIENT)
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
  showMessage(ZEVO_MESSAGES.LOADING)
  try {
    const { currentRetailer, stateClient } = CLIENT
    if (!currentRetailer || !stateClient) throw new TypeError('no session to end')
    const { rivenditore } = await postForm(serviceAddress(currentRetailer, 'logout_url'), {
      idRivenditore: vendorIdOf(currentRetailer),
      token: stateClient.token,
      idContoGioco: stateClient.idContoGioco,
    })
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
