import type { PurchaseSetup } from '../purchase/PurchaseSequence'
import type { TransactionId } from '../purchase/purchaseNotices'

/** What a game's requests leave for the root view's tracking. */
export interface ServicesRecord {
  /** The word of the last failed pre-validation or purchase; null when a pre-validation starts. */
  errorMsg: string | null
  /** Null from the start of a purchase until the server accepts it. */
  idTransaction: TransactionId | null
}

/** The part of a purchase's setup that keeps the record up to date. */
export function notingIn(record: ServicesRecord) {
  return {
    onTransaction(id) {
      record.idTransaction = id
    },
    onFailure({ stage, word }) {
      // What fails after "COMPLETATA" is no failed purchase, and must not be tracked as one.
      if (stage !== 'detail') record.errorMsg = word
    },
  } satisfies Partial<PurchaseSetup>
}
