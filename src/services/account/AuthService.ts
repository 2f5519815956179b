import { subscribe } from '@/core/broadcast'
import { PUBLIC_EVENTS_ZEVO } from '@/core/publicEvents'
import { CLIENT, type Retailer } from '@/core/store'
import { openExternal } from '@/services/openExternal'
import { accountState, emptyFormSession, type FormSession } from './accountState'
import { getRetailers, onConfigurationReady } from './accountStart'
import { getBill, getBills } from './balances'
import { noConfirmTermsPlatform } from './captchaLogin'
import { checkChangePassword, confirmTerms, login, noConfirmTerms, respChangePass } from './login'
import { forgetRetailer } from './rememberedRetailer'
import { respPopUpChangeData } from './reminders'
import { getOneShotToken, openPageReseller, openRetailerPage } from './retailerPages'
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
  readonly login = login
  readonly logout = logoutAll
  readonly getBill = getBill
  readonly getBills = getBills

  readonly getOneShotToken = getOneShotToken
  readonly openRetailerPage = openRetailerPage
  readonly openPageReseller = openPageReseller
  readonly openBrowser = openExternal

  // The message box calls these with what the pressed button carries.
  readonly confirmTerms = confirmTerms
  readonly noConfirmTerms = noConfirmTerms
  readonly noConfirmTermsPlatform = noConfirmTermsPlatform
  readonly respChangePass = respChangePass
  readonly respPopUpChangeData = respPopUpChangeData

  readonly storageUtils = storageUtils
  readonly checkChangePassword = checkChangePassword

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
