import { service } from '@/core/instanceServices'
import { loggedSession, type FramedPlatform } from './playerSession'

/** A page that never stops must not keep the balance out of sight, nor its service busy. */
const PAUSE_MS = 1000

/** Where a request is under way, whether a page has asked again since. */
const asked = new Map<FramedPlatform, boolean>()

/** For a page that has changed the balance. However often it says so, one request runs at a time. */
export async function refreshBalance(platform: FramedPlatform): Promise<void> {
  if (!loggedSession(platform)) return
  if (asked.has(platform)) return void asked.set(platform, true)
  do {
    asked.set(platform, false)
    await service('AuthService').getBill(platform, { isCovered: false })
    if (asked.get(platform)) await new Promise((resolve) => setTimeout(resolve, PAUSE_MS))
  } while (asked.get(platform))
  asked.delete(platform)
}
