import { subscribe } from '@/core/broadcast'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/publicEvents'
import { CLIENT, type Retailer } from '@/core/store'
import { openExternal } from '@/services/openExternal'
import { logFailure } from './accountLog'
import { accountState, emptyFormSession, type FormSession, type LoginForm } from './accountState'
import { getRetailers, onConfigurationReady } from './accountStart'
import { getBill, getBills } from './balances'
import type { LoginPopupAnswer, PasswordPopupAnswer } from './loginPopups'
import { checkChangePassword } from './platformSessions'
import { forgetRetailer } from './rememberedRetailer'
import type { ReminderAnswer } from './reminders'
import type { PageSigner, RetailerPageRequest } from './retailerPages'
import { logoutAll } from './sessionValidation'
import { storageUtils } from './storageUtils'

export type { FormSession, LoginForm } from './accountState'
export type { PageSigner, RetailerPageRequest } from './retailerPages'
export type { Reminder } from './reminderRecord'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    AuthService: AuthService
  }
}

/** The login's code comes with the first login: guests never need it. */
async function withLoginSteps(
  work: (steps: typeof import('./loginSteps')) => void | Promise<void>,
): Promise<void> {
  try {
    await work(await import('./loginSteps'))
  } catch (error) {
    logFailure('LOGIN ERROR', error)
    showMessage(ZEVO_MESSAGES.ERRORE_GENERICO_LOGIN, { buttons: true })
  }
}

/** The player's account, and the only writer of the session in `CLIENT`. */
export class AuthService {
  constructor() {
    CLIENT.stateReady = false
    subscribe(
      PUBLIC_EVENTS_ZEVO.MAIN_VIEW.viewEmit_configurationReady,
      (status) => void onConfigurationReady(status),
    )
  }

  readonly getRetailers = getRetailers
  readonly logout = logoutAll
  readonly getBill = getBill
  readonly getBills = getBills
  readonly openBrowser = openExternal
  readonly storageUtils = storageUtils
  readonly checkChangePassword = checkChangePassword

  login(form: LoginForm): Promise<void> {
    return withLoginSteps((steps) => steps.login(form))
  }

  // The message box calls these with what the pressed button carries.
  confirmTerms(answer: LoginPopupAnswer): Promise<void> {
    return withLoginSteps((steps) => steps.confirmTerms(answer))
  }
  noConfirmTerms(answer: LoginPopupAnswer): Promise<void> {
    return withLoginSteps((steps) => steps.noConfirmTerms(answer))
  }
  noConfirmTermsPlatform(answer: LoginPopupAnswer): Promise<void> {
    return withLoginSteps((steps) => steps.noConfirmTermsPlatform(answer))
  }
  respChangePass(answer: PasswordPopupAnswer): Promise<void> {
    return withLoginSteps((steps) => steps.respChangePass(answer))
  }
  respPopUpChangeData(answer: ReminderAnswer): Promise<void> {
    return withLoginSteps((steps) => steps.respPopUpChangeData(answer))
  }

  async getOneShotToken(session: PageSigner): Promise<PageSigner> {
    return (await import('./retailerPages')).getOneShotToken(session)
  }
  async openRetailerPage(address: string, session: PageSigner): Promise<void> {
    return (await import('./retailerPages')).openRetailerPage(address, session)
  }
  async openPageReseller(request: RetailerPageRequest): Promise<void> {
    return (await import('./retailerPages')).openPageReseller(request)
  }

  /** The player has chosen another retailer. The stored one stays until the next login decides. */
  onRetailerSelect(retailer: Retailer): void {
    accountState.formSession = emptyFormSession()
    forgetRetailer()
    CLIENT.currentRetailer = retailer
  }

  /** A half-filled login form waits here while the player looks elsewhere; it is never stored. */
  hasFormSession(): boolean {
    const { retailer, username, password } = accountState.formSession
    return Boolean(retailer || username || password)
  }

  getFormSession(): FormSession {
    return accountState.formSession
  }

  /** Keeps a copy of the form, or forgets the one that was kept. */
  toggleFormSession(form?: FormSession): void {
    accountState.formSession = form ? { ...form } : emptyFormSession()
  }
}
