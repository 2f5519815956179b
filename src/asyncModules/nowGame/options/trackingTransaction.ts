/*
 * Reports the outcome of a quick-play purchase to analytics, as one event on the view bus. A
 * bought slip and a failed purchase enter through their own functions, and both end in
 * trackingTransaction, which builds the same set of fields for either. The error text alone
 * decides between the two outcomes.
 */
import { BUS } from '@/core/events/viewBus'
import type { SlipDetail } from '@/services/games/dieciEmarbo/boughtSlip'
import type { TransactionId } from '@/services/games/purchase/purchaseNotices'
import { bookedEuro } from '@/services/games/root/gameTracking'
import type { TenMarboPlay } from '@/services/proposals/proposalCard'

/**
 * The two totals are needed in both cases; the option amounts are known only from a slip.
 */
type Amounts = Pick<SlipDetail, 'importoBase' | 'importoTotale'> & Partial<SlipDetail>

/**
 * Zero and undefined both give "no", so a failed purchase reports no option at all, even if the
 * play had some.
 */
const yesOrNo = (cents: number | undefined) => (cents ? 'si' : 'no')

export function trackBoughtSlip(slip: SlipDetail): void {
  trackingTransaction(slip, slip.idSchedina, '')
}

/** Nobody knows the slip: the amounts are those of the play. */
export function trackFailedPurchase(play: TenMarboPlay, id: TransactionId, word: string): void {
  trackingTransaction({ importoBase: play.importo, importoTotale: play.totalAmount }, id, word)
}

/**
 * Amounts arrive in cents and are divided by 100 before bookedEuro: 300 becomes 3. An empty error
 * means "ok".
 */
function trackingTransaction(amounts: Amounts, id: TransactionId, error: string): void {
  const { importoBase, importoTotale, importoNS, importoDO, importoOvertimeBase } = amounts
  // Each text ends with the blank that the analysts' reports know.
  BUS.emit(
    'TRACKING-ADOBE-PURCHASE',
    {
      transactionType: 'giocata',
      transactionGame: '10eMarboFast',
      transactionGameDetail: 'singola',
      transactionGameDraw: 'immediata',
      transactionAmount: bookedEuro(importoBase / 100),
      transactionAmountTotal: bookedEuro(importoTotale / 100),
      transactionId: String(id),
      transactionStatus: error ? 'ko' : 'ok',
      transactionError: error,
      dedadudozi: '',
      oroDoppioOro: `oro | ${yesOrNo(importoNS)} - doppio_oro | ${yesOrNo(importoDO)} `,
      extra: `extra | ${yesOrNo(importoOvertimeBase)} `,
    },
    null,
  )
}
