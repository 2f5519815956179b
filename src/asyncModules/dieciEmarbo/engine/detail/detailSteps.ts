/*
 * Fills the detail record from the two answers that follow a purchase: first the slip, then its
 * amounts, which open the result. Later steps add pages of combinations or the receipts, and
 * closing or resetting empties the record. The slip's card is also held outside the record, so a
 * reset between the two answers does not lose it.
 */
import { timeStampDateConverter } from '@/core/utils/dates'
import type {
  AmountsAnswer,
  ReceiptIdsAnswer,
  SlipDetail,
} from '@/services/games/dieciEmarbo/boughtSlip'
import { passingNothing, passingResult, type Next } from '@/services/games/engine/moduleCommand'
import type { Page } from '@/services/games/gameRequests'
import { boughtPlays } from './boughtPlays'
import type { BoughtCard, BoughtPlay, DetailRecord } from './detailRecord'
import { receiptGroups } from './receiptGroups'

export function detailSteps(record: DetailRecord) {
  /** A reset may come between a slip's two answers; the result must not open without its card. */
  let boughtCard: BoughtCard | null = null

  // Returns the first page, which the chain hands on for the request of the amounts.
  function keepSlip(slip: SlipDetail): Page {
    record.card = boughtCard = { ...slip, dataImp: timeStampDateConverter(slip.data) }
    return { index: 0, group: 3, records: 0 }
  }

  function openResult(amounts: AmountsAnswer): BoughtCard | null {
    record.combinations = { ...amounts, giocate: boughtPlays(amounts.importi) }
    record.card = boughtCard
    // Receipts of an earlier result must not appear under the new one.
    record.ids = null
    record.visible = true
    return record.card
  }

  function askForPage(index: number, next: Next<Page>): void {
    // Keeps the other paging fields of the last answer and changes only the index. With no open
    // result the chain stops here.
    if (record.combinations) next({ ...record.combinations.paginazione, index })
  }

  function appendPage({
    giocate = [],
    paginazione,
  }: {
    giocate?: BoughtPlay[]
    paginazione: Page
  }) {
    // The result may have been closed while the page was on its way; the late page is then
    // dropped.
    if (!record.combinations) return
    record.combinations.giocate.push(...giocate)
    record.combinations.paginazione = paginazione
  }

  function keepIds({ idTransazione, scontrini }: ReceiptIdsAnswer): void {
    record.ids = { idTransazione, ids: receiptGroups(scontrini) }
  }

  // Leaves `boughtCard` alone, which is what lets `openResult` restore the card after a reset.
  function clear(): void {
    record.visible = false
    record.card = record.combinations = record.ids = null
  }

  return {
    'DETAIL-MODULE-responseDetailCard': passingResult(keepSlip),
    'DETAIL-MODULE-responseDetailCombinationPlayed': passingResult(openResult),
    'DETAIL-MODULE-NextPaginationCombinationGroup': askForPage,
    'DETAIL-MODULE-NextPaginationCombinationGroupResponse': passingNothing(appendPage),
    'DETAIL-MODULE-getIds': keepIds,
    'DETAIL-MODULE-checkPromotion': passingResult(() => record.card),
    'DETAIL-MODULE-closeDetail': passingNothing(clear),
    'DETAIL-MODULE-ResetDetail': passingNothing(clear),
  }
}
