import { onScopeDispose, watch } from 'vue'
import { useBus, type EmbeddedPageMessage } from '@/core/viewBus'
import { allowFrameOrigin, isFromFrame, postToFrame } from './windowMessages'

type FrameMessage = Omit<EmbeddedPageMessage, 'channelMessage'>

/**
 * The talk between a section and the page in its frame, as long as the section lives: messages of
 * other windows on the same channel are ignored, and answers go to the page's own origin.
 */
export function useFrameChannel(
  channel: string,
  frame: () => HTMLIFrameElement | null | undefined,
  address: () => string | null | undefined,
  onMessage: (message: EmbeddedPageMessage) => void,
): { post: (message: FrameMessage) => void } {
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
    post: (message) => postToFrame(frame(), address(), { channelMessage: channel, ...message }),
  }
}
