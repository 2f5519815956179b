import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import type { Retailer } from '@/core/store'
import type { MigrationBoxConfig, ProfileConfiguration } from '../../profileConfiguration'

/** "CHANGE" leads to the new retailer, "HIDEBOXCMS" goes on with the old one. */
export type SwitchMode = 'CHANGE' | 'HIDEBOXCMS'

/** The box for a retailer that has moved its accounts; undefined when there is none to show. */
export function boxMigrazioneCMS(
  { login }: ProfileConfiguration,
  retailer: Retailer | null,
): MigrationBoxConfig | undefined {
  const boxes: unknown = login?.migrazioneBoxs
  if (!Array.isArray(boxes)) {
    logInfo('[auth]', 'no cms migrazioneBoxs')
    return undefined
  }
  if (!retailer?.migrazione_BoxCms) return undefined
  const box = (boxes as readonly MigrationBoxConfig[]).find(
    (entry) => isRecord(entry) && retailer.codice.includes(entry.resellerID),
  )
  return box?.visible ? box : undefined
}
