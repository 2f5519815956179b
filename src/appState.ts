import { reactive } from 'vue'
import type { BreadcrumbConfig } from '@/components/ui/Breadcrumb.vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { LAYERS, type RoutingLayer } from '@/core/constants'
import type { DateTime } from '@/core/dates/dateTime'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import type { SectionName } from '@/core/sections'
import { CLIENT, type ClientRecord } from '@/core/store'

/** The platform of the section on screen: it decides the header's look and balance. */
export type ContextType = 'ZEVO' | 'SCF' | 'KDV' | 'CROSS' | 'STOLOC'

interface AppState {
  /** Null until loading has completed. */
  remoteConfig: RemoteConfiguration | null
  allLoaded: boolean
  timeStampServer: DateTime | null
  client: ClientRecord
  /** `showLayer` changes it. */
  readonly routingLayer: RoutingLayer
  /** A showcase asked for the whole screen. */
  forceFullScreen: boolean
  currentContext: SectionName
  contextType: ContextType
  /** The login modal, which alone writes this. */
  isLoginOpen: boolean
  visibilityState: boolean
  audioStatus: string
  version: string
  /** The stored text "true" once the player has been logged in on this device. */
  firstLogged: string | false | null
  forceUpdate: boolean
  manutenzione: boolean
  disableVRT: boolean
  disableKDV: boolean
  marboStreamingActive: boolean
  dieciEmarboStreamingActive: boolean
  streaming10eMarboAttivazione: Record<string, unknown> | null
  qrCodeCards: string[] | null
  payloadPushMessage: boolean
  showTutorial: boolean
  hasCheckedTutorial: boolean
  authModalConfig: BreadcrumbConfig
  /** The screen shown is an info page. */
  cmsOpen: boolean
  qrcodeDeeplink: string | null
  /** All consents as one text, such as "C0001:1,C0002:0". */
  oneTrustData: string | null
  oneTrustAnalyticsEnabled: boolean | null
  oneTrustProfilingEnabled: boolean | null
  oneTrustStarted: boolean
  adobeAnalyticsUserID: string | null
  local: boolean
  /** The element in which the routed screens scroll. */
  newAppContainer: HTMLElement | null
}

/**
 * What the whole app shares at run time: the fields of the root view, which screens and services
 * read. Few write them.
 */
export const appState = reactive({
  remoteConfig: null,
  allLoaded: false,
  timeStampServer: null,
  client: CLIENT,
  routingLayer: LAYERS.MAIN,
  forceFullScreen: false,
  currentContext: 'home',
  contextType: 'CROSS',
  isLoginOpen: false,
  visibilityState: true,
  audioStatus: 'on',
  version: '',
  firstLogged: false,
  forceUpdate: false,
  manutenzione: false,
  disableVRT: false,
  disableKDV: false,
  marboStreamingActive: false,
  dieciEmarboStreamingActive: false,
  streaming10eMarboAttivazione: null,
  qrCodeCards: null,
  payloadPushMessage: false,
  showTutorial: false,
  hasCheckedTutorial: false,
  authModalConfig: { title: null },
  cmsOpen: false,
  qrcodeDeeplink: null,
  oneTrustData: null,
  oneTrustAnalyticsEnabled: null,
  oneTrustProfilingEnabled: null,
  oneTrustStarted: false,
  adobeAnalyticsUserID: null,
  local: ZEVO_CONFIGURATIONS.local,
  newAppContainer: null,
}) as AppState

/** Brings up the routed screens, or the modules above them. */
export function showLayer(routingLayer: RoutingLayer): void {
  Object.assign(appState, { routingLayer })
}
