import type { PlatformName } from '@/core/constants'
import { postForm } from '@/core/http/post'
import type { XmlRecord } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { showMessage } from '@/core/messageRequests'
import { findMessage, ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT, type PlatformSession } from '@/core/store'
import { whileWaiting } from '@/core/waiting'
import { logFailure, logStep } from './accountLog'
import {
  accountState,
  emptyFormSession,
  hasWholeLoginFailed,
  type LoginForm,
  newLogin,
} from './accountState'
import { captchaLogin } from './captchaLogin'
import {
  type LoginPopupAnswer,
  type PasswordPopupAnswer,
  showCardessaMessage,
  showLoginEnd,
  showPasswordPopup,
} from './loginPopups'
import { trackingGALogin } from './loginTrace'
import {
  checkChangePassword,
  clearRefusals,
  dropLeftOverSessions,
  markRefused,
  openSession,
  readSession,
} from './platformSessions'
import { rememberRetailer } from './rememberedRetailer'
import { getReminders } from './reminders'
import { openRetailerPage } from './retailerPages'
import { isPlatform, platformsOf, serviceAddress, vendorIdOf } from './retailerRecord'
import { logoutAll, retailerValidate } from './sessionValidation'

const { CLIENT_VIEW } = PUBLIC_EVENTS_ZEVO

/** Logs the player in on all platforms of the current retailer, one after the other. */
export function login(form: LoginForm): void {
  const retailer = CLIENT.currentRetailer
  if (!retailer) return
  logStep('login:currentRetailer', retailer.codice, retailer.game)
  accountState.formSession = emptyFormSession()
  accountState.login = newLogin(platformsOf(retailer), form.otp ?? undefined)
  clearRefusals()
  dropLeftOverSessions()
  nextGameLogin(form)
}

function nextGameLogin(form: LoginForm): void {
  const { login } = accountState
  const platform = login.queue.shift()
  logStep('nextGameLogin', platform)
  if (isPlatform(platform)) gameLogin(platform, form)
  else login.queue = []
}

function gameLogin(platform: PlatformName, form: LoginForm, isRegistering = false): void {
  const retailer = CLIENT.currentRetailer
  if (!retailer || !form.username || !form.password) return
  if ('gra' in retailer) void captchaLogin(platform, form)
  else void formLogin(platform, form, isRegistering)
}

async function formLogin(
  platform: PlatformName,
  form: LoginForm,
  isRegistering: boolean,
): Promise<void> {
  try {
    const retailer = CLIENT.currentRetailer
    if (!retailer) throw new TypeError('no retailer')
    const idRivenditore = vendorIdOf(retailer)
    const answer = await whileWaiting(() =>
      postForm(serviceAddress(retailer, 'login_url', platform), {
        username: form.username?.trim() ?? '',
        password: form.password?.trim() ?? '',
        idRivenditore,
        registerGameAccount: String(isRegistering),
      }),
    )
    const session = readSession(readLoginRecord(platform, answer), idRivenditore)
    trackingGALogin(platform, session)
    onGameLoginSuccess(platform, session, form)
  } catch (error) {
    logFailure('LOGIN ERROR', error)
    trackingGALogin(platform, undefined, isRegistering)
    onGameLoginError(platform, form)
  }
}

function readLoginRecord(platform: PlatformName, answer: XmlRecord) {
  const record = platform === 'ZEVO' ? answer.rivenditore : answer.login
  if (!isRecord(record)) throw new TypeError('unreadable login answer')
  return record
}

function onGameLoginSuccess(
  platform: PlatformName,
  session: PlatformSession,
  form: LoginForm,
): void {
  const { codiceRisultato: code, descrizioneRisultato } = session
  logStep('onGameLoginSuccess', platform, code)
  if (checkChangePassword(platform, code)) {
    openSession(platform, session)
    void rememberRetailer(form)
    if (code === '2' || code === '3') showPasswordPopup(code, platform, session, form)
    else checkNext(form)
    return
  }

  const asksForRegistration = code === (platform === 'ZEVO' ? '-2' : '-4')
  if (asksForRegistration) return showRegistrationPopup(platform, session, form)
  // The login stops here. What an earlier platform granted goes with it: the screens offer a logout
  // only after a complete login.
  if (['-3', '-5', '-6'].includes(code)) dropLeftOverSessions()
  if (code === '-5') return showLoginEnd(ZEVO_MESSAGES.MESSAGGIO_CARDESSA_5)
  if (code === '-6') return showCardessaMessage()

  logStep('Login Error', platform, code, descrizioneRisultato)
  if (code === '-3') return showLoginEnd(ZEVO_MESSAGES.AUTENTICAZIONE_CREDENZIALI_ERRATE)
  markRefused(platform)
  accountState.login.failedCount += 1
  checkNext(form)
}

function onGameLoginError(platform: PlatformName, form: LoginForm): void {
  markRefused(platform)
  accountState.login.failedCount += 1
  if (hasWholeLoginFailed(accountState.login)) showLoginEnd(ZEVO_MESSAGES.ERRORE_GENERICO_LOGIN)
  else checkNext(form)
}

function checkNext(form: LoginForm): void {
  logStep('checkNext', accountState.login.queue.length)
  if (accountState.login.queue.length > 0) nextGameLogin(form)
  else if (CLIENT.currentRetailer?.reminders) void getReminders()
  else void retailerValidate()
}

/** The retailer may pass the player's data on to the company behind the platform, if asked. */
function showRegistrationPopup(
  game: PlatformName,
  retailer: PlatformSession,
  loginData: LoginForm,
): void {
  const args = { game, retailer, loginData }
  const isNumbersGame = game === 'ZEVO'
  const message = isNumbersGame
    ? ZEVO_MESSAGES.CONFERMA_REGISTRAZIONE
    : findMessage(`CONFERMA_REGISTRAZIONE_${game}`)
  showMessage(message ?? ZEVO_MESSAGES.CONFERMA_REGISTRAZIONE_GENERICO, {
    buttons: [
      { properties: 'Conferma', action: CLIENT_VIEW.viewEmit_ClientConfirm_registration, args },
      { properties: 'Chiudi', action: CLIENT_VIEW.viewEmit_ClientNOconfirm_registration, args },
    ],
    locked: !isNumbersGame,
  })
}

/** "Conferma" of the registration popup. */
export function confirmTerms({ game, loginData }: LoginPopupAnswer): void {
  gameLogin(game, loginData, true)
}

/** "Chiudi" of the registration popup: the other platforms have their turn. */
export function noConfirmTerms({ game, loginData }: LoginPopupAnswer): void {
  markRefused(game, { isRegistered: false })
  checkNext(loginData)
}

/** The answer to a password popup. */
export async function respChangePass({
  changePass,
  url = '',
  retailer,
  loginData,
}: PasswordPopupAnswer): Promise<void> {
  if (!changePass) {
    if (loginData) checkNext(loginData)
    else logoutAll()
    return
  }
  try {
    if (!retailer) throw new TypeError('no session to sign the page with')
    await openRetailerPage(url, retailer)
  } catch (error) {
    logFailure('respChangePass', error)
    if (loginData) checkNext(loginData)
    return
  }
  logoutAll()
}
