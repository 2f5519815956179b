import { errorText } from '@/core/errorText'
import { findService } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import type { EmbeddedPageMessage } from '@/core/events/viewBus'
import { platform, PlatformError } from '@/platform'

const LONGEST_TRACE = 85

/** What the page is told when the pack is there, or why it is not. */
export async function fetchResourcePack(
  tag: string,
): Promise<Pick<EmbeddedPageMessage, 'action' | 'path' | 'error'>> {
  try {
    return { action: 'shareODR', path: await platform.resourcePacks.fetch(tag) }
  } catch (error) {
    const text = errorText(error)
    logInfo('[vetrinaSF] resource pack', tag, text)
    const short = text.replace(/[^a-z\d]/gi, '').replaceAll('ErrorDomain', 'ED')
    const data = `${tag}|${short.slice(0, LONGEST_TRACE)}`
    findService('FirebaseInstance')?.technicalTrackingPerf('odr', [{ name: 'error', data }])
    // The page knows the facility's own errors; without one it gets ours.
    const isOwnError = error instanceof PlatformError && error.reason === 'refused'
    return { action: 'errorODR', error: isOwnError ? error.cause : text }
  }
}
