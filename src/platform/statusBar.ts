import { findPlugin } from './plugins'

export const statusBar = {
  get isPresent(): boolean {
    return findPlugin('StatusBar') !== undefined
  },

  /** Whether the bar lies over the page or above it. */
  overlayPage(isOverlaid: boolean): void {
    findPlugin('StatusBar')?.overlaysWebView(isOverlaid)
  },
}
