import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configurations'
import { isRecord } from '@/core/isRecord'

export type HomeGame = '10EMARBO' | 'DORABELLA'

/** The operator can switch a game's card off for old versions of the app, channel by channel. */
export function isGameEnabled(game: HomeGame): boolean {
  const switches = appState.remoteConfig?.homeConfigurations?.sectionsDisabled
  const entry = isRecord(switches) ? switches[`disabled_${game}`] : undefined
  if (!isRecord(entry)) return true

  const { state, disableChannel, disableUnderVersion } = entry
  const { channel, appVersion } = ZEVO_CONFIGURATIONS
  const isDisabled =
    (state === 1 || state === true) &&
    Array.isArray(disableChannel) &&
    disableChannel.includes(channel) &&
    appVersion < Number(disableUnderVersion)
  return !isDisabled
}
