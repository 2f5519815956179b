/*
 * Decides between the biometric and the password form, and keeps the player's password in the
 * device's safe if they agree. `init` loads the preference, asks the device for its check and
 * looks up the retailer's accounts. During a login, `setTempUserData` puts the form into `model`,
 * and `authBiometric` can supply the stored password. After it, `checkBiometricAfterLoggedIn` uses
 * both to choose between recording the login, updating the safe and asking the player. `state`
 * drives the screens, while the preference is also written to storage, with the password blanked.
 */
import { reactive } from 'vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { errorText } from '@/core/errorText'
import { findService, install, service } from '@/core/instanceServices'
import { Logger } from '@/core/Logger'
import { ZEVO_MESSAGES } from '@/core/messages'
import type { Retailer } from '@/core/store'
import { platform } from '@/platform'
import type { StoredAccount } from '@/platform/credentials'
import {
  BIOMETRIC_AUTH_CONSTANTS as CONSTANTS,
  type BiometricFeature,
  type BiometricLabels,
  LOGIN_TYPES,
  type LoginType,
  supportedBiometricFeaturesEnum,
} from './biometricConstants'
import {
  type LoginUserData,
  migrationUserPreference,
  readPreference,
  type RetailerLogin,
  storePreference,
  type UserPreference,
} from './biometricPreference'
import { findRetailer } from './retailerRecord'
import { storageUtils, technicalTrackingChecker } from './storageUtils'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    BiometricAuthService: BiometricAuthService
  }
}

const LOG_NAME = '___BiometricAuthService___'
/**
 * The device's own way of saying that it has no check. `findFeature` traces this text as a
 * success, since it is a regular answer.
 */
const NOT_SUPPORTED = 'biometric feature is not supported'

/** An account as the device's safe lists it: its password comes only after a biometric check. */
export type KnownAccount = Omit<StoredAccount, 'password'>

/**
 * Only the last-retailer answer carries `data`, so callers must look at `msg` before they read it.
 */
type BiometricStart =
  | { msg: typeof CONSTANTS.LOAD_LAST_RETAILER; data: RetailerLogin }
  | {
      msg:
        | typeof CONSTANTS.BIOMETRIC
        | typeof CONSTANTS.NO_RETAILER_USERS
        | typeof CONSTANTS.DISABLED_BIOMETRIC
        | typeof CONSTANTS.NEVER_SHOW_USER_PREFERENCE
        | typeof CONSTANTS.NO_BIOMETRIC
    }

/**
 * An object means that the player was asked nothing; 'success' comes after a dialog.
 */
type AfterLogin = { msg: 'DISABLED-BIOMETRIC' | 'BIOMETRIC' } | 'success'
type LoginFormKind = typeof CONSTANTS.BIOMETRIC_FORM | typeof CONSTANTS.TRADITIONAL_FORM

interface BiometricModel {
  /** The accounts that the safe holds for the retailer on display. */
  retailData: KnownAccount[] | null
  /** Chosen by the player among them. */
  retailSelectedUserData: KnownAccount | null
  /** The login in progress, the only place in this service that holds its password. */
  formData: RetailerLogin | null
}

/**
 * A function, because `reactive` writes through to the object it wraps: a shared constant would
 * fill up with the first login's data.
 */
const emptyModel = (): BiometricModel => ({
  retailData: null,
  retailSelectedUserData: null,
  formData: null,
})

/** Lets the player log in with the device's biometric check instead of the password. */
export class BiometricAuthService {
  /**
   * `enable` stays undefined until the preference has been read, and null marks what the device
   * has not answered yet.
   */
  readonly state = reactive({
    device: {
      status: null as boolean | null,
      feature: null as BiometricFeature | null,
    },
    userPreference: { enable: undefined, lastLoggedRetail: null } as UserPreference,
    /** The login view shows the biometric form. */
    biometricLogin: false,
    showBiometricSettings: null as boolean | null,
    /** The stored password of the login in progress has been read. */
    biometricLoginSuccess: false,
    technicalTracking: null as string | null,
    firstGlobalBiometricLogin: false,
  })

  /**
   * Emptied in place and not replaced, so views that hold it keep seeing its changes.
   */
  readonly model = reactive(emptyModel())

  /**
   * The answer still being worked out, shared by callers that come in meanwhile.
   */
  private afterLogin: Promise<AfterLogin> | undefined

  readonly migrationUserPreference = migrationUserPreference
  readonly storageUtils = storageUtils
  readonly technicalTrackingChecker = technicalTrackingChecker
  readonly getRetailerFromService = findRetailer

