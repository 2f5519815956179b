import type { CameraField } from '@/components/shared/tickets/camera/cameraDocument'
import type { CameraScreenModel } from '@/platform'

/** For the reader of a printed serial. The operator's document can replace what the list below names. */
export function serialCamera() {
  return {
    header: {
      title: 'Verifica vincite',
      description:
        'Inquadra il codice presente sul biglietto o sullo scontrino per verificare se hai vinto.',
      actionMessage: 'BACK_ACTION',
      info: 'Suggerimento: assicurarsi che lo scontrino sia ben illuminato ed evita i riflessi.',
    },
    noCamera: {
      title: 'Accesso alla fotocamera disabilitato',
      description: 'Abilitare l’uso della fotocamera dalle impostazioni del dispositivo.',
    },
    buttonLeft: { title: 'Dove è il codice', actionMessage: 'HOWITWORKS_ACTION' },
    scanResult: { actionMessage: 'SCANRESULT_ACTION' },
  } satisfies CameraScreenModel
}

/** For every code that a receipt or a ticket can bear. */
export function verifyCamera(audioEnabled: boolean): CameraScreenModel {
  const { header, noCamera, buttonLeft, scanResult } = serialCamera()
  return {
    header: { ...header, audioEnabled },
    noCamera,
    buttonLeft,
    buttonRight: { title: 'Digita il codice', actionMessage: 'ENTERCODE_ACTION' },
    scanResult,
    footerBanner: { actionMessage: 'FOOTERBANNER_ACTION' },
  }
}

/** In this order: the copy ends at the first group that the document lacks. */
export const SERIAL_FIELDS: readonly CameraField[] = [
  ['header', 'title'],
  ['header', 'description'],
  ['noCamera', 'title'],
  ['noCamera', 'description'],
  ['header', 'info'],
  ['buttonLeft', 'title'],
]
export const VERIFY_FIELDS: readonly CameraField[] = [
  ...SERIAL_FIELDS,
  ['buttonRight', 'title'],
  ['footerBanner', 'linkImage'],
  ['footerBanner', 'title'],
]
