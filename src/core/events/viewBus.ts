import { onScopeDispose } from 'vue'
import { Channel, type Handler } from './Channel'
import type { ContentTarget, RoutingLayer } from '../constants'
import type { LiveShow } from '../genericSections'
import type { MessageButton } from '../messages'
import type { PUBLIC_EVENTS_ZEVO } from './publicEvents'
import type { DeepLinkEntry, RemoteConfiguration } from '../configuration/remoteConfiguration'
import type { MenuContext, RoutePath, SectionName, SectionRequest } from '../sections'

/** A message between the app and a framed page. */
export interface EmbeddedPageMessage {
  channelMessage: string
  type?: string
  action?: string
  /** The national lottery's pages name some of their messages here. */
  stato?: string
  data?: unknown
  params?: Record<string, unknown>
  state?: boolean | 'FOREGROUND' | 'BACKGROUND'
  user?: Record<string, unknown>
  key?: string
  url?: string
  link?: string
  result?: number
  /** Of a resource pack, with the two answers to it. */
  tag?: string
  path?: string
  error?: unknown
  /** Milliseconds, vibrations and pauses in turn. */
  vibrate?: number[]
}

/** Where a framed page's message came from: answers go back there and nowhere else. */
export type MessageSender = Pick<MessageEvent, 'origin' | 'source'>

/** A request to show content, see `ActionsService`. */
export interface ContentRequest {
  target: ContentTarget
  link?: string
  query?: Record<string, unknown>
  /** It is the maintenance page. */
  manutenzione?: true
}

/**
 * The events of `BUS` with their arguments. A module declares its own:
 * `declare module '@/core/events/viewBus' { interface ViewEvents { 'MY-EVENT': [id: string] } }`
 */
export interface ViewEvents {
  'APP-READY': []
  'START-LOAD-CONFIGURATIONS': []
  'VISIBILITY-CHANGE': [isVisible: boolean]
  'CLICK-ACTIVITY': [click: MouseEvent]
  'SHAKE-DEVICE': []
  'OPEN-CLIENT': []
  VIBRATE: []
  'SET-AUDIO': [status?: string]
  'toggle-fullscreen': [isFullScreen: boolean]
  /** The player has marked or unmarked a scratch game, in whichever showcase. */
  'FAVORITE-DEV-CHANGE': []
  'MAINTENANCE-APP': []

  'CHANGE-VIEW-SECTION': [
    section: SectionRequest,
    reset?: boolean,
    back?: boolean,
    noHistory?: boolean,
  ]
  'NEW-VIEW-SECTION': [
    section: SectionName,
    lastSection: SectionName | '',
    reset: boolean | undefined,
    extra: string | null,
  ]
  'NEW-VIEW-SECTION-EXTRA-DATA': [entry: DeepLinkEntry & { game: SectionRequest }]
  'CURRENT-SELECTED': [name: SectionName | LiveShow]
  'EXIT-CURRENT-SELECTED': [name: SectionName | LiveShow | '']
  'MENU-BACK': [origin?: string]
  'CURRENT-MODAL-LAYER': [layer: { open: boolean; name: string }]
  'BACK-FOR-CURRENT-MODAL-LAYER': [layer: { opened: boolean; name: string }]
  'BACK-FROM-ANDROID-EXCEPTION': []
  'FORCE-TOGGLE-FULLSCREEN': [isFullScreen: boolean]
  /** For the downloaded modules, which have no `appState`. */
  'ROUTINGLAYER-CHANGE': [change: { layer: RoutingLayer; forceFullScreen: boolean }]
  'CHANGE-MENU-CONTEXT': [context: MenuContext]
  'RESET-MAIN-STACKNAV': [context: RoutePath]
  'RESET-STACKNAV': [nothing: null]
  'CLOSE-ALL-LAYER': []
  'CLOSE-GAME': [context: MenuContext]

  IN_PROGRESS: [isInProgress: boolean]
  'GLOBAL-POPUP-VISIBLE': [isVisible: boolean]
  'POPUP-VISIBLE': [isVisible: boolean]
  'APP-SHOW-TUTORIAL': [isShown: boolean]
  'ALERT-CODE-ACTION-CLOSE': [code: number]
  'COPY-APP-VERSION': [request: unknown]

  'OPEN-DEEP-LINK': [key: string, query?: Record<string, unknown> | true]
  'OPEN-WRAPPER-IFRAME': [key: string, query?: Record<string, unknown> | true]
  'LOAD-CONTENT': [request: ContentRequest]
  'REQUEST-CHECK-VERSION-UPDATE': [requester: string]
  [answer: `RESPONSE-CHECK-VERSION-UPDATE-${string}`]: [answer: 'OK' | 'UPDATE' | 'ERROR']
  [message: `POST-MESSAGE-${string}`]: [envelope: EmbeddedPageMessage, sender: MessageSender]

  'main:viewEmit:configurationReady': [status: string, configuration: RemoteConfiguration]
  'main:viewEmit:configurationsLoaded': [configuration: RemoteConfiguration]
  'client:viewEmit:viewEmit_Client_SendOTP': [code: string]
  viewEmit_openUrlFromPopUpButton: [button: MessageButton]
}

/** Names of the event-name table. They travel on `BUS`, too, and carry nothing unless declared. */
type TableEvent = {
  [Group in keyof typeof PUBLIC_EVENTS_ZEVO]: Extract<
    (typeof PUBLIC_EVENTS_ZEVO)[Group][keyof (typeof PUBLIC_EVENTS_ZEVO)[Group]],
    string
  >
}[keyof typeof PUBLIC_EVENTS_ZEVO]

type BusEvents = ViewEvents & Record<Exclude<TableEvent, keyof ViewEvents>, []>

export type ViewEvent = keyof BusEvents

/** The app-wide channel. */
export const BUS = new Channel<BusEvents>()

/** Listens as long as the component (or the scope) lives. */
export function useBus<Event extends ViewEvent>(
  event: Event,
  handler: Handler<BusEvents, Event>,
): void {
  BUS.on(event, handler)
  onScopeDispose(() => BUS.off(event, handler))
}
