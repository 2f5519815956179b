/*
 * Connects the shared state with the rest of the app through watchers: some pass a change on as a
 * bus event, others start work or write further state. None of them runs at registration, so a
 * value that was set earlier and does not change again goes unnoticed here. The tutorial check
 * works in two steps, one watcher clearing a flag that another reacts to.
 */
import { watch } from 'vue'
import type { RouteLocationNormalizedLoaded, Router } from 'vue-router'
import { isLogged } from '@/appComputed'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { findService, service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { BUS } from '@/core/events/viewBus'
import { followQrDeepLinks } from './qrDeepLinks'
import { pollServerTime } from './serverTime'
import { updateStreamingWindows } from './streamingWindows'
import { checkLocalStorageForTutorial, closeTutorial } from './tutorialCheck'

const FIRST_POLL_DELAY_MS = 10_000

/** Announces and follows the changes of the shared state. */
export function useRootWatchers(route: RouteLocationNormalizedLoaded, router: Router): void {
  const announceLayer = () => {
    const { routingLayer: layer, forceFullScreen } = appState
    BUS.emit('ROUTINGLAYER-CHANGE', { layer, forceFullScreen })
  }
  watch(() => appState.routingLayer, announceLayer)
  watch(
    () => appState.forceFullScreen,
    (isFullScreen) => {
      const video = findService('DieciEMarboVideoService')
      // Leaving full screen only restores the video and emits no ROUTINGLAYER-CHANGE; entering it
      // disables the video first and then announces the layer.
      if (!isFullScreen) return video?.restorePrevState()
      video?.savePrevStateAndDisable()
      announceLayer()
    },
  )
  watch(
    () => appState.visibilityState,
    (isVisible) => BUS.emit('VISIBILITY-CHANGE', isVisible),
  )
  // The getter returns the list itself, so this fires when the list is replaced and not when an
  // entry is changed in place.
  watch(
    () => service('AppDialog').model,
    (dialogs) => BUS.emit('POPUP-VISIBLE', dialogs.length > 0),
  )

  watch(isLogged, (isNowLogged) => {
    // Logging out is ignored: the mark says that there has been a login and remains afterwards.
    if (!isNowLogged) return
    localStorage.setItem(ZEVO_CONFIGURATIONS.firstLoggedLocalStore, 'true')
    appState.firstLogged = 'true'
  })

  // Time and configuration may arrive in either order, and the update does nothing while one is
  // lacking. Watching both lets the later one trigger the first real result.
  watch(() => appState.timeStampServer, updateStreamingWindows)
  watch(
    () => appState.remoteConfig,
    () => {
      updateStreamingWindows()
      followQrDeepLinks(router)
    },
  )
  watch(
    () => appState.allLoaded,
    () => {
      void clearLotteryTickets()
      setTimeout(() => void pollServerTime(), FIRST_POLL_DELAY_MS)
    },
  )

  watch(
    () => route.query,
    (query) => {
      // The presence of the key counts, not its value. Clearing the flag triggers the watcher
      // below, which checks again and sets the flag back to true, so the next such address can
      // work too.
      if (ZEVO_CONFIGURATIONS.tutorialLocalStorageKey in query) appState.hasCheckedTutorial = false
    },
  )
  watch(
    () => appState.hasCheckedTutorial,
    (hasChecked) => {
      if (!hasChecked) checkLocalStorageForTutorial(router)
    },
  )
  watch(
    () => appState.payloadPushMessage,
    (isOpenedByPush) => {
      if (isOpenedByPush) closeTutorial()
    },
  )
}

/** After the season the saved tickets go, whichever screen the player is on. */
async function clearLotteryTickets(): Promise<void> {
  try {
    // Imported inside the try, so that a module that fails to load ends in the log and not as an
    // unhandled rejection of the unawaited call.
    const { lotteryTickets } = await import('@/services/tickets/lottery/VVKdvScanTicketService')
    lotteryTickets()
  } catch (error) {
    logInfo('[lottery tickets]', String(error)) // their archive does the same
  }
}
