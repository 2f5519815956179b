import { closeOnAbort } from './closeCamera'
import { PlatformError } from './PlatformError'
import { askPlugin, findPlugin, isOnDevice } from './plugins'
import type { CameraScreenModel, ScanResult } from './scanner'

export const ticketReader = {
  /**
   * Reads a ticket's printed serial: series and number with a blank between. It refuses like the
   * scanner, and its signal does the same.
   */
  async scan(
    model: CameraScreenModel,
    signal?: AbortSignal,
  ): Promise<Pick<ScanResult, 'action' | 'value'>> {
    const camera = findPlugin('VrtScanner')
    if (!camera && !isOnDevice()) {
      const { typeSerialInBrowser } = await import('./browser/scanInBrowser')
      return typeSerialInBrowser(model, signal)
    }
    const asked = askPlugin('VrtScanner', (plugin, ...callbacks) =>
      plugin.scan(...callbacks, [JSON.stringify(model)]),
    )
    const answer = await closeOnAbort(camera, signal, asked)
    if (!Array.isArray(answer)) throw new PlatformError('VrtScanner', 'refused', 'no result')
    const [action, value] = answer as unknown[]
    return { action: String(action), ...(typeof value === 'string' && { value }) }
  },
}
