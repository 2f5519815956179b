import type {
  QrCodeResult,
  ReceiptVerifyResponse,
} from '@/services/verification/receipt/receiptAnswer'

/**
 * What the screen of a result is handed as its properties, once the answer is complete:
 * `<RouterView v-if="result" v-bind="result" />`. It is built anew for every verification.
 */
export interface ReceiptResult {
  gameResult: ReceiptVerifyResponse
  /** Only a QR code whose second request was answered has one: such a receipt can be saved. */
  qrCodeResult?: QrCodeResult
  /** The message file; under `cmsMessages` the texts of the verification's own document. */
  messages?: unknown
  /** The banner for the game, as `Banner` takes it. */
  banner?: object
}
