import { errorText } from '@/core/errorText'
import { logInfo } from '@/core/Logger'
import type { EmbeddedPageMessage } from '@/core/events/viewBus'
import { platform, PlatformError } from '@/platform'

const TIME_OUT_MS = 10_000
/** The position service's own word for "unknown": there may be no service at all. */
const UNKNOWN = 2

/** What the page is told of where the player is, or of why that is not known. */
export async function askPosition(): Promise<Pick<EmbeddedPageMessage, 'type' | 'params'>> {
  try {
    const { latitude, longitude } = await platform.geolocation.getPosition(TIME_OUT_MS)
    return { type: 'MAP.GEOOK', params: { latitude, longitude } }
  } catch (error) {
    const code = (error instanceof PlatformError ? error.code : undefined) ?? UNKNOWN
    const message = errorText(error)
    logInfo('[storeLocator] position', code, message)
    return { type: 'MAP.GEOKO', params: { code, message } }
  }
}
