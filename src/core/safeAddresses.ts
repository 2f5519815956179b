import { logInfo } from './Logger'

const WEB_SCHEMES = ['http:', 'https:']
const STORE_SCHEMES = ['market:', 'itms:', 'itms-apps:', 'itms-appss:']
const OPENED_SCHEMES = [...WEB_SCHEMES, 'tel:', 'mailto:', ...STORE_SCHEMES]

/**
 * What every frame takes as its `src`; undefined for all but an absolute web address. A
 * "javascript:" address would run in the app's own origin.
 */
export function frameAddress(address: string): string | undefined {
  return readAddress(address, WEB_SCHEMES)?.href
}

/** Whether an address may go to the phone's browser, to the in-app browser or into a link. */
export function mayBeOpened(address: string): boolean {
  return readAddress(address, OPENED_SCHEMES) !== undefined
}

/** Read as the browser will, which overlooks blanks and capitals in a scheme. */
function readAddress(address: string, schemes: readonly string[]): URL | undefined {
  let url: URL | undefined
  try {
    url = new URL(address)
  } catch {
    // refused below; older web views have no `URL.canParse`
  }
  if (url && schemes.includes(url.protocol)) return url
  logInfo('[address] refused', url?.protocol ?? 'unreadable') // the rest may hold a token
  return undefined
}
