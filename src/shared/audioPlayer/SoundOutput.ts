import { AUDIO_PLAYER } from '@/core/constants'
import { logInfo } from '@/core/Logger'

interface PlayRequest {
  type: typeof AUDIO_PLAYER.PLAY
  url: string
  /** 1 when absent. */
  volume?: number
  /** Repeats until everything is stopped. */
  loop?: boolean
}

export type SoundRequest = PlayRequest | { type: typeof AUDIO_PLAYER.STOP }

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    PLAYER_AUDIO_FILE: [request: SoundRequest]
  }
}

interface PlayingSound {
  source: AudioBufferSourceNode
  gain: GainNode
  defaultVolume: number
}

const CALLER = '[audioPlayer]'
const logFailure = (error: unknown) => logInfo(CALLER, String(error))

/** Plays sound files and keeps each of them decoded, so that a sound that comes back starts at once. */
export class SoundOutput {
  private readonly audioBuffers = new Map<string, AudioBuffer>()
  private readonly failedUrls = new Set<string>()
  private readonly currentSources = new Set<PlayingSound>()
  private isMuted = false
  /** A stop also counts for what is still on its way. */
  private stopCount = 0

  constructor(private readonly context: AudioContext) {}

  async action(request: SoundRequest): Promise<void> {
    // A draw goes on while the app is hidden: what it plays then waits in the suspended output.
    // Nobody waits for the output: before the first tap it doesn't wake, and a stop must still count.
    if (!document.hidden) this.resume()
    if (request.type === AUDIO_PLAYER.STOP) this.stopAll()
    if (request.type !== AUDIO_PLAYER.PLAY) return
    const { stopCount } = this
    if (!this.isSettled(request.url)) await this.load(request.url)
    if (stopCount === this.stopCount) this.play(request)
  }

  /** Decodes a sound ahead of its first use; one that failed is not tried again. */
  async load(url: string): Promise<void> {
    if (this.isSettled(url)) return
    try {
      const response = await fetch(url)
      if (!response.ok) throw new Error(`HTTP ${response.status}: ${response.statusText}`)
      this.audioBuffers.set(url, await this.context.decodeAudioData(await response.arrayBuffer()))
      logInfo(CALLER, 'preloaded:', url)
    } catch (error) {
      logInfo(CALLER, 'preload failed:', url, String(error))
      this.failedUrls.add(url)
    }
  }

  setMuted(isMuted: boolean): void {
    this.isMuted = isMuted
    for (const { gain, defaultVolume } of this.currentSources) {
      gain.gain.setValueAtTime(isMuted ? 0 : defaultVolume, this.context.currentTime)
    }
  }

  resume(): void {
    const { state } = this.context // an iPhone also knows "interrupted", as by a call
    if (state !== 'running' && state !== 'closed') this.context.resume().catch(logFailure)
  }

  /** Freezes every sound where it is. */
  suspend(): void {
    this.context.suspend().catch(logFailure)
  }

  close(): void {
    this.stopAll()
    this.context.close().catch(logFailure)
  }

  private isSettled(url: string): boolean {
    return this.audioBuffers.has(url) || this.failedUrls.has(url)
  }

  private play({ url, volume, loop }: PlayRequest): void {
    const buffer = this.audioBuffers.get(url)
    if (!buffer) return console.warn('cannot play failed URL:', url)

    const defaultVolume = typeof volume === 'number' ? volume : 1
    const source = this.context.createBufferSource()
    source.buffer = buffer
    source.loop = loop === true
    const gain = this.context.createGain()
    gain.gain.value = this.isMuted ? 0 : defaultVolume
    source.connect(gain).connect(this.context.destination)

    const playing = { source, gain, defaultVolume }
    source.onended = () => {
      this.currentSources.delete(playing)
      gain.disconnect()
    }
    source.start()
    this.currentSources.add(playing)
  }

  private stopAll(): void {
    this.stopCount += 1
    for (const { source } of this.currentSources) source.stop()
    this.currentSources.clear()
  }
}
