import { buildReferer } from '@/core/http/referer'
import { request } from '@/core/http/request'
import { CLIENT } from '@/core/store'
import { isSuccess, readGameAnswer, withTimeQuery, type GameAnswer } from '../games/gameRequests'

/** A game's parameters at the chosen retailer; null when it refuses. Rejects without an answer. */
export async function askPostLogon(address: string): Promise<GameAnswer | null> {
  const retailerId = CLIENT.currentRetailer?.codice ?? CLIENT.defaultVendorId
  const answer = readGameAnswer(
    await request({
      url: withTimeQuery(address),
      type: 'json',
      contentType: 'application/json',
      headers: { ZEVOReferer: buildReferer(retailerId) },
    }),
  )
  return isSuccess(answer) ? answer : null
}
