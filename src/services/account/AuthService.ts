import { subscribe } from '@/core/events/broadcast'
import { handOver } from '@/core/focus/openBoxes'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CLIENT, type Retailer } from '@/core/store'
import { openExternal } from '@/services/navigation/openExternal'
import { accountState, emptyFormSession, type FormSession, type LoginForm } from './accountState'
import { getRetailers, onConfigurationReady } from './accountStart'
import { getBill, getBills, refreshBills } from './balances'
import type { LoginPopupAnswer, PasswordPopupAnswer } from './loginPopups'
import { checkChangePassword, dropAllSessions } from './platformSessions'
import { forgetRetailer } from './rememberedRetailer'
import type { ReminderAnswer } from './reminders'
import type { PageSigner, RetailerPageRequest } from './retailerPages'
import { logoutAll } from './sessionValidation'
import { startSessionUpkeep } from './startSessionUpkeep'
import { storageUtils } from './storageUtils'

export type { FormSession, LoginForm } from './accountState'
export type { PageSigner, RetailerPageRequest } from './retailerPages'
export type { Reminder } from './reminderRecord'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    AuthService: AuthService
  }
}

/** Guests never need this code: the login view brings it. */
const loginSteps = () => import('./loginSteps')

/** The player's account. It writes the sessions in `CLIENT`; the screens only read them. */
export class AuthService {
  constructor() {
    CLIENT.stateReady = false
    subscribe(
      PUBLIC_EVENTS_ZEVO.MAIN_VIEW.viewEmit_configurationReady,
      (status) => void onConfigurationReady(status),
    )
    startSessionUpkeep()
  }

  readonly getRetailers = getRetailers
  readonly logout = logoutAll
  readonly getBill = getBill
  readonly getBills = getBills
  readonly refreshBills = refreshBills
  readonly openBrowser = openExternal
  readonly storageUtils = storageUtils
  readonly checkChangePassword = checkChangePassword

  login(form: LoginForm): Promise<void> {
    return loginSteps().then((steps) => steps.login(form))
  }

  // The message box calls these with what the pressed button carries.
  confirmTerms(answer: LoginPopupAnswer): Promise<void> {
    return loginSteps().then((steps) => steps.confirmTerms(answer))
  }
  noConfirmTerms(answer: LoginPopupAnswer): Promise<void> {
    return loginSteps().then((steps) => steps.noConfirmTerms(answer))
  }
  noConfirmTermsPlatform(answer: LoginPopupAnswer): Promise<void> {
    return loginSteps().then((steps) => steps.noConfirmTermsPlatform(answer))
  }
  respChangePass(answer: PasswordPopupAnswer): Promise<void> {
    return loginSteps().then((steps) => steps.respChangePass(answer))
  }
  respPopUpChangeData(answer: ReminderAnswer): Promise<void> {
    return loginSteps().then((steps) => steps.respPopUpChangeData(answer))
  }

  getOneShotToken(session: PageSigner): Promise<PageSigner> {
    return loginSteps().then((steps) => steps.getOneShotToken(session))
  }
  openRetailerPage(address: string, session: PageSigner): Promise<void> {
    handOver() // a second tap would open the page again, signed anew
    return loginSteps().then((steps) => steps.openRetailerPage(address, session))
  }
  openPageReseller(request: RetailerPageRequest): Promise<void> {
    return loginSteps().then((steps) => steps.openPageReseller(request))
  }

  /** The player has chosen another retailer. The stored one stays until the next login decides. */
  onRetailerSelect(retailer: Retailer): void {
    accountState.formSession = emptyFormSession()
    forgetRetailer()
    // Balances, pages and movements are asked of the current retailer, with the session's token.
    if (CLIENT.currentRetailer?.codice !== retailer.codice) dropAllSessions()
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
