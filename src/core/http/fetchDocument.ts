import { request } from './request'

/** Fetches a JSON document past every cache. */
export function fetchDocument(address: string, timeParameter = '_'): Promise<unknown> {
  return request({ url: `${address}?${timeParameter}=${Date.now()}`, type: 'json' })
}
