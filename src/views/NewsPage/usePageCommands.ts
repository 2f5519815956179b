/*
 * Listens for the window messages of the framed info page and turns them into actions, alerts,
 * reports, navigation or replies. `answer` checks the sender first, then chooses by `type`; an
 * unknown type is ignored. What concerns the frame itself goes back to the caller through
 * PageHost, while replies go out through `post`. The composable has to be called during a
 * component's setup: it needs the router, and the listener is removed when that scope ends.
 */
import { nextTick, onScopeDispose } from 'vue'
import { useRouter } from 'vue-router'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ACTION_TYPES, type ActionType } from '@/core/constants'
import { findService } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { closeMessage, showMessage, type MessageRequest } from '@/core/messageRequests'
import { BUS } from '@/core/events/viewBus'
import { awaitsAnswer } from '@/core/waiting'
import { handingOver } from '@/router/routeMemory'
import { isFromFrame, postToFrame } from '@/services/frames/windowMessages'
import type { ActionData } from '@/services/navigation/ActionsService'
import { runAfterUpdate } from '@/services/navigation/configuredActions'
import { navigate } from '@/services/navigation/navigate'
import { findPromotions } from '@/services/navigation/retailerPromotions'
import { loadFooterMessage } from './footerMessage'
import { takeScannedTicket } from './scannedTicket'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'ACCEPT-PRIVACY': [data: unknown]
  }
}

interface PageHost {
  /** The path of the page below the info folder. */
  page: () => string
  onLoaded: () => void
  /** The frame is about to show another page. */
  onLeaving: () => void
  /**
   * Called right after `onLeaving` when the page asks to go back or to close.
   */
  goBack: () => void
}

/** Carries out what an info page asks for: its messages have a `type`, and no channel. */
export function usePageCommands(
  frame: () => HTMLIFrameElement | null,
  address: () => string,
  { page, onLoaded, onLeaving, goBack }: PageHost,
): void {
  const router = useRouter()
  let shownRequest = ''

  // Frame and address are read when a reply is sent, so a footer that took a while to load goes to
  // the frame as it is then.
  const post = (message: object) => postToFrame(frame(), address(), message)
  const act = (type: ActionType, data: ActionData) =>
    findService('ActionsService')?.execAction(type, data)

  function answer(event: MessageEvent<unknown>) {
    if (!isFromFrame(event, frame(), address()) || !isRecord(event.data)) return
    const message = event.data
    // A missing or null field becomes '', so the actions get text in either case.
    const text = (field: string) => String(message[field] ?? '')
    const query = isRecord(message.query) ? message.query : undefined

    switch (message.type) {
      case 'iframeLoaded':
        return onLoaded()
      case 'changeUrl':
        return onLeaving()
      case 'goback':
      case 'close':
        onLeaving()
        return goBack()

      case 'openUrl': {
        // The text 'true' is required; a boolean true leaves the address as it came.
        const host = message.relative === 'true' ? ZEVO_CONFIGURATIONS.hostResource : ''
        return act(ACTION_TYPES.OPENLINKEXT, { target: 'external', link: host + text('url') })
      }
      case 'openDeepLink':
        return act(ACTION_TYPES.OPENSECTION, { target: text('target'), query })
      case 'openComponent':
        return runAfterUpdate(ACTION_TYPES.OPENCOMPONENT, {
          target: 'component',
          link: text('name'),
        })
      case 'openInternal':
        return runAfterUpdate(ACTION_TYPES.OPENLINKINT, {
          target: 'internal',
          link: text('link'),
          query: { forceMainLayer: true },
        })
      case 'openVVNivarra':
        return openTicketCheck()

      case 'iframeMessageAlert':
        return showPageMessage(message.message)
      case 'TRACKING': {
        // Without a record there is no second argument at all, instead of an undefined one.
        const fields = isRecord(message.dynamicData) ? [message.dynamicData] : []
        return BUS.emit('APP-TRACKING', text('dataTracking'), ...fields)
      }
      case 'privacyAccept':
        return BUS.emit('ACCEPT-PRIVACY', message.data)

      case 'footerLoaded':
        return void postFooter()
      case 'promo_retailers':
        return post({ type: 'populatePromoRetailersList', ...findPromotions(page()) })
    }
  }

  /** The page sends whole requests to the message box; one without a request closes it. */
  function showPageMessage(request: unknown) {
    if (!isRecord(request)) return closeMessage()
    // The page can repeat itself faster than the box is drawn.
    const isShown = awaitsAnswer() && shownRequest === JSON.stringify(request)
    if (isShown) return
    // Kept as it came, with `locked`, so that a repeat compares equal. The same request passes
    // again once `awaitsAnswer()` is false.
    shownRequest = JSON.stringify(request)
    // `options` is a copy, so taking `locked` out of it leaves the message data untouched.
    const { message, ...options } = request as MessageRequest
    const { buttons } = options
    const hasButtons = buttons === true || (Array.isArray(buttons) && buttons.length > 0)
    // Nothing could unlock the box again; a progress message shows no buttons.
    if (!hasButtons || message?.type === 'progress') delete options.locked
    showMessage(message, options)
  }

  async function postFooter() {
    try {
      const message = await loadFooterMessage()
      await nextTick()
      if (message) post(message)
    } catch (error) {
      logInfo('[info page] footer', String(error)) // the page keeps its own footer
    }
  }

  function openTicketCheck() {
    // Taking the scan uses it up: a second request without a new scan finds no ticket and leads to
    // 'verify'.
    const ticketId = takeScannedTicket()
    const ticketCheck = { name: 'NivarraVV', query: { from: 'camera' } } as const
    void navigate(router, ticketId ? handingOver(ticketCheck, { ticketId }) : { name: 'verify' })
  }

  window.addEventListener('message', answer)
  onScopeDispose(() => window.removeEventListener('message', answer))
}
