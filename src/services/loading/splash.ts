/*
 * Removes the page's splash at once, on devices the native one 300 ms later.
 */
import { platform } from '@/platform'

const NATIVE_SPLASH_DELAY_MS = 300

export function closeSplashScreen(): void {
  document.getElementById('splash-container')?.remove()
  if (platform.onDevice) setTimeout(() => platform.splash.hide(), NATIVE_SPLASH_DELAY_MS)
}
