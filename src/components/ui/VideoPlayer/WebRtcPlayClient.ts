/*
 * Plays a stream for which the server makes the offer. Over one WebSocket the client asks for that
 * offer, then sends back its answer, while IncomingStream holds the connection and feeds the video
 * element.
 */
import { isRecord } from '@/core/isRecord'
import { readJson } from '@/core/readJson'
import { IncomingStream } from './IncomingStream'
import type { RealTimeStream } from './videoConfig'

/** Plays a stream that the streaming server itself offers on its signalling socket. */
export class WebRtcPlayClient {
  private stream?: IncomingStream
  private socket?: WebSocket

  constructor(
    private readonly video: HTMLVideoElement,
    private readonly config: RealTimeStream,
  ) {}

  async playRemote(): Promise<void> {
    const { sdpUrl, applicationName, streamName } = this.config
    const socket = new WebSocket(sdpUrl)
    this.socket = socket
    const send = (command: string, more?: { sdp: string }) =>
      socket.send(JSON.stringify({ command, applicationName, streamName, ...more }))

    const sdp = await new Promise<string>((resolve, reject) => {
      socket.onopen = () => send('getOffer')
      // Only the first message decides: once the promise has settled, later calls of resolve or
      // reject have no effect.
      socket.onmessage = ({ data }) => {
        const answer = readJson(String(data))
        if (isRecord(answer) && typeof answer.sdp === 'string') resolve(answer.sdp)
        else reject(new Error('the streaming server offers no stream'))
      }
      // Also fires when the socket cannot be opened, and when stop() closes it, so the wait for an
      // offer ends in both cases.
      socket.onclose = () => reject(new Error('the signalling socket was closed'))
    })
    // Created only now because its setup timer starts at once; the wait for the offer does not
    // count.
    const stream = new IncomingStream(this.video)
    this.stream = stream
    // The offer has to be set first: it makes describe() produce an answer instead of an offer of
    // our own.
    await stream.connection.setRemoteDescription({ type: 'offer', sdp })
    send('sendAnswer', { sdp: await stream.describe() })
    await stream.connected()
  }

  stop(): void {
    this.socket?.close()
    this.stream?.close()
  }
}
