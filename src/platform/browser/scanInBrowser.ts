import { createApp } from 'vue'
import { PlatformError } from '../PlatformError'
import type { CameraScreenModel, ScanResult } from '../scanner'
import type { CodeFormat } from './codeDetector'
import ScanOverlay from './ScanOverlay.vue'

const PLAIN_SCREEN: CameraScreenModel = {
  header: { title: 'Inquadra il codice', actionMessage: '' },
  scanResult: { actionMessage: 'OK' },
}

export function scanInBrowser(
  request?: CameraScreenModel | 'PDF417',
  signal?: AbortSignal,
): Promise<ScanResult> {
  return typeof request === 'object'
    ? showOverlay(request, ['QRCODE', 'CODE128', 'ITF', 'PDF417'], signal)
    : showOverlay(
        PLAIN_SCREEN,
        request ? [request] : ['QRCODE', 'PDF417', 'CODE128', 'ITF'],
        signal,
      )
}

/** No browser reads printed digits, so the player types them, often without the blank. */
export async function typeSerialInBrowser(
  model: CameraScreenModel,
  signal?: AbortSignal,
): Promise<ScanResult> {
  const { value = '', ...result } = await showOverlay(model, [], signal)
  return { ...result, value: value.toUpperCase().replace(/^([A-Z]+)(?=\d)/, '$1 ') }
}

/** Without formats there is no camera, only the field. It closes when the signal ends. */
function showOverlay(
  model: CameraScreenModel,
  formats: readonly CodeFormat[],
  signal?: AbortSignal,
): Promise<ScanResult> {
  return new Promise<ScanResult>((resolve, reject) => {
    if (signal?.aborted) return cancel()
    const container = document.body.appendChild(document.createElement('div'))
    const overlay = createApp(ScanOverlay, { model, formats, onFinish: finish })
    overlay.mount(container)
    signal?.addEventListener('abort', closeAndCancel)

    function close() {
      signal?.removeEventListener('abort', closeAndCancel)
      overlay.unmount()
      container.remove()
    }

    function cancel() {
      reject(new PlatformError('QRCodeScanner', 'refused', 'USER_CANCELED'))
    }

    function closeAndCancel() {
      close()
      cancel()
    }

    function finish(result: ScanResult) {
      close()
      // a screen without words of its own has none for leaving it
      if (result.action) resolve(result)
      else cancel()
    }
  })
}
