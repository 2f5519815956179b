/*
 * Runs the one-time start of the root view: it saves the start parameters, registers the bus and
 * window listeners, asks for the configurations and starts the services that hang on the router.
 * Most results land in appState, from where other code follows them. The listeners are not removed
 * here, so the function must run once per page: after a second run one SET-AUDIO would switch the
 * sound twice and leave it as it was.
 */
import type { Router } from 'vue-router'
import { appState, showLayer } from '@/appState'
import { broadcast } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { LAYERS } from '@/core/constants'
import { install, service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { DieciEMarboVideoService } from '@/services/DieciEMarboVideoService'
import { dropAllSessions } from '@/services/account/platformSessions'
import { relayWindowMessage } from '@/services/frames/windowMessages'
import { installNavigationHooks } from '@/services/navigation/navigationHooks'
import { setAppVersion } from './appVersion'
import { followContextType } from './contextTypes'
import { keepStartParameters } from './startParameters'
import { startTicketServices } from './ticketServices'
import { checkLocalStorageForTutorial, closeTutorial } from './tutorialCheck'

const { CLIENT_VIEW, MAIN_VIEW } = PUBLIC_EVENTS_ZEVO
const SHAKE_SENSITIVITY = 20
const VIBRATION_MS = 1000

/** Wires the root view for the rest of the page's life; its children are mounted already. */
export function startRootView(router: Router): void {
  keepStartParameters()
  setAppVersion()
  BUS.emit('APP-READY')
  BUS.on('toggle-fullscreen', (isFullScreen) => (appState.forceFullScreen = isFullScreen))
  BUS.on('VIBRATE', () => {
    if (platform.onDevice) platform.vibration.vibrate(VIBRATION_MS)
  })
  window.addEventListener('message', relayWindowMessage)
  // Not in the home itself, whose code can arrive after the loading has completed.
  BUS.on(MAIN_VIEW.viewEmit_configurationsLoaded, () => {
    if (router.currentRoute.value.name === 'home') BUS.emit('TRACKING', 'HOME:LOTTERIE')
  })

  broadcast(MAIN_VIEW.viewEmit_MainViewReady)
  BUS.emit('START-LOAD-CONFIGURATIONS')

  BUS.on(CLIENT_VIEW.viewEmit_No_Logged, () => {
    BUS.emit('OPEN-CLIENT')
    dropAllSessions() // the one that was refused is of one login with the others
  })
  followDevice()
  followAudioSwitch()
  // The layer is changed first, then the context is passed on to its own listeners, and the stack
  // is reset last.
  BUS.on('RESET-MAIN-STACKNAV', (context) => {
    showLayer(LAYERS.MAIN)
    BUS.emit('CHANGE-MENU-CONTEXT', context)
    BUS.emit('RESET-STACKNAV', null)
  })
  BUS.on('NEW-VIEW-SECTION', (section) => (appState.currentContext = section))
  followContextType()
  // Takes what is registered at this moment, so QRCODECARDS has to be installed before the root
  // view starts.
  appState.qrCodeCards = service('QRCODECARDS')
  installNavigationHooks(router)
  if (!appState.hasCheckedTutorial) checkLocalStorageForTutorial(router)
  BUS.on('CLOSE-ALL-LAYER', closeTutorial)
  // Not awaited, since it may wait seconds for the cloud. It looks up the ticket services before
  // its first pause, though, so they must be installed by now.
  void startTicketServices()
  // Until this line findService has no video service to give, which is why its users check for it.
  install('DieciEMarboVideoService', new DieciEMarboVideoService(router))
}

/**
 * Only the shake sensor is inside the try: if it throws, the failure is logged and visibility is
 * still followed.
 */
function followDevice(): void {
  try {
    if (platform.onDevice) platform.shake.watch(() => BUS.emit('SHAKE-DEVICE'), SHAKE_SENSITIVITY)
  } catch (error) {
    logInfo('[view] shake', String(error))
  }
  platform.lifecycle.onVisibilityChange((isVisible) => (appState.visibilityState = isVisible))
}

function followAudioSwitch(): void {
  const key = ZEVO_CONFIGURATIONS.nameSaveAudioLocalStore
  BUS.on('SET-AUDIO', () => {
    // The event's argument is ignored. Whatever is not "on" becomes "on", so the state has just
    // two values after the first switch.
    appState.audioStatus = appState.audioStatus === 'on' ? 'off' : 'on'
    localStorage.setItem(key, appState.audioStatus)
  })
  const stored = localStorage.getItem(key)
  // An old version stored the text "undefined".
  if (!stored || stored === 'undefined') {
    localStorage.setItem(key, ZEVO_CONFIGURATIONS.defaultAudioStatus)
  }
  // Read back from the storage, so that a value kept from an earlier run and a default just
  // written take the same way; the fallback covers a storage that still returns null.
  appState.audioStatus = localStorage.getItem(key) ?? ZEVO_CONFIGURATIONS.defaultAudioStatus
}

/** Landscape is no way to hold this app; where the lock is missing, the page simply turns. */
export function leaveLandscape(): void {
  // A substring test, because the platform reports landscape-primary or landscape-secondary.
  if (!platform.orientation.type.includes('landscape')) return
  platform.orientation
    .lockToPortrait()
    .catch((error: unknown) => logInfo('[view] orientation', String(error)))
}
