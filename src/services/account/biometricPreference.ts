import { isRecord } from '@/core/isRecord'
import type { Retailer } from '@/core/store'
import { logFailure } from './accountLog'
import { BIOMETRIC_AUTH_CONSTANTS, type LoginType } from './biometricConstants'
import { findRetailer } from './retailerRecord'
import { storageUtils } from './storageUtils'

const { LOCAL_USER_PREFERENCE_KEY: PLAIN_KEY, LOCAL_USER_PREFERENCE_KEY_V2: KEY } =
  BIOMETRIC_AUTH_CONSTANTS

/** What the login form says of the player. */
export interface LoginUserData {
  username: string | null
  password: string | null
  remember: boolean
  /** "traditional" once the player has declined the biometric login for this account. */
  loginType?: LoginType
}

export interface RetailerLogin {
  userData: LoginUserData
  retailer: Retailer
}

export interface UserPreference {
  /** Undefined: a stored preference that says nothing. */
  enable: boolean | undefined
  lastLoggedRetail: RetailerLogin | null
}

/** Encrypts the preference and keeps it; a safe that fails leaves the stored one as it was. */
export async function storePreference(preference: UserPreference): Promise<void> {
  const { lastLoggedRetail } = preference
  const text = JSON.stringify({
    ...preference,
    lastLoggedRetail: lastLoggedRetail && {
      ...lastLoggedRetail,
      userData: { ...lastLoggedRetail.userData, password: null },
    },
  })
  try {
    localStorage.setItem(KEY, await storageUtils('encrypt', text))
  } catch (error) {
    logFailure('biometric preference', error)
  }
}

/**
 * Undefined when nothing is stored; throws when it cannot be read. The last login counts only while
 * its retailer is listed, and takes over the list's record.
 */
export async function readPreference(
  retailers: readonly Retailer[] | null,
): Promise<UserPreference | undefined> {
  const text = localStorage.getItem(KEY)
  if (!text) return undefined
  const stored = parse(await storageUtils('decrypt', text))
  if (!stored) throw new TypeError('unreadable preference')

  const { enable, lastLoggedRetail } = stored
  const last = isRecord(lastLoggedRetail) ? lastLoggedRetail : {}
  const code = isRecord(last.retailer) ? String(last.retailer.codice) : ''
  const retailer = findRetailer(retailers, code)
  return {
    enable: typeof enable === 'boolean' ? enable : undefined,
    lastLoggedRetail:
      retailer && isRecord(last.userData)
        ? { retailer, userData: readUserData(last.userData) }
        : null,
  }
}

/** Earlier versions stored the preference in the clear. What fails is tried again next time. */
export async function migrationUserPreference(): Promise<void> {
  const text = localStorage.getItem(PLAIN_KEY)
  const stored = text && parse(text)
  if (!stored) return
  const last = stored.lastLoggedRetail
  const retailer = isRecord(last) && isRecord(last.retailer) ? last.retailer : {}
  try {
    if (typeof retailer._nu === 'string') {
      retailer._nu = await storageUtils('encrypt', retailer._nu)
    }
    localStorage.setItem(KEY, await storageUtils('encrypt', JSON.stringify(stored)))
    localStorage.removeItem(PLAIN_KEY)
  } catch (error) {
    logFailure('biometric migration', error)
  }
}

function parse(text: string): Record<string, unknown> | undefined {
  try {
    const value: unknown = JSON.parse(text)
    return isRecord(value) ? value : undefined
  } catch {
    return undefined // the parser's own error would quote the text
  }
}

function readUserData({ username, remember, loginType }: Record<string, unknown>): LoginUserData {
  return {
    username: typeof username === 'string' ? username : null,
    password: null,
    remember: remember === true,
    ...(loginType === 'traditional' && { loginType }),
  }
}
