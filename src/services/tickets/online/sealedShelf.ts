import { platform } from '@/platform'
import { breakBefore, type Shelf } from '../ModelStore'

/** Encrypted by the device's safe; where that fails, as in a browser, in base64. */
export const sealedShelf: Shelf = {
  key: 'online-tickets',

  open: (text) => platform.credentials.decryptData(text).catch(() => fromBase64(text)),

  async seal(json) {
    const text = (await platform.credentials.encryptData(json).catch(() => '')) || toBase64(json)
    await breakBefore(text.length)
    return text
  },
}

// `btoa` and `atob` know only bytes. Converting just the runs beyond ASCII keeps a long text quick.

function toBase64(text: string): string {
  const utf8 = (run: string) => String.fromCharCode(...new TextEncoder().encode(run))
  return btoa(text.replace(/[\u0080-\uffff]+/g, utf8))
}

function fromBase64(base64: string): string {
  return atob(base64).replace(/[\u0080-\u00ff]+/g, (run) =>
    new TextDecoder().decode(Uint8Array.from(run, (byte) => byte.charCodeAt(0))),
  )
}
