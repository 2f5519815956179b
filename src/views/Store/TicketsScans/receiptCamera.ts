/*
 * Supplies the camera screen for receipts with its built-in texts and buttons, and names the
 * fields in which the operator's document may differ. Types, targets and action messages are not
 * on that list, so the copy leaves them as they stand here; the answers of the camera are told
 * apart by such action words.
 */
import type { CameraField } from '@/components/shared/tickets/camera/cameraDocument'
import type { CameraScreenModel } from '@/platform'

/** The operator's document can replace what `COPIED_FIELDS` lists. */
export function receiptCamera(): CameraScreenModel {
  // A new object at each call, so writing the operator's texts into one model leaves the next one
  // with the built-in texts. Both side buttons start hidden and appear only if a copied `hidden`
  // says otherwise.
  return {
    header: {
      title: 'Scansiona lo scontrino',
      description:
        'Inquadra il QR-Code presente sullo scontrino Marbo,10eMarbo,Dorabella e carica la tua giocata.',
      actionMessage: 'BACK_ACTION',
      info: 'Suggerimento: assicurarsi che lo scontrino sia ben illuminato ed evita i riflessi.',
    },
    noCamera: {
      title: 'Accesso alla fotocamera disabilitato',
      description: 'Abilitare l’uso della fotocamera dalle impostazioni del dispositivo.',
    },
    buttonLeft: {
      title: 'Dove è il codice?',
      type: 'OPEN-LINK-INT',
      target: '{hostResource}info/pages/generiche/trova-codice.html',
      actionMessage: 'HOWITWORKS_ACTION',
      hidden: true,
    },
    buttonRight: {
      title: 'Digita il seriale',
      type: 'OPEN-LINK-INT',
      target: '{hostResource}info/pages/generiche/template.html',
      actionMessage: 'ENTERCODE_ACTION',
      hidden: true,
    },
    footerBanner: { linkImage: '', type: '', target: '', actionMessage: 'FOOTERBANNER_ACTION' },
  }
}

/** In this order: the copy ends at the first group that the document lacks. */
export const COPIED_FIELDS: readonly CameraField[] = [
  ['header', 'title'],
  ['header', 'description'],
  ['header', 'info'],
  ['noCamera', 'title'],
  ['noCamera', 'description'],
  ['buttonLeft', 'title'],
  ['buttonLeft', 'hidden'],
  ['buttonRight', 'title'],
  ['buttonRight', 'hidden'],
  ['footerBanner', 'linkImage'],
]
