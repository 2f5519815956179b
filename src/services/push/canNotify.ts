import { logInfo } from '@/core/Logger'
import { platform } from '@/platform'

/** Whether the phone lets our notifications through. A browser has none. */
export async function canNotify(): Promise<boolean> {
  if (!platform.onDevice) return false
  try {
    return await platform.push.isPermitted()
  } catch (error) {
    logInfo('[push] notification permission', String(error))
    return false
  }
}
