import type { DateTime } from '@/core/dates/dateTime'
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { checkRangeAndToggle, type DatedValue } from '@/core/scheduler/checkRangeAndToggle'

function retailPhases(document: RemoteConfiguration | null): Record<string, unknown> | undefined {
  const phases = document?.HOME_CONFIGURATIONS_CMS?.globalConfigurations?.fasiRetailNivarra
  return isRecord(phases) ? phases : undefined
}

export const hasRetailPhases = (document: RemoteConfiguration | null) =>
  retailPhases(document) !== undefined

/**
 * Where the year of the national lottery's paper tickets stands, "FASE1" to "FASE7". Null between
 * two phases, and without a table that can be read.
 */
export function retailPhase(
  document: RemoteConfiguration | null,
  now: DateTime | null,
): string | null {
  try {
    const ranges = retailPhases(document)?.range as DatedValue<string>[] | undefined
    return checkRangeAndToggle(now, ranges)
  } catch (error) {
    console.warn('The phases of the lottery sale are unreadable', error)
    return null
  }
}
