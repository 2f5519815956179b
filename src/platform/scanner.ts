import { PlatformError } from './PlatformError'
import { askPlugin, findPlugin, isOnDevice } from './plugins'

/** Texts, buttons and reported words of the native camera screen. */
export interface CameraScreenModel {
  header: {
    title?: string
    description?: string
    actionMessage: string
    info?: string
    audioEnabled?: boolean
  }
  noCamera?: { title?: string; description?: string }
  buttonLeft?: { title?: string; actionMessage: string }
  buttonRight?: { title?: string; actionMessage: string }
  scanResult: { actionMessage: string }
  footerBanner?: { actionMessage: string; linkImage?: string }
}

export interface ScanResult {
  /** The `actionMessage` of what ended the scan, or the status "OK" of a scan without a model. */
  action: string
  /** "CODE128", "ITF", "QRCODE", "PDF417" or another word, when a code was read. */
  format?: string
  value?: string
  /** Where the player left the sound switch of the camera screen. */
  isAudioEnabled?: boolean
}

export const scanner = {
  /**
   * Opens the camera. A refusal's message is the scanner's code: "NO_CAMERA", "USER_CANCELED",
   * another word, or the empty text.
   */
  async scan(request?: CameraScreenModel | 'PDF417'): Promise<ScanResult> {
    if (!findPlugin('QRCodeScanner') && !isOnDevice()) {
      const { scanInBrowser } = await import('./browser/scanInBrowser')
      return scanInBrowser(request)
    }
    const args = typeof request === 'object' ? [JSON.stringify(request)] : request && [request]
    const answer = await askPlugin('QRCodeScanner', (plugin, ...callbacks) =>
      args ? plugin.scan(...callbacks, args) : plugin.scan(...callbacks),
    )
    if (!Array.isArray(answer)) throw new PlatformError('QRCodeScanner', 'refused', 'no result')
    const [action, format, value, isAudioEnabled] = answer as unknown[]
    return {
      action: String(action),
      ...(typeof format === 'string' && { format }),
      ...(typeof value === 'string' && { value }),
      ...(typeof isAudioEnabled === 'boolean' && { isAudioEnabled }),
    }
  },
}
