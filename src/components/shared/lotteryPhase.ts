import { appState } from '@/appState'
import { isRecord } from '@/core/isRecord'
import { checkRangeAndToggle, type DatedValue } from '@/core/scheduler/checkRangeAndToggle'

/** Null outside every phase; "unreadable" when the configured ranges are no ranges. */
export type LotteryPhase = string | null | 'unreadable'

/** The phase of the national lottery at the server's time. */
export function lotteryPhase(): LotteryPhase {
  const home = appState.remoteConfig?.HOME_CONFIGURATIONS_CMS
  const visibility = home?.globalConfigurations?.nivarraVisibility
  if (!isRecord(visibility)) return null
  try {
    const ranges = visibility.monthRange as DatedValue<string>[] | undefined
    return checkRangeAndToggle(appState.timeStampServer, ranges)
  } catch (error) {
    console.warn('The phases of the national lottery are unreadable', error)
    return 'unreadable'
  }
}
