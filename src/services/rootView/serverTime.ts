/*
 * Keeps the server's time in appState by polling: each round fetches, stores the time and then
 * plans the next round.
 */
import { appState } from '@/appState'
import { toDateTime } from '@/core/dates/dateTime'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { request } from '@/core/http/request'
import { logInfo } from '@/core/Logger'
import { numberSetting } from '@/core/configuration/remoteConfiguration'

const DEFAULT_PERIOD_SECONDS = 10

/** The operator's clock in milliseconds. */
export async function fetchServerTime(): Promise<number> {
  const answer = await request({ url: ZEVO_SERVICES.ZEVO.TIME_SERVER, type: 'json' })
  if (typeof answer !== 'number') throw new TypeError('the server time is no number')
  return answer
}

/** Asks again one period after each answer, so that requests never overlap; it never stops. */
export async function pollServerTime(): Promise<void> {
  // Read in every round, so a changed setting counts from the next one planned.
  const periodSeconds = numberSetting(
    appState.remoteConfig,
    'pollingTimeStampServer',
    DEFAULT_PERIOD_SECONDS,
  )
  try {
    appState.timeStampServer = toDateTime(await fetchServerTime())
  } catch (error) {
    logInfo('[view] server time', String(error))
  }
  // Outside the try, so a failed request keeps the last time and polling goes on. A period of 10
  // waits 10000 ms.
  setTimeout(() => void pollServerTime(), periodSeconds * 1000)
}
