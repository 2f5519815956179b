import { isRecord } from '@/core/isRecord'

interface VideoSource {
  js: string
  css: string
  cacheVersion: number | string
  /** "sha256-" and the Base64 digest; the configuration document's own list when absent. */
  jsDigest?: string
  cssDigest?: string
}

/** Where the live picture comes from when it is not one of the player's own sources. */
export interface RealTimeStream {
  /** Secure WebSocket address of the streaming server's signalling. */
  sdpUrl: string
  applicationName: string
  streamName: string
  /** With it the stream comes through the streaming service's subscription. */
  streamIdentifier?: string
}

export interface VideoConfig {
  videoSrc: VideoSource
  /** Handed to the downloaded player as they are. */
  options: Record<string, unknown>
  wowzaConfig?: RealTimeStream
}

export interface StreamingTrackingInfo {
  eventKey: 'APP-TRACKING'
  key: 'STREAMING:10eMARBO' | 'STREAMING:MARBO'
  streamingTime?: StreamingTime
}

interface StreamingTime {
  streamingEndPeriod: { hour: number; minute: number }
}

/** Reads a player's entry of the home configuration; undefined when nothing can be played by it. */
export function readVideoConfig(entry: unknown): VideoConfig | undefined {
  if (!isRecord(entry) || !isRecord(entry.videoSrc) || !isRecord(entry.options)) return undefined
  const { js, css } = entry.videoSrc
  return typeof js === 'string' && typeof css === 'string'
    ? (entry as unknown as VideoConfig)
    : undefined
}

/** How the player of a stream reports itself, from the stream's entry of the home configuration. */
export function streamTracking(
  key: StreamingTrackingInfo['key'],
  entry: unknown,
): StreamingTrackingInfo {
  return { eventKey: 'APP-TRACKING', key, streamingTime: readStreamEnd(entry) }
}

function readStreamEnd(entry: unknown): StreamingTime | undefined {
  const end = isRecord(entry) && isRecord(entry.fasciaOraria) ? entry.fasciaOraria.end : undefined
  if (!isRecord(end)) return undefined
  const { hour, minute } = end
  return typeof hour === 'number' && typeof minute === 'number'
    ? { streamingEndPeriod: { hour, minute } }
    : undefined
}
