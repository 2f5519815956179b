import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'

/** What the home configuration holds for one screen of the game, if anything. */
export function screenBlock(
  remoteConfig: RemoteConfiguration | null,
  name: 'opzioni' | 'preconvalida',
): unknown {
  const slip = remoteConfig?.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.schedinaDorabella
  return memberOf(slip, name)
}

export function memberOf(block: unknown, key: string): unknown {
  return isRecord(block) ? block[key] : undefined
}