  /** Each time the login view opens: decides which form it shows. */
  async init(
    retailer: Retailer | null,
    retailers: readonly Retailer[] | null,
  ): Promise<BiometricStart> {
    // A question left open by an earlier login must not answer for the next one.
    this.afterLogin = undefined
    this.state.biometricLogin = false
    // Has to come first: both the off switch and the last login used below are read from the
    // preference.
    await this.initLocalUserPreference(retailers)
    const isOff = this.state.userPreference.enable === false
    if (!isOff) this.initModelAndSate()

    const feature = await this.findFeature()
    // A missing check outweighs the preference, which stays as stored. The settings switch is
    // hidden too.
    if (!feature) {
      this.disableBiometric()
      this.initModel()
      return { msg: CONSTANTS.NO_BIOMETRIC }
    }
    // Shown even when the player has switched the feature off, so that it can be switched on
    // again.
    this.state.showBiometricSettings = true
    // Stays false after the player turns the switch back on, because only `init` sets it to true.
    // That is why `getServiceStatus` refuses until the login view opens again.
    this.state.device.status = !isOff
    if (isOff) {
      this.state.biometricLogin = false
      this.initModel()
      return { msg: CONSTANTS.NEVER_SHOW_USER_PREFERENCE }
    }
    // Kept for `askForBiometricLogin`, which takes the words of its question from it.
    this.state.device.feature = feature
    return this.startWith(retailer)
  }

  /**
   * A retailer passed in wins over the last login's. With null and a last login at ALFA, the
   * accounts of ALFA are looked up, and the last login is returned if one of them is biometric.
   */
  private async startWith(retailer: Retailer | null): Promise<BiometricStart> {
    const last = this.state.userPreference.lastLoggedRetail
    const isServing = this.getServiceStatus()
    const shown = retailer ?? last?.retailer
    if (isServing && shown) {
      const { msg } = await this.getRetailerData(shown)
      // Says that the retailer has a biometric account, not that its form is showing:
      // `biometricLogin` can still be false after a declined login.
      if (msg === CONSTANTS.BIOMETRIC_FORM) {
        if (retailer || !last) return { msg: CONSTANTS.BIOMETRIC }
        return { msg: CONSTANTS.LOAD_LAST_RETAILER, data: last }
      }
    }
    // Also drops the accounts that the lookup may have left in the model.
    this.state.biometricLogin = false
    this.initModel()
    // `init` stops only at an `enable` of exactly false, whereas the service status needs true; a
    // value that is neither ends here as disabled.
    return { msg: isServing ? CONSTANTS.NO_RETAILER_USERS : CONSTANTS.DISABLED_BIOMETRIC }
  }

  /** Undefined when the device has no check, or one that this channel has no words for. */
  private async findFeature(): Promise<BiometricFeature | undefined> {
    const trace = 'biometric-auth:supportedBiometric'
    try {
      const kind = await platform.credentials.supportedBiometricFeatures()
      this.trace(trace, 'Response', `success-${kind}`)
      // The trace is sent before the channel is considered, so a kind without words here still
      // counts as a success there. The false then becomes undefined.
      return this.checkAndSetBiometricFeaturesType(kind) || undefined
    } catch (error) {
      const message = errorText(error)
      // Either way there is no feature; only the trace tells a device without a check from a
      // failed call.
      const result = message === NOT_SUPPORTED ? 'success' : 'error'
      this.trace(trace, 'Response', `${result}-${message}`)
      return undefined
    }
  }

  /**
   * False both for an unknown kind and for a known one without a label: "finger" is refused on the
   * MSITE channel.
   */
  checkAndSetBiometricFeaturesType(kind: string): BiometricFeature | false {
    const features: BiometricFeature[] = Object.values(supportedBiometricFeaturesEnum)
    const feature = features.find(({ type }) => type === kind)
    return feature && featureLabels(feature) ? feature : false
  }

  async initLocalUserPreference(retailers: readonly Retailer[] | null): Promise<void> {
    // Before the read, so that a record under the older key is found in its new place.
    await migrationUserPreference()
    try {
      const stored = await readPreference(retailers)
      if (stored) {
        this.state.userPreference = stored
        return
      }
      // Nothing stored means a first use: the feature starts switched on, and that is written down
      // at once.
      this.state.userPreference.enable = true
      await storePreference(this.state.userPreference)
    } catch (error) {
      // The stored text stays: the safe may read it again another time.
      Logger.log(LOG_NAME, 'initLocalUserPreference', errorText(error))
      this.state.userPreference.enable = true
    }
  }

