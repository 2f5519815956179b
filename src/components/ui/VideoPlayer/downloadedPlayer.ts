import { fetchVerifiedScript, runVerifiedScript } from '@/core/verifiedCode'
import type { VideoConfig } from './videoConfig'

type PlayerEvent = 'play' | 'pause' | 'fullscreenchange' | 'volumechange'

interface PlayerPart {
  enable(): void
  disable(): void
  el(): HTMLElement
}

/** What we use of the player that is downloaded at run time. */
export interface DownloadedPlayer {
  on(event: PlayerEvent, handler: () => void): void
  off(event: PlayerEvent, handler: () => void): void
  volume(): number
  volume(level: number): void
  muted(): boolean
  paused(): boolean
  isFullscreen(): boolean
  dispose(): void
  bigPlayButton?: PlayerPart
  posterImage?: PlayerPart
  controlBar?: { fullscreenToggle?: PlayerPart }
}

declare global {
  interface Window {
    /** Stands there once the downloaded script has run. */
    videojs?: (
      element: HTMLVideoElement,
      options: Record<string, unknown>,
      whenReady: () => void,
    ) => DownloadedPlayer
  }
}

type VideoSource = VideoConfig['videoSrc']

const versioned = (address: string, { cacheVersion }: VideoSource) => `${address}?v=${cacheVersion}`

/** The configuration decides where the player comes from; its digest decides whether it may run. */
export async function loadScript(source: VideoSource): Promise<void> {
  await runVerifiedScript(versioned(source.js, source), {
    digest: source.jsDigest,
    furtherHosts: [source.js],
  })
  if (!window.videojs) throw new Error(`${source.js} holds no video player`)
}

export async function loadStyle(source: VideoSource): Promise<void> {
  const style = document.createElement('style')
  style.textContent = await fetchVerifiedScript(versioned(source.css, source), {
    digest: source.cssDigest,
    furtherHosts: [source.css],
  })
  document.head.append(style)
}
