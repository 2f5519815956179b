import { PlatformError } from './PlatformError'
import { askPlugin, findPlugin, isOnDevice } from './plugins'
import type { CameraScreenModel, ScanResult } from './scanner'

export const ticketReader = {
  /** Reads a ticket's printed serial: series and number with a blank between. Refuses like the scanner. */
  async scan(model: CameraScreenModel): Promise<Pick<ScanResult, 'action' | 'value'>> {
    if (!findPlugin('VrtScanner') && !isOnDevice()) {
      const { typeSerialInBrowser } = await import('./browser/scanInBrowser')
      return typeSerialInBrowser(model)
    }
    const answer = await askPlugin('VrtScanner', (plugin, ...callbacks) =>
      plugin.scan(...callbacks, [JSON.stringify(model)]),
    )
    if (!Array.isArray(answer)) throw new PlatformError('VrtScanner', 'refused', 'no result')
    const [action, value] = answer as unknown[]
    return { action: String(action), ...(typeof value === 'string' && { value }) }
  },
}
