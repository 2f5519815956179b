import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { beginWaiting } from '@/core/waiting'
import { platform, type InAppPage } from '@/platform'

const COMMON_OPTIONS = ['clearcache=no', 'clearsessioncache=no']
const PAGE_OPTIONS = ['transitionstyle=crossdissolve', 'hidden=yes', 'disallowoverscroll=yes']
const ANDROID_BAR = ['location=yes', 'toolbar=no']
const OTHER_BAR = ['location=no', 'toolbar=yes', 'toolbarposition=top']
const STATUS_BAR_DELAY_MS = 200

/** Opens a page in the app's own browser window, which stays hidden until the page has loaded. */
export function openInAppPage(address: string): void {
  if (!platform.onDevice) return
  const bar = platform.device.isAndroid ? ANDROID_BAR : OTHER_BAR
  try {
    follow(platform.inAppBrowser.open(address, [...COMMON_OPTIONS, ...bar, ...PAGE_OPTIONS]))
  } catch {
    showFailure()
  }
}

function showFailure(): void {
  showMessage(ZEVO_MESSAGES.ERROR_IN_APP_BROWSER, { buttons: true })
}

function follow(page: InAppPage): void {
  let endWaiting: (() => void) | undefined
  const stopWaiting = () => {
    endWaiting?.()
    endWaiting = undefined
  }
  const endings = [
    stopWaiting,
    // Each redirect starts a load of its own, and only the last one stops.
    page.on('loadstart', () => (endWaiting ??= beginWaiting())),
    page.on('loadstop', () => {
      stopWaiting()
      page.show()
    }),
    page.on('loaderror', () => {
      stopFollowing()
      page.close()
      showFailure()
    }),
    page.on('exit', () => {
      stopFollowing()
      if (platform.statusBar.isPresent) setTimeout(restoreStatusBar, STATUS_BAR_DELAY_MS)
    }),
  ]
  const stopFollowing = () => endings.forEach((end) => end())
}

/** The closed window leaves the page under the status bar; switching it over and back moves it. */
function restoreStatusBar(): void {
  platform.statusBar.overlayPage(true)
  platform.statusBar.overlayPage(false)
}
