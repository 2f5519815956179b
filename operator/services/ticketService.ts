import { OK, text } from '../answers'
import type { Operator } from '../Operator'
import { TICKETS_SCANS_CAMERA_CONFIG } from '../resources/ticketsScansCameraConfig'
import { backupEntry } from '../tickets/backupEntry'
import { PaperReceipts, RECEIPT_CODES } from '../tickets/PaperReceipts'
import { playerOf } from './plays/playerOf'

/** Receipts of paper, notifications of draws, and the backup of the slips bought online. */
export function ticketService(operator: Operator) {
  const receipts = new PaperReceipts(operator.clock)

  operator.serveDocument(
    'info/data/config/ticketsScansCameraConfig.json',
    () => TICKETS_SCANS_CAMERA_CONFIG,
  )
  operator.answer('GET', '/operator/receipts', () => text(RECEIPT_CODES.join('\n')))

  operator.answer('POST', '/serviziFE/verificaVincita/qrcode.json', ({ fields }) =>
    receipts.verify(String(fields.qrCode)),
  )

  // Nothing is ever pushed: the request log shows what the app has subscribed to.
  operator.answer('POST', '/subscriber/subscribeNotification.json', () => OK)
  operator.answer('POST', '/subscriber/subscribeNotificationOnline.json', () => OK)

  operator.answer('GET', '/serviziFE/jsonrest/onlineTickets/restoreArchive.json', (request) => {
    const { contoGioco, idRivenditore } = request.query
    const player = playerOf(operator, request)
    if (!player || player.account.id !== contoGioco || player.retailerId !== idRivenditore) {
      return { esito: 'KO', messaggio: 'UTENTE_NON_AUTORIZZATO' }
    }
    return { ...OK, scontrini: operator.slips.list(player).map(backupEntry) }
  })
}
