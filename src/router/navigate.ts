import type { RouteLocationRaw, Router } from 'vue-router'
import { logInfo } from '@/core/Logger'

/**
 * For callers that do not wait for the screen. Configured targets can be wrong: an unknown name or
 * a missing parameter leaves the player where they are.
 */
export async function navigate(router: Router, to: RouteLocationRaw): Promise<void> {
  try {
    await router.push(to)
  } catch (error) {
    logInfo('[router]', String(error))
  }
}
