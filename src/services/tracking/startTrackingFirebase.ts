/*
 * Passes filled data-layer events from the bus on to the analytics and sets the user properties.
 * An event is converted before the consent is checked, so a refused one still appears in the log
 * in its cloud form. Consent is read anew at each sending and nothing is queued: a refused event
 * is gone.
 */
import { watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { logInfo } from '@/core/Logger'
import { useBus } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { parseAdapter, type DataLayerEvent } from './parseAdapter'
import { deviceToken } from './userValues'

/**
 * `tracking-firebase`: the only way by which events leave the app. They do so on a device, while the
 * player agrees to profiling. Ends with the scope in which it is called.
 */
export function startTrackingFirebase(): void {
  useBus('TRACKING-FIREBASE', send)
  // Runs on a change of the consent only; one that already stands at the start sets no properties.
  watch(() => appState.oneTrustProfilingEnabled, setUserProperties)
}

function isAllowed(): boolean {
  return platform.onDevice && appState.oneTrustProfilingEnabled === true
}

function send(dataLayerEvent: DataLayerEvent): void {
  try {
    const event = parseAdapter(dataLayerEvent)
    if (!event) return
    if (!isAllowed()) return logInfo('tracking-firebase', 'not sent', event)
    const { analytics } = platform
    const sending =
      event.event_type === 'purchase'
        ? analytics.logPurchaseEvent(event)
        : analytics.logEvent(event)
    logOutcome(sending, event)
  } catch (error) {
    logInfo('parseAdapter', error)
  }
}

function setUserProperties(): void {
  if (!isAllowed()) return
  // Without consent data the list is [""], so no code is found and both consent properties are
  // skipped.
  const consents = (appState.oneTrustData ?? '').split(',')
  const properties = {
    tokenapp: deviceToken(),
    app_version: String(ZEVO_CONFIGURATIONS.appVersion),
    PerformanceAllowed: consents.find((consent) => consent.includes('C0002')),
    TargetingAllowed: consents.find((consent) => consent.includes('C0004')),
  }
  for (const [name, value] of Object.entries(properties)) {
    if (value !== undefined) logOutcome(platform.analytics.setUserProperty(name, value), name)
  }
}

function logOutcome(sending: Promise<void>, what: unknown): void {
  // Nothing awaits this promise, so a rejection has to be handled here or it would go unhandled.
  sending.then(
    () => logInfo('tracking-firebase', 'sent', what),
    (error: unknown) => logInfo('tracking-firebase', 'failed', what, error),
  )
}
