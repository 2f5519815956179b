import { escapeMarkup } from '../../src/core/messages/fillPlaceholders'
import { html } from '../answers'
import type { Operator } from '../Operator'
import { page } from '../resources/partnerPages'
import { SERIAL_CAMERA, VERIFY_CAMERA } from '../resources/verifyCameras'

/** The cameras of the verifications, and the page that gets a lottery ticket's printed serial. */
export function verifyCameraService(operator: Operator) {
  operator.serveDocument('info/data/config/cameraConfig.json', () => VERIFY_CAMERA)
  operator.serveDocument('info/data/config/cameraConfigKdv.json', () => SERIAL_CAMERA)

  operator.answerPartner('GET', '/nivarra/seriale', ({ query: { serie = '', numero = '' } }) =>
    html(
      page(
        'Il tuo biglietto Nivarra',
        `<dl><dt>Serie<dd>${escapeMarkup(serie)}<dt>Numero<dd>${escapeMarkup(numero)}</dl>`,
      ),
    ),
  )
}
