import { createApp } from 'vue'
import { PlatformError } from '../PlatformError'
import type { CameraScreenModel, ScanResult } from '../scanner'
import ScanOverlay from './ScanOverlay.vue'

const PLAIN_SCREEN: CameraScreenModel = {
  header: { title: 'Inquadra il codice', actionMessage: '' },
  scanResult: { actionMessage: 'OK' },
}

export function scanInBrowser(request?: CameraScreenModel | 'PDF417'): Promise<ScanResult> {
  return typeof request === 'object'
    ? showOverlay(request, ['QRCODE', 'CODE128', 'ITF', 'PDF417'])
    : showOverlay(PLAIN_SCREEN, request ? [request] : ['PDF417', 'QRCODE', 'CODE128', 'ITF'])
}

/** No browser reads printed digits, so the player types them. */
export function typeSerialInBrowser(model: CameraScreenModel): Promise<ScanResult> {
  return showOverlay(model, [])
}

/** Without formats there is no camera, only the field. */
function showOverlay(model: CameraScreenModel, formats: readonly string[]): Promise<ScanResult> {
  const container = document.body.appendChild(document.createElement('div'))
  return new Promise<ScanResult>((resolve, reject) => {
    const overlay = createApp(ScanOverlay, {
      model,
      formats,
      onFinish(result: ScanResult) {
        overlay.unmount()
        container.remove()
        // a screen without words of its own has none for leaving it
        if (result.action) resolve(result)
        else reject(new PlatformError('QRCodeScanner', 'refused', 'USER_CANCELED'))
      },
    })
    overlay.mount(container)
  })
}
