import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { CLIENT } from '@/core/store'
import { platformsOf, vendorIdOf } from './retailerRecord'

/** In whose name the app speaks to the operator. */
export type Identity = { idRivenditore: string; token?: string; idContoGioco?: string }

export function guestIdentity(): Identity {
  const { currentRetailer, defaultVendorId } = CLIENT
  const servesNumbersGames = currentRetailer && platformsOf(currentRetailer).includes('ZEVO')
  return {
    idRivenditore: servesNumbersGames ? vendorIdOf(currentRetailer) : (defaultVendorId ?? ''),
  }
}

/** The guest's as long as there is no session of the numbers games. */
export function playerIdentity(): Identity {
  if (!CLIENT.stateClient) return guestIdentity()
  const { vendorId, token, idContoGioco } = CLIENT.stateClient
  return { idRivenditore: vendorId, token, idContoGioco }
}

/** From here on every request to the game services carries it. */
export function setReferer(identity: Identity): string {
  const query = Object.entries(identity).map(([name, value]) => `${name}=${value}`)
  const referer = `${ZEVO_CONFIGURATIONS.hostService}?${query.join('&')}`
  CLIENT.ZEVOReferer = referer
  sessionStorage.setItem(ZEVO_CONFIGURATIONS.shareZEVORefererSessionStore, referer)
  return referer
}

/** `stateClient` outlives a failed logout or validation; its token goes out only while logged in. */
export function updateReferer(): void {
  setReferer(CLIENT.logged ? playerIdentity() : guestIdentity())
}
