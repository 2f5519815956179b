import { buildReferer } from './referer'
import { request } from './request'

/** Asks the game service in the name of the retailer and, when logged in, of the account. */
export function askGameService(url: string, data?: object): Promise<unknown> {
  return request({
    url,
    type: 'json',
    method: data ? 'POST' : 'GET',
    contentType: 'application/json',
    headers: { ZEVOReferer: buildReferer() },
    data,
  })
}
