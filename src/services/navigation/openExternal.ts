import { platform } from '@/platform'

const DOUBLE_TAP_MS = 1000

let opened = { address: '', sinceMs: -Infinity }

/** Encodes an address as a whole; escapes that it brings along stay as they are. */
function encodeAddress(address: string): string {
  return encodeURI(address).replace(/%25([\da-f]{2})/gi, '%$1')
}

/**
 * Opens an address outside the app: the phone's browser, or a new window of this one. A double tap
 * opens it once, also one in a framed page, where the app can't stop the second half.
 */
export function openExternal(address: string): void {
  const nowMs = performance.now() // not the clock, which the phone may set back
  if (opened.address === address && nowMs - opened.sinceMs < DOUBLE_TAP_MS) return
  opened = { address, sinceMs: nowMs }
  platform.systemBrowser.open(encodeAddress(address))
}
