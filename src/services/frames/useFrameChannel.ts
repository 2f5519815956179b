import { onScopeDispose, watch } from 'vue'
import { useBus, type EmbeddedPageMessage } from '@/core/events/viewBus'
import { allowFrameOrigin, isFromFrame, postToFrame } from './windowMessages'

type FrameMessage = Omit<EmbeddedPageMessage, 'channelMessage'>

interface FrameChannelOptions {
  /** Some pages listen to another name than the one that they speak under. */
  answersAs?: string
}

/**
 * The talk between a section and the page in its frame, as long as the section lives: messages of
 * other windows on the same channel are ignored, and answers go to the page's own origin.
 */
export function useFrameChannel(
  channel: string,
  frame: () => HTMLIFrameElement | null | undefined,
  address: () => string | null | undefined,
  onMessage: (message: EmbeddedPageMessage) => void,
  { answersAs = channel }: FrameChannelOptions = {},
) {
  let forget = () => {}
  watch(
    address,
    (placed) => {
      forget()
      forget = placed ? allowFrameOrigin(placed) : () => {}
    },
    { immediate: true },
  )
  onScopeDispose(() => forget())

  useBus(`POST-MESSAGE-${channel}`, (message, sender) => {
    if (isFromFrame(sender, frame(), address())) onMessage(message)
  })

  return {
    sendMessage: (message: FrameMessage) =>
      postToFrame(frame(), address(), { channelMessage: answersAs, ...message }),
    /** A bare word, without the channel's envelope. */
    postText: (text: string) => postToFrame(frame(), address(), text),
  }
}
