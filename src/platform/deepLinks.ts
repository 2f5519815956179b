import { isRecord } from '@/core/isRecord'
import { PlatformError } from './PlatformError'
import { findPlugin } from './plugins'

export interface QrLink {
  path: string
  queryString: string
  url?: string
}

export const deepLinks = {
  /**
   * Hands over each QR link that opens the app. The shell keeps its handler for good, so this is
   * called once per start.
   */
  onQrLink(handler: (link: QrLink) => void, onFailure: (error: PlatformError) => void): void {
    const plugin = findPlugin('MarboDeeplink')
    if (!plugin) return onFailure(new PlatformError('MarboDeeplink', 'unavailable'))
    try {
      plugin.addHandler(
        (answer) => {
          const link = readLink(answer)
          if (link) handler(link)
        },
        (error) => onFailure(new PlatformError('MarboDeeplink', 'refused', error)),
      )
    } catch (error) {
      onFailure(new PlatformError('MarboDeeplink', 'unavailable', error))
    }
  },
}

function readLink(answer: unknown): QrLink | undefined {
  if (!isRecord(answer) || typeof answer.path !== 'string') return undefined
  const { path, queryString, url } = answer
  return {
    path,
    queryString: typeof queryString === 'string' ? queryString : '',
    ...(typeof url === 'string' && { url }),
  }
}
