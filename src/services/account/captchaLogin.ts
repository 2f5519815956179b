import { PLATFORM_CODES, type PlatformName } from '@/core/constants'
import { postJson } from '@/core/http/post'
import { textOf } from '@/core/http/readXml'
import { showMessage } from '@/core/messageRequests'
import { findMessage, ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT } from '@/core/store'
import { whileWaiting } from '@/core/waiting'
import { logFailure, logStep } from './accountLog'
import { accountState, type LoginForm } from './accountState'
import { type CaptchaAnswer, isAccepted, readCaptchaAnswer } from './captchaAnswer'
import {
  type LoginPopupAnswer,
  showCardessaMessage,
  showLoginEnd,
  showPasswordPopup,
} from './loginPopups'
import { trackingGALogin } from './loginTrace'
import { firstSession, markRefused, openSession, readSession } from './platformSessions'
import { rememberRetailer } from './rememberedRetailer'
import { getReminders } from './reminders'
import { openPageReseller } from './retailerPages'
import { isPlatform, serviceAddress, vendorIdOf } from './retailerRecord'
import { retailerValidate } from './sessionValidation'

const { CLIENT_VIEW } = PUBLIC_EVENTS_ZEVO

/** One request for all platforms. `platform` is the retailer's first: records and popups name it. */
export async function captchaLogin(platform: PlatformName, form: LoginForm): Promise<void> {
  const isRegistering = accountState.hasRegistrationConsent
  try {
    const retailer = CLIENT.currentRetailer
    if (!retailer) throw new TypeError('no retailer')
    const { platforms, otp } = accountState.login
    const body = {
      username: form.username?.trim(),
      password: form.password?.trim(),
      idRivenditore: vendorIdOf(retailer),
      registerGameAccount: isRegistering,
      clientID: 2,
      platforms: platforms.filter(isPlatform).map((name) => PLATFORM_CODES[name]),
      ...(otp && { otpcode: otp }),
    }
    const headers = form.token === undefined ? undefined : { 'G-Token': form.token }
    const answer = await whileWaiting(() =>
      postJson(serviceAddress(retailer, 'login_url'), body, headers),
    )
    accountState.hasRegistrationConsent = false
    onGameLoginSuccessMultiPlatform(platform, readCaptchaAnswer(answer), form)
  } catch (error) {
    // The consent was given for this one request, not for whoever logs in next.
    accountState.hasRegistrationConsent = false
    logFailure('LOGIN ERROR', error)
    trackingGALogin(platform, undefined, isRegistering)
    showLoginEnd(ZEVO_MESSAGES.ERRORE_GENERICO_LOGIN_RECAPCHA)
  }
}

function onGameLoginSuccessMultiPlatform(
  platform: PlatformName,
  answer: CaptchaAnswer,
  form: LoginForm,
): void {
  logStep('onGameLoginSuccessMultiPlatform', answer.code)
  if (!isAccepted(answer)) return refuse(platform, answer, form)

  accountState.login.queue = [] // the answer stands for them all
  setPlatformSessions(answer)
  const accepted: CaptchaAnswer = { ...answer, _skip_registato: true }
  if (!checkRegisterGameAccountPlatforms(platform, accepted, form)) return

  void rememberRetailer(form)
  if (CLIENT.currentRetailer?.reminders) void getReminders()
  else goOn(platform, accepted, form)
}

function setPlatformSessions(answer: CaptchaAnswer): void {
  const vendorId = CLIENT.currentRetailer ? vendorIdOf(CLIENT.currentRetailer) : ''
  const { codiceRisultato, descrizioneRisultato, idContoGioco, nickname } = answer
  const common = { codiceRisultato, descrizioneRisultato, idContoGioco, nickname }
  for (const { platform, isLoggedIn, isRegistered, token, saldoContoGioco } of answer.platforms) {
    if (isLoggedIn) {
      openSession(platform, readSession({ ...common, token, saldoContoGioco }, vendorId))
    } else {
      markRefused(platform, { isRegistered })
    }
  }
}

/** What the retailer still wants of a player who is in. */
function goOn(platform: PlatformName, answer: CaptchaAnswer, form: LoginForm): void {
  const session = firstSession()
  const { idContoGioco, code } = answer
  if (session && (code === '2' || code === '3')) {
    showPasswordPopup(code, platform, { idContoGioco, token: session.token }, form)
    return
  }
  const privacyPage = textOf(CLIENT.currentRetailer?.url_accettazione_privacy)
  if (session && code === '4' && privacyPage) {
    void openPageReseller({ retailer: session, url: privacyPage })
  } else {
    void retailerValidate()
  }
}

