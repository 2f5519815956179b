import { ZEVO_CONFIGURATIONS } from '../configuration/configurations'
import { CLIENT } from '../store'

/** The text by which a service knows the retailer and, when logged in, the account. */
export function buildReferer(
  retailerId = CLIENT.currentIdRetailerLogged ?? CLIENT.defaultVendorId,
): string {
  const session = CLIENT.logged && CLIENT.stateClient // a failed logout leaves its session behind
  const account = session ? `&token=${session.token}&idContoGioco=${session.idContoGioco}` : ''
  return `${ZEVO_CONFIGURATIONS.hostService}?idRivenditore=${retailerId}&_=${Date.now()}${account}`
}
