import { DEPLOYMENT } from '@/core/configuration/deployment'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS, type EmbeddedPageMessage, type MessageSender } from '@/core/events/viewBus'
import { originOf } from './originOf'

/** The settings that hold the addresses of framed pages. */
const FRAMED_SERVICES = [
  'urlRemoteVetrinaSF',
  'urlRemoteVetrinaBigliettiSF',
  'urlRemoteVetrinaNivarra',
  'urlRemoteStoreLocator',
] as const
const FRAMED_HOME_SECTIONS = ['urlVetrinaSF', 'urlVetrinaBiglietti'] as const

let configuredOrigins = new Set<string>()
/** One entry for each frame on screen; two of them may share an origin. */
const frameOrigins = new Map<symbol, string>()

/** Pages that the configuration puts into frames may speak from the start. */
export function allowConfiguredOrigins(document: RemoteConfiguration): void {
  const settings: unknown[] = [
    ...FRAMED_SERVICES.map((name) => document.services?.[name]),
    ...FRAMED_HOME_SECTIONS.map((name) => document.homeConfigurations?.[name]),
    ...Object.values(document.deepLinksMap ?? {}).filter(
      (entry) => isRecord(entry) && entry.target === 'OPEN_IFRAME_WRAPPER',
    ),
  ]
  const addresses = settings
    .flatMap((setting) => (isRecord(setting) ? Object.values(setting) : []))
    .filter((value) => typeof value === 'string' && /^https?:/.test(value)) as string[]
  configuredOrigins = new Set(
    [DEPLOYMENT.hostResource, DEPLOYMENT.hostService, ...addresses]
      .map(originOf)
      .filter((origin) => origin !== undefined),
  )
}

/** For the page that a section places in its frame. Returns the function that takes it back. */
export function allowFrameOrigin(address: string): () => void {
  const frame = Symbol(address)
  const origin = originOf(address)
  if (origin) frameOrigins.set(frame, origin)
  return () => void frameOrigins.delete(frame)
}

function isAllowed(origin: string): boolean {
  return configuredOrigins.has(origin) || [...frameOrigins.values()].includes(origin)
}

/** The app's one listener for enveloped messages: each becomes the `BUS` event of its channel. */
export function relayWindowMessage({ data, origin, source }: MessageEvent<unknown>): void {
  if (!isAllowed(origin) || !isEnvelope(data)) return
  logInfo('[view]postMessage', data.channelMessage)
  BUS.emit(`POST-MESSAGE-${data.channelMessage}`, data, { origin, source })
}

function isEnvelope(data: unknown): data is EmbeddedPageMessage {
  return isRecord(data) && typeof data.channelMessage === 'string'
}

/**
 * Posts to the origin of the address that was placed in the frame, and to no other. The message
 * goes as a JSON copy, since observed records cannot be posted.
 */
export function postToFrame(
  frame: HTMLIFrameElement | null | undefined,
  address: string | null | undefined,
  message: object | string,
): void {
  const origin = originOf(address)
  if (!origin) return
  frame?.contentWindow?.postMessage(JSON.parse(JSON.stringify(message)), origin)
}

/** Whether a message comes from the page that was placed in this frame. */
export function isFromFrame(
  { origin, source }: MessageSender,
  frame: HTMLIFrameElement | null | undefined,
  address: string | null | undefined,
): boolean {
  return Boolean(frame) && source === frame?.contentWindow && origin === originOf(address)
}
