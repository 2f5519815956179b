/*
 * Judges paper receipts, accepts the app's reports and subscriptions, and returns the backup of
 * slips bought online. One PaperReceipts object per operator stands behind the three receipt
 * checks and the printed samples, and it follows the operator's clock, so moving that clock
 * changes what a receipt answers.
 */
import { OK, text } from '../answers'
import type { Operator } from '../Operator'
import { RECEIPT_MESSAGES, RECEIPT_RESULT_CONFIG } from '../resources/receiptResults'
import { TICKETS_SCANS_CAMERA_CONFIG } from '../resources/ticketsScansCameraConfig'
import type { PrintedSample } from '../samples/PrintedSample'
import { backupEntry } from '../tickets/backupEntry'
import { PaperReceipts, RECEIPT_CODES } from '../tickets/PaperReceipts'
import { playerOf } from './plays/playerOf'

/**
 * Lets receiptSamples reach the object that the handlers use, without keeping an operator alive
 * for it.
 */
const receiptsOf = new WeakMap<Operator, PaperReceipts>()

/** Receipts of paper, notifications of draws, and the backup of the slips bought online. */
export function ticketService(operator: Operator) {
  const receipts = new PaperReceipts(operator.clock)
  receiptsOf.set(operator, receipts)

  operator.serveDocument(
    'info/data/config/ticketsScansCameraConfig.json',
    () => TICKETS_SCANS_CAMERA_CONFIG,
  )
  operator.serveDocument('info/data/config/verificaVinciteConfig.json', () => RECEIPT_RESULT_CONFIG)
  operator.serveDocument('static/verificaVinciteData.json', () => RECEIPT_MESSAGES)
  // Plain text, with the QR code and the number of one receipt on each line.
  operator.answer('GET', '/operator/receipts', () =>
    text(RECEIPT_CODES.map(({ qrCode, number }) => `${qrCode} ${number}`).join('\n')),
  )

  // String turns a missing field into the text undefined, which is then judged like any other
  // code.
  operator.answer('POST', '/serviziFE/verifica/qrcode/app/v3.json', ({ fields }) =>
    receipts.checkQrCode(String(fields.qrCode)),
  )
  operator.answer('POST', '/serviziFE/verifica/barcode/app/v3.json', ({ fields }) =>
    receipts.checkNumber(String(fields.tipoModalita), String(fields.numeroScontrino)),
  )
  operator.answer('POST', '/serviziFE/verificaVincita/qrcode.json', ({ fields }) =>
    receipts.verify(String(fields.qrCode)),
  )
  // The request log shows what the app has reported.
  operator.answer('POST', '/uprofile2/update', () => ({}))

  // Nothing is ever pushed: the request log shows what the app has subscribed to.
  operator.answer('POST', '/subscriber/subscribeNotification.json', () => OK)
  operator.answer('POST', '/subscriber/subscribeNotificationOnline.json', () => OK)

  operator.answer('GET', '/serviziFE/jsonrest/onlineTickets/restoreArchive.json', (request) => {
    const { contoGioco, idRivenditore } = request.query
    const player = playerOf(operator, request)
    // The session alone is not enough: the query must name the player's own account and retailer,
    // and a missing value is refused as well.
    if (!player || player.account.id !== contoGioco || player.retailerId !== idRivenditore) {
      return { esito: 'KO', messaggio: 'UTENTE_NON_AUTORIZZATO' }
    }
    // Spreads OK into a new object, so that the shared constant gains no slips.
    return { ...OK, scontrini: operator.slips.list(player).map(backupEntry) }
  })
}

/** The receipts to print, and what they answer now. */
export function receiptSamples(operator: Operator): PrintedSample[] {
  // An operator on which ticketService hasn't run has no receipts, and gives an empty list.
  return receiptsOf.get(operator)?.samples() ?? []
}
