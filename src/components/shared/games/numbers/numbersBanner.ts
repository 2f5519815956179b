import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'

/** Where each game counts the times that its banner was shown, unless the operator names a key. */
const COUNTER_KEYS = {
  schedina10eMarbo: 'DIECIEMARBO_NUMBERS_BANNER',
  schedinaMarbo: 'MARBO_NUMBERS_BANNER',
  schedinaDorabella: 'DR_NUMBERS_BANNER',
} as const

/** The operator's banner over a game's first step; without one, options that never show. */
export function numbersBanner(
  remoteConfig: RemoteConfiguration | null,
  slipName: keyof typeof COUNTER_KEYS,
) {
  const slip = remoteConfig?.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.[slipName]
  const banner = isRecord(slip) && isRecord(slip.numbers) && slip.numbers.banner
  const hidden = { visible: false, urlImage: '', visibleRepeat: 3, key: COUNTER_KEYS[slipName] }
  return { ...hidden, ...(isRecord(banner) && banner) }
}
