import { ZEVO_SERVICES } from '@/core/endpoints'
import { postJson } from '@/core/http/post'
import { buildReferer } from '@/core/http/referer'
import { ZEVO_MESSAGES, type MessageEntry } from '@/core/messages'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { CLIENT } from '@/core/store'
import { cloneJSObject } from '@/core/utils/records'
import { messageOfWord } from '@/services/games/engine/serviceMessages'
import {
  firstDraw,
  pointOfSaleIn,
  prizeIn,
  readDrawAnswer,
  readReceiptAnswer,
} from './readReceiptAnswer'
import type { QrCodeResult, ReceiptVerifyResponse } from './receiptAnswer'
import { isGameDisabled, type ReceiptGameChoice } from './receiptGames'
import { callUProfileHDBR, type ReceiptScanLog } from '../scanLog'
import { findVerifyMessage, type VerificationMessages } from '../verificationMessages'

export type ReceiptCode =
  | { typeScan: 'BARCODE'; code: string; tipoModalita: ReceiptGameChoice['tipoModalita'] }
  | { typeScan: 'QRCODE'; code: string }

/** What the two sections that verify receipts do differently. */
export interface VerificationRules {
  /** The name of an answer's game in messages, switched-off games and lists of draws. */
  gameKeyOf(tipo: string): string
  deepLinksMap: RemoteConfiguration['deepLinksMap']
  messages: VerificationMessages | undefined
  scanLog: ReceiptScanLog
}

/** Either an answer that carries an outcome, or what the player must be told instead. */
export type ReceiptCheck =
  { gameResult: ReceiptVerifyResponse; qrCodeResult?: QrCodeResult } | { message: MessageEntry }

/** Asks for the outcome of a receipt and reports it to the scan log. It never throws. */
export async function verifyReceipt(
  receipt: ReceiptCode,
  rules: VerificationRules,
): Promise<ReceiptCheck> {
  const { typeScan, code } = receipt
  const retailerId = CLIENT.currentRetailer?.codice ?? CLIENT.defaultVendorId
  const headers = { ZEVOReferer: buildReferer(retailerId) }

  const answer = await askOutcome(receipt, headers).then(readReceiptAnswer, () => ({
    refusal: null,
  }))
  if ('refusal' in answer) {
    return { message: messageOfWord(answer.refusal, ZEVO_MESSAGES.ERRORE_GENERICO) }
  }
  const gameKey = rules.gameKeyOf(answer.tipo)
  if (isGameDisabled(gameKey, rules.deepLinksMap)) {
    return { message: ZEVO_MESSAGES.SEZIONE_DISABILITATA }
  }

  const gameResult: ReceiptVerifyResponse = {
    ...answer,
    typeScan,
    codeNumber: code,
    icon: '',
    codice: typeScan,
  }
  if (typeScan === 'BARCODE') {
    gameResult.dataExtraction = []
    complete(gameResult, gameKey, rules)
    return { gameResult }
  }

  const drawAnswer = await callQRCodeEvoluto(code, headers).then(readDrawAnswer, () => undefined)
  // The outcome is known all the same, and the player sees it without the drawn numbers.
  if (!drawAnswer) return { gameResult }

  const qrCodeResult = { resp: cloneJSObject(drawAnswer), qrCode: code }
  gameResult.codice = drawAnswer.codice
  gameResult.secondWord = drawAnswer.messaggio
  gameResult.codeNumber = code.substring(8, 25) // what is printed under the bar code
  const vincita = (gameResult.vincita ??= { importoVincita: 0, ricevitoria: null })
  vincita.ricevitoria ??= pointOfSaleIn(drawAnswer)
  // A prize counts whichever answer names it.
  if (vincita.importoVincita === 0) vincita.importoVincita = prizeIn(drawAnswer)
  gameResult.dataExtraction = firstDraw(drawAnswer, rules.gameKeyOf(drawAnswer.tipo))
  complete(gameResult, gameKey, rules)
  return { gameResult, qrCodeResult }
}

function askOutcome(receipt: ReceiptCode, headers: Record<string, string>): Promise<unknown> {
  const { VERIFICA_VINCITE_BARCODE, VERIFICA_VINCITE_QRCODE } = ZEVO_SERVICES.ZEVO
  if (receipt.typeScan === 'QRCODE') {
    return postJson(VERIFICA_VINCITE_QRCODE, { qrCode: receipt.code }, headers)
  }
  const { tipoModalita, code: numeroScontrino } = receipt
  return postJson(VERIFICA_VINCITE_BARCODE, { tipoModalita, numeroScontrino }, headers)
}

function callQRCodeEvoluto(qrCode: string, headers: Record<string, string>): Promise<unknown> {
  return postJson(ZEVO_SERVICES.ZEVO.VERIFICA_VINCITE_QRCODE_EVOLUTO, { qrCode }, headers)
}

function complete(
  gameResult: ReceiptVerifyResponse,
  gameKey: string,
  { messages, scanLog }: VerificationRules,
): void {
  callUProfileHDBR(gameResult, Date.now(), scanLog)
  const message = findVerifyMessage(messages, gameKey, gameResult.codice)
  if (message) Object.assign(gameResult, { message, icon: message.icon })
}
