/** A receipt or a ticket as it would lie on a shop's counter. */
export interface PrintedSample {
  title: string
  codes: { format: 'QRCODE' | 'CODE128' | 'ITF' | 'PDF417'; text: string }[]
  /** What the operator answers about it now, in words. */
  answer: string
}
