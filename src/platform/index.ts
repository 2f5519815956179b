/*
 * Gathers the facilities into one `platform` object, so that callers need a single import, and
 * passes on the error class and the types that go with them. The facilities are shared objects,
 * held as they were imported. The two getters in front of them instead call their function at each
 * read, so neither keeps an answer from the time this module ran.
 */
import { analytics } from './analytics'
import { readAppInformation, type AppInformation } from './appInformation'
import { backButton } from './backButton'
import { clipboard } from './clipboard'
import { consent } from './consent'
import { credentials } from './credentials'
import { deepLinks } from './deepLinks'
import { device } from './device'
import { geolocation } from './geolocation'
import { inAppBrowser } from './inAppBrowser'
import { inAppMessages } from './inAppMessages'
import { lifecycle } from './lifecycle'
import { orientation } from './orientation'
import { performanceTraces } from './performanceTraces'
import { isOnDevice } from './plugins'
import { push } from './push'
import { rating } from './rating'
import { resourcePacks } from './resourcePacks'
import { scanner } from './scanner'
import { shake } from './shake'
import { splash } from './splash'
import { statusBar } from './statusBar'
import { systemBrowser } from './systemBrowser'
import { ticketReader } from './ticketReader'
import { vibration } from './vibration'

export { PlatformError } from './PlatformError'
export type { AnalyticsEvent, StartEvent } from './analytics'
export type { AppInformation } from './appInformation'
export type { ConsentServiceSettings } from './consent'
export type { StoredAccount } from './credentials'
export type { QrLink } from './deepLinks'
export type { DeviceInformation } from './device'
export type { Position } from './geolocation'
export type { InAppPage, InAppPageDetail, InAppPageEvent } from './inAppBrowser'
export type { MessageAction, PushMessage } from './push'
export type { CameraScreenModel, ScanResult } from './scanner'

/**
 * The phone around the page. On a device each facility asks its plugin; in a browser it does what
 * a browser can, and fails with a PlatformError for the rest.
 */
export const platform = {
  // A plain property would be fixed at import: if the shell added its bridge only afterwards, it
  // would stay false on a device.
  get onDevice(): boolean {
    return isOnDevice()
  },
  /** The installed app's own facts; undefined in a browser. */
  get app(): AppInformation | undefined {
    // Nothing is held here either, so a caller that read undefined too early can simply read it
    // again.
    return readAppInformation()
  },
  analytics,
  backButton,
  clipboard,
  consent,
  credentials,
  deepLinks,
  device,
  geolocation,
  inAppBrowser,
  inAppMessages,
  lifecycle,
  orientation,
  performanceTraces,
  push,
  rating,
  resourcePacks,
  scanner,
  shake,
  splash,
  statusBar,
  systemBrowser,
  ticketReader,
  vibration,
}
