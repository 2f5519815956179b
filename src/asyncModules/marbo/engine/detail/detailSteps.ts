/*
 * Keeps the detail record for the purchase result. A purchase brings two answers: the slip, which
 * is stored without being shown, and then its first page of combinations, which opens the result.
 * Ids, symbols and other pages are added when the player asks for them. The latest slip is also
 * held outside the record, where no reset reaches it.
 */
import { dataConcorsoConvert } from '@/core/utils/dates'
import { passingNothing, passingResult, type Next } from '@/services/games/engine/moduleCommand'
import type {
  CombinationsAnswer,
  ReceiptIdsAnswer,
  SlipDetail,
  SymbolsAnswer,
} from '@/services/games/marbo/boughtSlip'
import type { Page } from '@/services/games/gameRequests'
import { longDate, weekdayOf } from '../slipTexts'
import { fillPromotion } from '../wheelPromotion'
import { boughtCard, shownCombination } from './boughtCard'
import { newDetailRecord, type BoughtCard, type DetailRecord } from './detailRecord'

export function detailSteps(record: DetailRecord) {
  /** A reset may come between a slip's two answers; the result must not open without its card. */
  let lastBought: BoughtCard | null = null

  function _responseDetailCard_(slip: SlipDetail): Page {
    lastBought = boughtCard(slip)
    keepCard(lastBought)
    // This is the page the next service step asks for: the first one, in groups of three.
    return { index: 0, group: 3, records: 0 }
  }

  function keepCard(card: BoughtCard | null): void {
    record.card = card
    record.playDedadudozi = card?.ruote.some(({ dedadudozi }) => dedadudozi) ?? false
    // Ids and symbols belong to one slip, so those of the slip before must not stay beside a new
    // card.
    record.ids = record.simbomarbiPlayed = null
  }

  function _responseDetailCombinationPlayed_(page: CombinationsAnswer): BoughtCard | null {
    const first = page.giocate[0]
    // The date is set before the card is stored again. With an empty page it stays unset.
    if (lastBought && first) lastBought.dateStartConcorsoImp = longDate(first.codiceConcorso)
    // Puts the slip back if a reset has emptied the record since its own answer came.
    keepCard(lastBought)
    keepPage(page)
    record.visible = true
    return record.card
  }

  function keepPage({ giocate, paginazione }: CombinationsAnswer): void {
    // A page takes the place of the one before, unlike in the confirm step, where pages add up.
    record.combinations = { giocate: giocate.map(shownCombination), paginazione }
    for (const one of record.combinations.giocate) fillPromotion(one, one.giocataPromozionaleRuota)
  }

  function _NextPaginationDetailGroup_(index: number, next: Next<Page>): void {
    // Size and records are those of the page on show. After a reset there is none, and no request
    // is made.
    if (record.combinations) next({ ...record.combinations.paginazione, index })
  }

  function _NextPaginationDetailGroupResponse_(page: CombinationsAnswer): void {
    // An answer that arrives after a reset is dropped; otherwise it would leave combinations
    // without a card.
    if (record.combinations) keepPage(page)
  }

  function _getIds_({ idTransazione, concorsi }: ReceiptIdsAnswer): void {
    const dated = concorsi.map((draw) => ({
      ...draw,
      dateImp: `${weekdayOf(draw.codiceConcorso)} ${dataConcorsoConvert(draw.codiceConcorso)}`,
    }))
    record.ids = { idTransazione, concorsi: dated }
  }

  function _simbomarbiPlayed_({ simbomarbiGiocati }: SymbolsAnswer): void {
    record.simbomarbiPlayed = simbomarbiGiocati
  }

  function _reset_(): void {
    // `lastBought` is left alone on purpose: the second answer of a purchase may still need it.
    Object.assign(record, newDetailRecord())
  }

  // The keys must match the step names in the chains. The three functions given without a wrapper
  // never call `next`, so each has to be the last step of its chain.
  return {
    'DETAIL-MODULE-reset': passingNothing(_reset_),
    'DETAIL-MODULE-responseDetailCard': passingResult(_responseDetailCard_),
    'DETAIL-MODULE-responseDetailCombinationPlayed': passingResult(
      _responseDetailCombinationPlayed_,
    ),
    'DETAIL-MODULE-NextPaginationDetailGroup': _NextPaginationDetailGroup_,
    'DETAIL-MODULE-NextPaginationDetailGroupResponse': passingNothing(
      _NextPaginationDetailGroupResponse_,
    ),
    'DETAIL-MODULE-closeDetail': _reset_,
    'DETAIL-MODULE-marboExit': passingNothing(_reset_),
    'DETAIL-MODULE-getIds': _getIds_,
    'DETAIL-MODULE-simbomarbiPlayed': _simbomarbiPlayed_,
  }
}
