import { nextTick, watch, type Ref } from 'vue'
import { appState } from '@/appState'
import { BUS } from '@/core/events/viewBus'
import { scrollToElement, useScrollRequest } from './useScrollRequest'

const QR_DRAWS_KEY = 'qrcodeDeepLinkESTRAZIONI'
const SCROLL_OFFSET_PX = 10

/** A scanned QR code can lead to the last Marbo draw: its card opens and comes into view. */
export function useDrawsQrLink(openCard: () => Promise<void>, lastDraw: Ref<unknown>): void {
  const requestScroll = useScrollRequest(() => {
    const entry = scannedEntry()
    const element = findElement(entry?.scrollTo)
    if (!entry || !element) return
    scrollToElement(element, SCROLL_OFFSET_PX)
    appState.qrcodeDeeplink = null
    BUS.emit('APP-TRACKING', 'HOME:ENTER_DEEP_LINK', { queryString: entry.tracking })
  })

  // After a new draw once more: the card has grown, and a scan may have come before the card.
  watch([() => appState.qrcodeDeeplink, lastDraw], async () => {
    if (!scannedEntry()) return
    await openCard()
    await nextTick()
    requestScroll()
  })
}

function scannedEntry() {
  if (appState.qrcodeDeeplink !== QR_DRAWS_KEY) return undefined
  return appState.remoteConfig?.deepLinksMap?.[QR_DRAWS_KEY]
}

function findElement(selector: unknown): Element | null {
  try {
    return typeof selector === 'string' ? document.querySelector(selector) : null
  } catch {
    return null // a selector from outside that is none
  }
}
