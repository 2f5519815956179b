/*
 * Passes the player's analytics consent to the platform's in-app messages for as long as the
 * watcher lives. Suspensions and taps are followed only once the configurations have loaded, and
 * both are ignored while an update is forced or maintenance is on.
 */
import { watch } from 'vue'
import { appState } from '@/appState'
import { IN_APP_MESSAGE_SUSPENSION } from '@/core/constants'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { openMessageTarget } from './messageTarget'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'SUSPEND-IN-APP-MESSAGE': [isSuspended: boolean]
  }
}

const isBlocked = () => appState.forceUpdate || appState.manutenzione

/** The cloud platform draws its campaign messages itself; the app lets them, and follows their taps. */
export function startInAppMessages(): void {
  if (!platform.onDevice) return
  const { inAppMessages } = platform

  // At once: what the last run allowed must not outlive it.
  watch(
    () => Boolean(appState.oneTrustAnalyticsEnabled),
    (isEnabled) => report(inAppMessages.setEnabled(isEnabled)),
    { immediate: true },
  )

  BUS.on(PUBLIC_EVENTS_ZEVO.MAIN_VIEW.viewEmit_configurationsLoaded, () => {
    BUS.on(IN_APP_MESSAGE_SUSPENSION.NAME_EVENT, (isSuspended) => {
      // Asked at each event, since consent and maintenance can change after the listener is
      // registered.
      if (isBlocked() || !appState.oneTrustAnalyticsEnabled) return
      report(inAppMessages.setSuppressed(isSuspended))
    })
    report(
      inAppMessages.onMessage((message) => {
        // The state at the moment of the tap counts, not that at registration.
        if (!isBlocked()) report(openMessageTarget(message))
      }),
    )
  })
}

/**
 * Nobody awaits these calls, so a rejection is caught here and would otherwise go unhandled.
 */
function report(call: Promise<void>): void {
  call.catch((error: unknown) => console.error('[in-app messages]', error))
}
