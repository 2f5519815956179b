import { platform } from '@/platform'

/** Encodes an address as a whole; escapes that it brings along stay as they are. */
function encodeAddress(address: string): string {
  return encodeURI(address).replace(/%25([\da-f]{2})/gi, '%$1')
}

/** Opens an address outside the app: the phone's browser, or a new window of this one. */
export function openExternal(address: string): void {
  platform.systemBrowser.open(encodeAddress(address))
}
