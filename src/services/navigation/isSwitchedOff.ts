import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'

/** The operator can switch a thing off for old versions of the app, channel by channel. */
export function isSwitchedOff(entry: unknown): boolean {
  if (!isRecord(entry) || (entry.state !== 1 && entry.state !== true)) return false
  const { disableChannel: channels, disableUnderVersion } = entry
  const { appVersion, channel } = ZEVO_CONFIGURATIONS
  return (
    Array.isArray(channels) &&
    channels.includes(channel) &&
    appVersion < Number(disableUnderVersion)
  )
}
