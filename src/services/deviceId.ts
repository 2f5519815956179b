import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'

/** Made at the first start on a device, and the same ever after. */
export function readOrMakeDeviceId(): string {
  const key = ZEVO_CONFIGURATIONS.nameSaveDeviceID
  if (!localStorage.getItem(key)) localStorage.setItem(key, `ZEVO_${randomUuid()}`)
  return localStorage.getItem(key) ?? ''
}

/** The browser's own `randomUUID` is missing on a page that has not come by HTTPS. */
function randomUuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  bytes[6] = (bytes[6]! & 0x0f) | 0x40 // version 4
  bytes[8] = (bytes[8]! & 0x3f) | 0x80
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')
}
