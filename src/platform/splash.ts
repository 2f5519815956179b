/*
 * Asks the SplashScreen plugin to hide, and does nothing without one.
 */
import { findPlugin } from './plugins'

export const splash = {
  hide(): void {
    findPlugin('SplashScreen')?.hide()
  },
}