  /** Looks up which accounts the safe holds for the retailer, and which form suits them. */
  async getRetailerData(retailer: Retailer | null): Promise<{ msg: LoginFormKind }> {
    // Set to true again only at the very end, so each early return below leaves the password form
    // showing.
    this.state.biometricLogin = false
    if (!this.getServiceStatus() || !retailer) return { msg: CONSTANTS.TRADITIONAL_FORM }

    const trace = 'biometric-auth:getAllCredentials'
    let accounts: KnownAccount[]
    try {
      // The safe's entries have a password field. Copying the three other fields by name keeps it
      // out of the reactive model.
      const stored = await platform.credentials.readAllCredentials()
      accounts = stored.map(({ userName, operatorId, loginType }) => ({
        userName,
        operatorId,
        loginType,
      }))
      this.trace(trace, 'Response', 'success-read success')
    } catch (error) {
      // A safe that can't be read counts like an empty one, and the player can still type the
      // password.
      this.trace(trace, 'Response', `error-${errorText(error)}`)
      return { msg: CONSTANTS.TRADITIONAL_FORM }
    }
    if (accounts.length === 0) return { msg: CONSTANTS.TRADITIONAL_FORM }

    // Looks at the whole safe before it is filtered: a biometric account at another retailer also
    // sets this, and the question after the login then lacks its "never" button.
    this.state.firstGlobalBiometricLogin = this.checkRetailerHaveBiometricActive(accounts)
    const own = this.filterByRetailer(retailer.codice, accounts)
    this.model.retailData = own
    if (!this.checkRetailerHaveBiometricActive(own)) return { msg: CONSTANTS.TRADITIONAL_FORM }

    const last = this.state.userPreference.lastLoggedRetail
    // The last login here was with a typed password, after "Non ora". The accounts remain
    // available, but the password form comes first.
    const hasDeclined =
      last?.retailer.codice === retailer.codice &&
      last.userData.loginType === LOGIN_TYPES.TRADITIONAL
    this.state.biometricLogin = !hasDeclined
    return { msg: CONSTANTS.BIOMETRIC_FORM }
  }

  filterByRetailer(code: string, accounts: readonly KnownAccount[]): KnownAccount[] {
    return accounts.filter(({ operatorId }) => operatorId === code)
  }

  checkRetailerHaveBiometricActive(accounts: readonly KnownAccount[]): boolean {
    return accounts.some(({ loginType }) => loginType === LOGIN_TYPES.BIOMETRIC)
  }

  /** Runs the device's check and hands out the chosen account's password, for its own retailer alone. */
  async authBiometric(retailerCode: string): Promise<{ msg: 'success'; password: string }> {
    const trace = 'biometric-auth:getCredentials'
    try {
      const chosen = this.model.retailSelectedUserData
      // Another login view may have chosen it, at the retailer that it shows.
      if (chosen?.operatorId !== retailerCode) throw new Error('no account chosen')
      const { operatorId, userName } = chosen
      // The password goes straight to the caller; it enters the model only if the caller passes it
      // to `setTempUserData`.
      const { password } = await platform.credentials.readCredentials({ operatorId, userName })
      // Set after the read and not before: `offerBiometricLogin` takes it as proof that the safe
      // already holds this password.
      this.state.biometricLoginSuccess = true
      this.trace(trace, 'Response', 'success-read success')
      return { msg: 'success', password }
    } catch (error) {
      // A cancelled or failed check brings back the password form, and the caller still gets the
      // error.
      this.state.biometricLogin = false
      this.trace(trace, 'Response', `error-${errorText(error)}`)
      throw error
    }
  }

  /** Two login views can be alive at the end of a login: both get the one answer. */
  checkBiometricAfterLoggedIn(): Promise<AfterLogin> {
    // Cleared on success and on failure alike, so the next login is judged anew.
    this.afterLogin ??= this.offerBiometricLogin().finally(() => {
      this.afterLogin = undefined
    })
    return this.afterLogin
  }

