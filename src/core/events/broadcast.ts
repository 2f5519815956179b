import { Channel, type EventValues, type Handler } from './Channel'
import type { MessageRequest } from '../messageRequests'

/** What a start-up step reports of itself; the loading sequence counts the reports. */
export type LoadingReport =
  'VIEW-DATA-TRACKING' | 'VIEW-DATA-TRACKING-ADOBE' | 'RESELLER-LIST' | 'VIEW-PROMO-DATA'

/**
 * The named channels with their values. A module declares its own:
 * `declare module '@/core/events/broadcast' { interface BroadcastChannels { 'my:channel': [id: string] } }`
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

type ChannelName = keyof BroadcastChannels

const channels = new Channel<BroadcastChannels>()

/** Returns the function that ends the subscription. */
export function subscribe<Name extends ChannelName>(
  name: Name,
  subscriber: Handler<BroadcastChannels, Name>,
): () => void {
  channels.on(name, subscriber)
  return () => channels.off(name, subscriber)
}

export function broadcast<Name extends ChannelName>(
  name: Name,
  ...values: EventValues<BroadcastChannels, Name>
): void {
  channels.emit(name, ...values)
}
