import { service } from '@/core/instanceServices'
import { loggedSession, type FramedPlatform } from './playerSession'

/** Where a request is under way, whether a page has asked again since. */
const asked = new Map<FramedPlatform, boolean>()

/** For a page that has changed the balance. However often it says so, one request runs at a time. */
export async function refreshBalance(platform: FramedPlatform): Promise<void> {
  if (!loggedSession(platform)) return
  if (asked.has(platform)) return void asked.set(platform, true)
  do {
    asked.set(platform, false)
    await service('AuthService').getBill(platform, { isCovered: false })
  } while (asked.get(platform))
  asked.delete(platform)
}
