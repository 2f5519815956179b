import { buildReferer } from './referer'
import { request } from './request'

/**
 * Asks the game service in the name of the retailer and, when logged in, of the account. Without a
 * `retailerId` it is the retailer at which the player is logged in, or the default one.
 */
export function askGameService(
  url: string,
  data?: object,
  retailerId?: string | null,
): Promise<unknown> {
  return request({
    url,
    type: 'json',
    method: data ? 'POST' : 'GET',
    contentType: 'application/json',
    headers: { ZEVOReferer: buildReferer(retailerId) },
    data,
  })
}
