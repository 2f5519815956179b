import { textOf } from '@/core/http/readXml'
import { service } from '@/core/instanceServices'
import { CLIENT, type PlatformSession } from '@/core/store'

/** Signs what the player does with the account. */
export function numbersGamesFirst(): PlatformSession | null {
  if (CLIENT.logged) return CLIENT.stateClient
  if (CLIENT.loggedSCF) return CLIENT.stateClientSCF
  return CLIENT.loggedKDV ? CLIENT.stateClientKDV : null
}

/**
 * Opens a page of the player's retailer. True once it has opened; when the retailer refuses, the
 * player has been told and the answer never comes.
 */
export async function openAccountPage(
  page: unknown,
  session: PlatformSession | null,
): Promise<boolean> {
  const address = textOf(page)
  if (!address || !session) return false
  try {
    await service('AuthService').openRetailerPage(address, session)
    return true
  } catch {
    console.warn('the retailer page cannot be opened') // the error may quote the signed address
    return false
  }
}