  /**
   * The order of the cases matters: a password read from the safe needs no question, a typed one
   * for a known biometric account replaces the old one, and only then is the player asked.
   */
  private async offerBiometricLogin(): Promise<AfterLogin> {
    const login = this.model.formData
    // Needs a login handed over by `setTempUserData`; without one nothing is recorded.
    if (!this.getServiceStatus() || !login) return { msg: CONSTANTS.DISABLED_BIOMETRIC }

    const { retailer } = login
    // A copy, because `clearPsw` blanks the model's object while `saveAccount` may still need the
    // password.
    const userData = { ...login.userData }
    if (this.state.biometricLoginSuccess) {
      this.clearPsw()
      await this.setLastLoggedIn({ userData, retailer })
      this.trace('biometric-auth:activity', 'Status', 'complete')
      return { msg: CONSTANTS.BIOMETRIC }
    }

    if (this.checkBiometricUserLoggedIn()) {
      this.trace('biometric-auth:activity', 'Status', 'update')
      // Only a notice: whichever way it is closed, the new password is saved.
      await service('AppDialog').openDialog(ZEVO_MESSAGES.BIOMETRIC.UPDATE_PSW)
      return this.saveAccount(userData, retailer, LOGIN_TYPES.BIOMETRIC)
    }

    switch (await this.askForBiometricLogin()) {
      case CONSTANTS.FIRST_LOGIN_BIOMETRIC:
        this.trace('biometric-auth:prompt', 'Status', 'Active')
        return this.saveAccount(userData, retailer, LOGIN_TYPES.BIOMETRIC, 'biometric_sign_in')
      case CONSTANTS.NEVER_SHOW_USER_PREFERENCE:
        this.clearPsw()
        // This flips the switch, and the status check above required it to be on, so here it turns
        // off.
        await this.userChangeBiometricStatus()
        this.trace('biometric-auth:prompt', 'Status', 'Never_show')
        return 'success'
      // Takes "Non ora" and any other action that the dialog may return.
      default:
        this.trace('biometric-auth:prompt', 'Status', 'Not_now')
        return this.keepTraditional(userData, retailer)
    }
  }

  private async askForBiometricLogin(): Promise<string> {
    const { name, title, description, buttons } = ZEVO_MESSAGES.BIOMETRIC.BIOMETRIC_POPUP
    const labels = featureLabels(this.state.device.feature)
    // The labels go in through functions because `replace` gives `$` a special meaning in a
    // replacement string. The "never" button is left out once the safe is known to hold a
    // biometric account.
    const { choose } = await service('AppDialog').openDialog({
      name,
      title,
      description: description.replace(
        '$DESCRIPTION-AUTH-TYPE$',
        () => labels?.descriptionPopupLabel ?? '',
      ),
      buttons: buttons
        .filter(
          ({ action }) =>
            action !== CONSTANTS.NEVER_SHOW_USER_PREFERENCE || this.firstLoginBiometric(),
        )
        .map((button) => ({
          ...button,
          title: button.title.replace('$BUTTON-AUTH-TYPE$', () => labels?.buttonPopupLabel ?? ''),
        })),
    })
    return choose.action
  }

  /** "Non ora": the account stays in the chooser, without its password. */
  private async keepTraditional(userData: LoginUserData, retailer: Retailer): Promise<'success'> {
    const loginType = LOGIN_TYPES.TRADITIONAL
    this.clearPsw()
    // The name is already in the safe as traditional, so only the last login changes.
    if (this.checkNotBiometricUserLoggedIn()) {
      await this.setLastLoggedIn({ userData: { ...userData, loginType }, retailer })
      this.initModel()
      return 'success'
    }
    return this.saveAccount(userData, retailer, loginType, 'no_biometric_sign_in')
  }

  private async saveAccount(
    userData: LoginUserData,
    retailer: Retailer,
    loginType: LoginType,
    activity?: string,
  ): Promise<'success'> {
    const trace = 'biometric-auth:writeCredentials'
    const isBiometric = loginType === LOGIN_TYPES.BIOMETRIC
    try {
      // For the traditional kind the password is left empty, so the safe receives only the name,
      // the retailer and the kind.
      const result = await platform.credentials.saveCredentials({
        userName: userData.username ?? '',
        password: isBiometric ? (userData.password ?? '') : '',
        operatorId: retailer.codice,
        loginType,
      })
      this.trace(trace, 'Response', `success-${result}`)
    } catch (error) {
      // A failed save also drops the login with its password, and no last login is recorded.
      this.initModel()
      this.trace(trace, 'Response', `error-${errorText(error)}`)
      throw error
    }
    if (activity) this.trace('biometric-auth:activity', 'Status', activity)
    this.clearPsw()
    // Only a traditional login gets its kind written here; `getRetailerData` reads it later to see
    // that the player declined.
    await this.setLastLoggedIn({
      userData: isBiometric ? userData : { ...userData, loginType },
      retailer,
    })
    return 'success'
  }

