const LONGEST_SETUP_MS = 15_000

/** A real-time connection whose picture and sound play in the element. */
export class IncomingStream {
  readonly connection = new RTCPeerConnection()
  private readonly media = new MediaStream()
  private readonly setup = new AbortController()
  private readonly timer = setTimeout(
    () => this.setup.abort(new Error('the stream did not start in time')),
    LONGEST_SETUP_MS,
  )

  constructor(video: HTMLVideoElement) {
    this.connection.ontrack = ({ track }) => {
      this.media.addTrack(track)
      video.srcObject = this.media
    }
  }

  /** Our side of the agreement, with every address that we can be reached at. */
  async describe(): Promise<string> {
    const { connection } = this
    await connection.setLocalDescription()
    await this.until('icegatheringstatechange', () => connection.iceGatheringState === 'complete')
    return connection.localDescription?.sdp ?? ''
  }

  async connected(): Promise<void> {
    const { connection } = this
    await this.until('connectionstatechange', () =>
      ['connected', 'failed'].includes(connection.connectionState),
    )
    clearTimeout(this.timer)
    if (connection.connectionState === 'failed') throw new Error('the stream cannot be reached')
  }

  close(): void {
    clearTimeout(this.timer)
    this.setup.abort(new Error('the stream was stopped'))
    this.connection.close()
  }

  /** Rejects when the setup is stopped or takes too long. */
  private until(event: string, isReached: () => boolean): Promise<void> {
    const { signal } = this.setup
    return new Promise((resolve, reject) => {
      const check = () => {
        if (isReached()) resolve()
      }
      signal.addEventListener('abort', () => reject(signal.reason as Error), { once: true })
      this.connection.addEventListener(event, check, { signal })
      if (signal.aborted) reject(signal.reason as Error)
      else check()
    })
  }
}
