/*
 * Gets a stream by subscription: a token generator names an address and a token, our offer is
 * posted there, and the reply is the server's answer. IncomingStream holds the connection and
 * plays it in the video element; this code supplies the exchange around it.
 */
import { DEPLOYMENT } from '@/core/configuration/deployment'
import { isRecord } from '@/core/isRecord'
import { IncomingStream } from './IncomingStream'

interface Subscription {
  /** Takes our offer and answers the streaming server's side. */
  url: string
  token: string
}

/** Asks the streaming service how a stream can be viewed. */
export async function requestSubscription(streamName: string): Promise<Subscription> {
  const address = `${DEPLOYMENT.streamingSite}/live/subscriptions/${encodeURIComponent(streamName)}`
  const answer: unknown = await (await successful(fetch(address))).json()
  // The answer comes from outside, so both members are checked before the result is typed as a
  // Subscription.
  if (!isRecord(answer) || typeof answer.url !== 'string' || typeof answer.token !== 'string') {
    throw new TypeError('subscription: url or token is missing')
  }
  return { url: answer.url, token: answer.token }
}

/** Views a stream that the streaming service hands out by subscription. */
export class StreamingSubscriber {
  private stream?: IncomingStream

  constructor(
    private readonly streamName: string,
    private readonly tokenGenerator: (streamName: string) => Promise<Subscription>,
    private readonly video: HTMLVideoElement,
  ) {}

  async connect(): Promise<void> {
    const stream = new IncomingStream(this.video)
    // Kept before the first await, so that stop() can close the stream while the subscription is
    // still being fetched.
    this.stream = stream
    const { url, token } = await this.tokenGenerator(this.streamName)
    // Must come before describe(): the offer lists only what the connection has been asked to
    // receive, and without these it would hold neither picture nor sound.
    for (const kind of ['video', 'audio']) {
      stream.connection.addTransceiver(kind, { direction: 'recvonly' })
    }
    const answer = await successful(
      fetch(url, {
        method: 'POST',
        headers: { 'content-type': 'application/sdp', authorization: `Bearer ${token}` },
        body: await stream.describe(),
      }),
    )
    await stream.connection.setRemoteDescription({ type: 'answer', sdp: await answer.text() })
    // Settles only when the connection stands; a failure, a timeout or stop() rejects it.
    await stream.connected()
  }

  stop(): void {
    this.stream?.close()
  }
}

/**
 * fetch resolves for error statuses as well, so a 404 becomes an error here.
 */
async function successful(request: Promise<Response>): Promise<Response> {
  const response = await request
  if (!response.ok) throw new Error(`streaming service: status ${response.status}`)
  return response
}
