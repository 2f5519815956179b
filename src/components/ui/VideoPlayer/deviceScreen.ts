import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { logInfo } from '@/core/Logger'
import { platform } from '@/platform'

const CALLER = '[videoPlayer]'
const STATUS_BAR_DELAY_MS = 200

/** On the other channels the web view turns a video in full screen by itself. */
export function turnsScreen(): boolean {
  return !['APP_IOS', 'MSITE'].includes(ZEVO_CONFIGURATIONS.channel)
}

export function lockToPortrait(): void {
  platform.orientation
    .lockToPortrait()
    .catch((error: unknown) => logInfo(CALLER, 'orientation', String(error)))
}

/** A video in full screen may be watched in landscape, the app may not. */
export function landscape(isFullscreen: boolean): void {
  if (isFullscreen) platform.orientation.unlock()
  else lockToPortrait()
  logInfo(CALLER, `landscape ${isFullscreen ? 'on' : 'off'}`)
}

/** Full screen leaves the page under the status bar; laying the bar over it first moves it back. */
export function statusBarRestore(): void {
  logInfo(CALLER, 'fullscreen was closed')
  if (!platform.statusBar.isPresent) return
  platform.statusBar.overlayPage(true)
  setTimeout(() => {
    platform.statusBar.overlayPage(false)
    logInfo(CALLER, 'StatusBar restore')
  }, STATUS_BAR_DELAY_MS)
}