  /** The switch of the settings screen. The login follows it from its next opening. */
  async toggleBiometric(): Promise<void> {
    // An `enable` that was not read yet counts as off.
    const isOn = this.state.userPreference.enable === true
    const { TOGGLE_OFF, TOGGLE_ON } = ZEVO_MESSAGES.BIOMETRIC
    const { choose } = await service('AppDialog').openDialog(isOn ? TOGGLE_OFF : TOGGLE_ON)
    if (choose.action === CONSTANTS.ANNULLA) return
    await this.userChangeBiometricStatus()
    // `isOn` is the value before the change, hence "off" when it was on.
    this.trace('biometric-auth:preference', 'Status', isOn ? 'off' : 'on')
  }

  async userChangeBiometricStatus(): Promise<void> {
    const { userPreference } = this.state
    userPreference.enable = !userPreference.enable
    await storePreference(userPreference)
    this.state.biometricLogin = false
  }

  async setLastLoggedIn({ userData, retailer }: RetailerLogin): Promise<void> {
    const { userPreference } = this.state
    // The password is blanked here whatever the caller passes, so the stored preference doesn't
    // contain it.
    userPreference.lastLoggedRetail = { userData: { ...userData, password: null }, retailer }
    await storePreference(userPreference)
  }

  setTempUserData(userData: LoginUserData, retailer: Retailer): void {
    // Copied, so that `clearPsw` doesn't empty the form object of the caller.
    this.model.formData = { userData: { ...userData }, retailer }
  }

  getServiceStatus(): boolean {
    // Compared with true on both sides, so a value that is still null or undefined counts as off.
    return this.state.device.status === true && this.state.userPreference.enable === true
  }

  firstLoginBiometric(): boolean {
    return !this.state.firstGlobalBiometricLogin
  }

  checkBiometricUserLoggedIn(): boolean {
    return this.isStoredAs(LOGIN_TYPES.BIOMETRIC)
  }

  checkNotBiometricUserLoggedIn(): boolean {
    return this.isStoredAs(LOGIN_TYPES.TRADITIONAL)
  }

  private isStoredAs(type: LoginType): boolean {
    const { formData, retailData } = this.model
    // Without a lookup that found accounts, nothing counts as stored, and the login is treated as
    // new.
    if (!formData || !retailData) return false
    // Name, retailer and kind must all match: the same name at another retailer is a different
    // account.
    return retailData.some(
      ({ userName, operatorId, loginType }) =>
        userName === formData.userData.username &&
        operatorId === formData.retailer.codice &&
        loginType === type,
    )
  }

  /**
   * Leaves the preference and the device's status alone; null hides the outcome of the previous
   * opening until the device answers.
   */
  initModelAndSate(): void {
    this.state.biometricLogin = false
    this.state.biometricLoginSuccess = false
    this.state.showBiometricSettings = null
    this.initModel()
  }

  initModel(): void {
    Object.assign(this.model, emptyModel())
  }

  disableBiometric(): void {
    this.state.device.status = false
    this.state.biometricLogin = false
    this.state.showBiometricSettings = false
  }

  clearPsw(): void {
    // Reaches the model's object only; the copy taken in `offerBiometricLogin` keeps its password
    // until it is saved.
    if (this.model.formData) this.model.formData.userData.password = null
  }

  /** Sends a trace, if the cloud's configuration asks for it. Never throws. */
  async technicalTracking(
    name: string,
    attributes: readonly { name: string; data: string }[],
  ): Promise<void> {
    try {
      // The configuration value is text, so it is compared with the word and not tested for truth.
      const value = await service('FirebaseInstance').getRemoteConfig('trackingBiometrico')
      if (value !== 'true') return
      this.state.technicalTracking = value
      service('FirebaseInstance').technicalTrackingPerf(name, attributes)
    } catch (error) {
      Logger.log(LOG_NAME, 'technicalTracking', errorText(error))
    }
  }

  private trace(name: string, attribute: 'Response' | 'Status', data: string): void {
    // Not awaited: a slow or failing trace doesn't hold up the login.
    void this.technicalTracking(name, [{ name: attribute, data }])
  }
}

/** The one instance; the first account screen makes it. */
export function biometricAuthService(): BiometricAuthService {
  return (
    findService('BiometricAuthService') ??
    install('BiometricAuthService', new BiometricAuthService())
  )
}

/** The words for the running channel; undefined where the app doesn't offer this check. */
export function featureLabels(feature: BiometricFeature | null): BiometricLabels | undefined {
  const { channel } = ZEVO_CONFIGURATIONS
  // On other channels, and for a null feature, there are no words. `findFeature` relies on this to
  // report no check at all.
  const isOffered = channel === 'APP_IOS' || channel === 'APP_ANDROID' || channel === 'APP'
  return isOffered ? feature?.[channel] : undefined
}
