import { ZEVO_CONFIGURATIONS } from './configurations'
import { CLIENT } from './store'

/** The text by which the game service knows the retailer and, when logged in, the account. */
export function buildReferer(nowMs = Date.now()): string {
  const retailerId = CLIENT.currentIdRetailerLogged ?? CLIENT.defaultVendorId
  const session = CLIENT.stateClient
  const account = session ? `&token=${session.token}&idContoGioco=${session.idContoGioco}` : ''
  return `${ZEVO_CONFIGURATIONS.hostService}?idRivenditore=${retailerId}&_=${nowMs}${account}`
}
