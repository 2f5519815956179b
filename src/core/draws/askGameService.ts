import { http__Request } from '../httpRequest'
import { buildReferer } from '../referer'

/** Asks the game service in the name of the retailer and, when logged in, of the account. */
export function askGameService(url: string, data?: object): Promise<unknown> {
  const request = {
    url,
    type: 'json',
    method: data ? 'POST' : 'GET',
    contentType: 'application/json',
    headers: { ZEVOReferer: buildReferer() },
    data,
  }
  return new Promise((resolve, reject) => http__Request(request, resolve, reject))
}
