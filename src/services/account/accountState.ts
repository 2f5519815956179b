import type { PlatformName } from '@/core/constants'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { Retailer } from '@/core/store'

/** What the player hands in to log in on the current retailer. */
export interface LoginForm {
  username: string | null
  password: string | null
  /** Keep the retailer and the user name on the device. */
  remember: boolean
  /** Of the captcha page; "" when the page failed, absent when it gave none. */
  token?: string
  /** The one-time code, when the retailer asked for one. */
  otp?: string | null
}

/** A login form as the player left it. */
export interface FormSession {
  retailer: Retailer | null
  username: string | null
  password: string | null
  remember: boolean
}

export function emptyFormSession(): FormSession {
  return { retailer: null, username: null, password: null, remember: false }
}

/** One login over all platforms of a retailer. */
interface LoginProgress {
  platforms: readonly string[]
  /** The platforms still to come. */
  queue: string[]
  failedCount: number
  /** In the order of their logins. */
  loggedIn: PlatformName[]
  otp?: string
  /** Its validation is over, whatever came of it. */
  hasEnded: boolean
}

export function newLogin(platforms: readonly string[] = [], otp?: string): LoginProgress {
  return { platforms, queue: [...platforms], failedCount: 0, loggedIn: [], otp, hasEnded: false }
}

/** Shared by the files of this folder; what screens may see stands in `CLIENT`. */
export const accountState = {
  configuration: null as RemoteConfiguration | null,
  formSession: emptyFormSession(),
  login: newLogin(),
  /** The player agreed to be registered on the platforms of a captcha login. */
  hasRegistrationConsent: false,
  /** The last validation left the game services without a player or a guest to speak for. */
  hasValidationFailed: false,
}

/** True when a login was tried and no platform let the player in. */
export function hasWholeLoginFailed({ failedCount, platforms }: LoginProgress): boolean {
  return failedCount !== 0 && failedCount === platforms.length
}
