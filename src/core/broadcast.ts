import type { MessageRequest } from './messageRequests'

/** What a start-up step reports of itself; the loading sequence counts the reports. */
export type LoadingReport =
  'VIEW-DATA-TRACKING' | 'VIEW-DATA-TRACKING-ADOBE' | 'RESELLER-LIST' | 'VIEW-PROMO-DATA'

/**
 * The named channels with their values. A module declares its own:
 * `declare module '@/core/broadcast' { interface BroadcastChannels { 'my:channel': [id: string] } }`
 */
export interface BroadcastChannels {
  'main:viewEmit:viewMainReady': []
  'main:viewEmit:configurationReady': [status: string]
  'main:viewEmit:configurationsLoaded': []
  'config:emit:stateConfiguration': [report: LoadingReport, isDone: boolean]
  'global:viewEmit_logInReady': []
  'alert:emit:toModule': [request?: MessageRequest, values?: readonly unknown[]]
  'alert:emit:sendMessageAlert': [request?: MessageRequest]
}

export type BroadcastChannel = keyof BroadcastChannels

type Subscriber<Channel extends BroadcastChannel> = (...values: BroadcastChannels[Channel]) => void

const subscribers = new Map<BroadcastChannel, Subscriber<never>[]>()

/** Returns the function that ends the subscription. */
export function subscribe<Channel extends BroadcastChannel>(
  channel: Channel,
  subscriber: Subscriber<Channel>,
): () => void {
  const own = subscriber as Subscriber<never>
  subscribers.set(channel, [...(subscribers.get(channel) ?? []), own])
  return () => {
    const left = (subscribers.get(channel) ?? []).filter((subscribed) => subscribed !== own)
    subscribers.set(channel, left)
  }
}

export function broadcast<Channel extends BroadcastChannel>(
  channel: Channel,
  ...values: BroadcastChannels[Channel]
): void {
  for (const subscriber of subscribers.get(channel) ?? []) {
    ;(subscriber as (...values: unknown[]) => void)(...values)
  }
}
