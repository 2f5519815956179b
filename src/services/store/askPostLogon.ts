import { askGameService } from '@/core/http/askGameService'
import { CLIENT } from '@/core/store'
import { isSuccess, readGameAnswer, withTimeQuery, type GameAnswer } from '../games/gameRequests'

/** A game's parameters at the chosen retailer; null when it refuses. Rejects without an answer. */
export async function askPostLogon(address: string): Promise<GameAnswer | null> {
  const retailerId = CLIENT.currentRetailer?.codice ?? CLIENT.defaultVendorId
  const answer = readGameAnswer(await askGameService(withTimeQuery(address), undefined, retailerId))
  return isSuccess(answer) ? answer : null
}