function refuse(platform: PlatformName, answer: CaptchaAnswer, form: LoginForm): void {
  const { code, descrizioneRisultato } = answer
  switch (code) {
    case '1':
      console.error('NON CI SONO PLATFORMS')
      showLoginEnd(ZEVO_MESSAGES.RIVENDITORE_PARAMETRI_ERRATI)
      break
    case '-1':
      showLoginEnd(ZEVO_MESSAGES.RIVENDITORE_PARAMETRI_ERRATI)
      break
    case '-2':
      if (checkRegisterGameAccountPlatforms(platform, answer, form)) {
        openPopUpRegisterGameAccountPlatforms(undefined, platform, answer, form)
      }
      break
    case '-3':
      showLoginEnd(ZEVO_MESSAGES.AUTENTICAZIONE_CREDENZIALI_ERRATE)
      break
    case '-4':
      showPasswordReset()
      break
    case '-6':
      showCardessaMessage()
      break
    case '-7':
      showLoginEnd(ZEVO_MESSAGES.CHECK_CRA_FALLITO)
      break
    case 'needOTP':
      askForCode({ game: platform, retailer: answer, loginData: form })
      break
    case '-8':
      showLoginEnd(ZEVO_MESSAGES.ERRORE_OTP)
      break
    default:
      showLoginEnd(ZEVO_MESSAGES.ERRORE_GENERICO_LOGIN_RECAPCHA)
  }
  logFailure('Login Error', `${code} ${descrizioneRisultato}`)
}

function showPasswordReset(): void {
  const args = textOf(CLIENT.currentRetailer?.url_password_reset)
  const action = CLIENT_VIEW.viewEmit_Client_OPEN_EXTERNAL_BROWSER
  showMessage(ZEVO_MESSAGES.RESET_PASSWORD, {
    buttons: [{ properties: 'REIMPOSTA PASSWORD', action, args }],
    locked: true,
  })
}

function askForCode(answer: LoginPopupAnswer): void {
  const args = { ...answer }
  showMessage(ZEVO_MESSAGES.RICHIESTA_OTP, {
    buttons: [
      { properties: 'Invia', action: CLIENT_VIEW.viewEmit_Client_SendOTP, args },
      { properties: 'Chiudi', action: 'CLOSE-ALERT' },
    ],
    locked: true,
    otp: true,
  })
}

/** False when a platform doesn't know the account yet: then the player is asked first. */
function checkRegisterGameAccountPlatforms(
  platform: PlatformName,
  answer: CaptchaAnswer,
  form: LoginForm,
): boolean {
  const unregistered = answer.platforms.find(({ isRegistered }) => !isRegistered)
  if (!unregistered) return true
  openPopUpRegisterGameAccountPlatforms(unregistered.platform, platform, answer, form)
  return false
}

function openPopUpRegisterGameAccountPlatforms(
  unregistered: PlatformName | undefined,
  game: PlatformName,
  retailer: CaptchaAnswer,
  loginData: LoginForm,
): void {
  const kinds = retailer.platforms
    .filter(({ isLoggedIn, isRegistered }) => !isLoggedIn && !isRegistered)
    .map(({ platform }) => platform)
  const message =
    kinds.length > 1 && kinds.includes('ZEVO')
      ? ZEVO_MESSAGES.CONFERMA_REGISTRAZIONE_MULTI
      : findMessage(`CONFERMA_REGISTRAZIONE_${unregistered}`)
  const args = { game, retailer, loginData }

  accountState.hasRegistrationConsent = true // holds for the next login, unless "Chiudi" takes it back
  showMessage(message ?? ZEVO_MESSAGES.CONFERMA_REGISTRAZIONE_GENERICO, {
    buttons: [
      {
        properties: 'Conferma',
        action: CLIENT_VIEW.viewEmit_ClientConfirm_registration_Platforms,
        args,
      },
      {
        properties: 'Chiudi',
        action: CLIENT_VIEW.viewEmit_ClientNOconfirm_registration_platforms,
        args,
      },
    ],
    locked: true,
  })
}

/** "Chiudi" of that popup: the player keeps the platforms that let them in. */
export function noConfirmTermsPlatform({ retailer }: LoginPopupAnswer): void {
  accountState.hasRegistrationConsent = false
  const isLoggedIn = typeof retailer === 'object' && retailer && '_skip_registato' in retailer
  if (!isLoggedIn) return
  if (CLIENT.currentRetailer?.reminders) void getReminders()
  else void retailerValidate()
}
