import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { ConsentSettings } from './consentSettings'

/** Waiting leaves the question, and all results, to a later start of the app. */
export type StartDecision = 'start' | 'wait' | 'end'

/** Counts this start of the app, and tells whether the consent service starts with it. */
export function countDelayedStart(
  { enable, storageLocation, showAfterTime }: ConsentSettings['delayedStart'],
  document: RemoteConfiguration,
): StartDecision {
  const versions = document.check_version?.APP_IOS
  const suggested = isRecord(versions) ? Number(versions.suggested) : NaN
  if (!enable || !(ZEVO_CONFIGURATIONS.appVersion <= suggested)) return 'end'

  const store = (showTime: number, otShowed: boolean) =>
    localStorage.setItem(storageLocation, JSON.stringify({ showTime, otShowed }))

  const text = localStorage.getItem(storageLocation)
  if (!text) {
    store(1, false)
    return 'wait'
  }
  const record = JSON.parse(text) as { showTime: number; otShowed: boolean }
  if (record.otShowed) return 'start'
  const showTime = record.showTime + 1
  // The configured number may have been lowered below the count.
  const isDue = showTime >= showAfterTime
  store(showTime, isDue)
  return isDue ? 'start' : 'wait'
}
