import { isRecord } from '@/core/isRecord'
import { mayBeOpened } from '@/core/safeAddresses'
import { PlatformError } from './PlatformError'
import { findPlugin } from './plugins'

export type InAppPageEvent = 'loadstart' | 'loadstop' | 'loaderror' | 'message' | 'exit'

export interface InAppPage {
  show(): void
  close(): void
  /** Runs a script file inside the page. */
  injectScript(address: string): void
  /** Answers the function that ends the subscription. */
  on(event: InAppPageEvent, handler: (detail: InAppPageDetail) => void): () => void
}

export interface InAppPageDetail {
  /** With the load events: the page's address. */
  url?: string
  /** With "message": what the page posted. */
  data?: unknown
}

export const inAppBrowser = {
  /** Throws a PlatformError in a browser, for a foreign scheme, or when the shell cannot open the page. */
  open(address: string, options: readonly string[]): InAppPage {
    const plugin = findPlugin('InAppBrowser')
    if (!plugin) throw new PlatformError('InAppBrowser', 'unavailable')
    if (!mayBeOpened(address)) throw new PlatformError('InAppBrowser', 'refused')
    const page = plugin.open(address, '_blank', options.join(','))
    return {
      show: () => page.show(),
      close: () => page.close(),
      injectScript: (file) => page.executeScript({ file }),
      on(event, handler) {
        const listener = (detail: unknown) => handler(readDetail(detail))
        page.addEventListener(event, listener)
        return () => page.removeEventListener(event, listener)
      },
    }
  },
}

function readDetail(detail: unknown): InAppPageDetail {
  if (!isRecord(detail)) return {}
  return { ...(typeof detail.url === 'string' && { url: detail.url }), data: detail.data }
}
