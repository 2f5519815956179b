import { closeOnAbort } from './closeCamera'
import { PlatformError } from './PlatformError'
import { askPlugin, findPlugin, isOnDevice } from './plugins'

/** A button, or the banner. Only the texts and `hidden` are for the camera's own screen. */
interface CameraControl {
  actionMessage: string
  type?: string
  target?: string
}

/** Texts, buttons and reported words of the native camera screen. */
export interface CameraScreenModel {
  header: {
    title?: string
    description?: string
    actionMessage: string
    info?: string
    /** The sound switch stands on the screen only when this is given. */
    audioEnabled?: boolean
  }
  noCamera?: { title?: string; description?: string }
  buttonLeft?: CameraControl & { title?: string; hidden?: boolean }
  buttonRight?: CameraControl & { title?: string; hidden?: boolean }
  /** Without it a read code is reported as "SCANRESULT_ACTION". */
  scanResult?: { actionMessage: string }
  /** The title names the picture. */
  footerBanner?: CameraControl & { linkImage?: string; title?: string }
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
   * another word, or the empty text. In a browser the signal closes it; a phone's camera stays until
   * the player leaves it, so whoever ends the signal also drops the answer.
   */
  async scan(request?: CameraScreenModel | 'PDF417', signal?: AbortSignal): Promise<ScanResult> {
    const camera = findPlugin('QRCodeScanner')
    if (!camera && !isOnDevice()) {
      const { scanInBrowser } = await import('./browser/scanInBrowser')
      return scanInBrowser(request, signal)
    }
    const args = typeof request === 'object' ? [JSON.stringify(request)] : request && [request]
    const asked = askPlugin('QRCodeScanner', (plugin, ...callbacks) =>
      args ? plugin.scan(...callbacks, args) : plugin.scan(...callbacks),
    )
    const answer = await closeOnAbort(camera, signal, asked)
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
