import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { CLIENT, type PlatformSession } from '@/core/store'
import { getUrlVarsFromString } from '@/core/utils/address'

/** The platforms whose games are pages of a partner: scratch tickets and the national lottery. */
export type FramedPlatform = 'SCF' | 'KDV'

export const SESSION_OF = { SCF: 'stateClientSCF', KDV: 'stateClientKDV' } as const
const IS_LOGGED = { SCF: 'loggedSCF', KDV: 'loggedKDV' } as const
const GUEST_RETAILER = { SCF: 'defaultVendorIdSCF', KDV: 'defaultVendorIdKDV' } as const

/** Null for a guest, and for a session that is not let in yet. */
export function loggedSession(platform: FramedPlatform): PlatformSession | null {
  return CLIENT[IS_LOGGED[platform]] ? CLIENT[SESSION_OF[platform]] : null
}

/** The answer to a page that asks who plays. */
export function pageCredentials(platform: FramedPlatform) {
  const session = loggedSession(platform)
  return { accountId: session?.idContoGioco ?? null, token: session?.token ?? null }
}

/**
 * What a page learns of the player in its address. With the service's `removeGetParameters` account
 * and token stay out of it, and the page asks for them.
 */
export function sessionParameters(
  platform: FramedPlatform,
  { removeGetParameters }: Readonly<Record<string, unknown>> = {},
) {
  const session = loggedSession(platform)
  if (!session) return { idRivenditore: CLIENT[GUEST_RETAILER[platform]] }
  const { idContoGioco, token, vendorId } = session
  const areHidden = isRecord(removeGetParameters) && removeGetParameters.enabled === true
  return { ...(!areHidden && { idConto: idContoGioco, token }), idRivenditore: vendorId }
}

/** What a showcase learns when it is ready. */
export function showcaseStartData() {
  return {
    logged: CLIENT.logged,
    user: refererValues(),
    deviceID: localStorage.getItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID),
  }
}

/** While a login is being validated the referer already names the account, which may be refused. */
export function refererValues(): Record<string, string> {
  const values = getUrlVarsFromString(CLIENT.ZEVOReferer ?? '')
  if (!CLIENT.logged) {
    delete values.token
    delete values.idContoGioco
  }
  return values
}
