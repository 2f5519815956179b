/*
 * Fetches JSON documents under an address without its time, so that a request made ahead is found
 * by it.
 */
import { askAhead, takeAnswer } from './askAhead'
import { request } from './request'

/** Fetches a JSON document past every cache. */
export function fetchDocument(address: string, timeParameter = '_'): Promise<unknown> {
  // An answer asked ahead went out with `_`, whatever `timeParameter` says here.
  return takeAnswer(address, () => ask(address, timeParameter))
}

export function fetchDocumentAhead(address: string): void {
  askAhead(address, () => ask(address, '_'))
}

function ask(address: string, timeParameter: string): Promise<unknown> {
  return request({ url: `${address}?${timeParameter}=${Date.now()}`, type: 'json' })
}
