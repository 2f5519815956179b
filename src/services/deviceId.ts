import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'

/** Made at the first start on a device, and the same ever after. */
export function readOrMakeDeviceId(): string {
  const key = ZEVO_CONFIGURATIONS.nameSaveDeviceID
  if (!localStorage.getItem(key)) localStorage.setItem(key, `ZEVO_${crypto.randomUUID()}`)
  return localStorage.getItem(key) ?? ''
}
