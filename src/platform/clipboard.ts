/*
 * Writes text to the system clipboard, and reports a missing clipboard or a rejected write as a
 * PlatformError with its reason.
 */
import { PlatformError } from './PlatformError'

export const clipboard = {
  async copy(text: string): Promise<void> {
    // only a secure page has one
    const { clipboard: system } = navigator as Partial<Navigator>
    if (!system) throw new PlatformError('clipboard', 'unavailable')
    try {
      await system.writeText(text)
    } catch (error) {
      throw new PlatformError('clipboard', 'refused', error)
    }
  },
}
