import { http__Request } from './httpRequest'

/** Fetches a JSON document past every cache. */
export function fetchDocument(address: string, timeParameter = '_'): Promise<unknown> {
  return new Promise((resolve, reject) => {
    http__Request(
      { url: `${address}?${timeParameter}=${Date.now()}`, type: 'json' },
      resolve,
      reject,
    )
  })
}
