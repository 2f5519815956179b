import type { Retailer } from '@/core/store'
import type { KnownAccount } from '@/services/account/BiometricAuthService'
import { LOGIN_TYPES } from '@/services/account/biometricConstants'
import type { RetailerLogin } from '@/services/account/biometricPreference'

/** An account of the device's safe, or just a typed name. */
export type ChosenAccount = Pick<KnownAccount, 'userName'> & Partial<KnownAccount>

export function isBiometric(account: Partial<KnownAccount> | null): boolean {
  return account?.loginType === LOGIN_TYPES.BIOMETRIC
}

/** The account that logged in last at this retailer; else the first one that it has. */
export function accountToStartWith(
  retailer: Retailer,
  accounts: readonly KnownAccount[],
  last: RetailerLogin | null,
): KnownAccount | undefined {
  const own = accounts.filter(({ operatorId }) => operatorId === retailer.codice)
  if (last?.retailer.codice !== retailer.codice) return own[0]
  return own.find(({ userName }) => userName === last.userData.username)
}
