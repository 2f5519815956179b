import { findPlugin } from './plugins'

export const backButton = {
  /** Answers the function that ends the subscription. A browser has no such button. */
  onPress(handler: () => void): () => void {
    const press = () => handler()
    document.addEventListener('backbutton', press)
    return () => document.removeEventListener('backbutton', press)
  },

  /** False when the shell cannot do it, and the app stays in front. */
  moveAppToBackground(): boolean {
    const shell = findPlugin('NativeShell')
    if (!shell?.moveToBackground) return false
    shell.moveToBackground()
    return true
  },
}
