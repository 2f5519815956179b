/*
 * Holds the detail module's steps, which fill the record after a purchase in two stages. The slip
 * comes first and returns the page to ask for; the combinations come second and open the result.
 * Later steps ask for further pages or attach a system's plays to a receipt. Page size and the
 * last slip live in the closure, outside the record, and so outlast a reset.
 */
import { dataConcorsoConvert, timeStampDateConverter } from '@/core/utils/dates'
import type {
  DorabellaCombinationsDetail,
  DorabellaSlipDetail,
  SystemOutcomes,
} from '@/services/games/dorabella/boughtSlip'
import {
  passingData,
  passingNothing,
  passingResult,
  type Next,
} from '@/services/games/engine/moduleCommand'
import type { Page } from '@/services/games/gameRequests'
import type { BoughtCard, DetailRecord } from './detailRecord'

export function detailSteps(record: DetailRecord) {
  let pageSize = 3
  /** A reset may come between a slip's two answers; the result must not open without its card. */
  let boughtCard: BoughtCard | null = null

  function setPageSize(size: number): void {
    pageSize = size
  }

  // Stores the slip with a readable date and returns the request for the first page, which the
  // next step of the chain sends.
  function keepSlip(slip: DorabellaSlipDetail): Page {
    const dataImp = slip.data ? timeStampDateConverter(slip.data) : undefined
    record.card = boughtCard = { ...slip, dataImp }
    return { index: 0, group: pageSize, records: 0 }
  }

  function openResult(answer: DorabellaCombinationsDetail): void {
    const { concorsoIniziale } = answer
    const concorsoInizialeImp = concorsoIniziale ? dataConcorsoConvert(concorsoIniziale) : undefined
    // For a full system sviluppoIntegrale starts as null, whatever the answer held there, since
    // the spread comes first.
    const isFullSystem = answer.tipoModalita === 'SISTEMA_INTEGRALE'
    record.card = boughtCard && { ...boughtCard, concorsoInizialeImp }
    record.combinations = isFullSystem ? { ...answer, sviluppoIntegrale: null } : answer
    record.visible = true
  }

  // Keeps the group and records of the last page and changes the index alone. With no combinations
  // next is not called, so no request goes out.
  function askForPage(index: number, next: Next<Page>): void {
    if (record.combinations) next({ ...record.combinations.paginazione, index })
  }

  function replacePage(answer: DorabellaCombinationsDetail): void {
    // Assigns just when combinations are there, so a page that arrives after a reset does not
    // bring them back.
    record.combinations &&= answer
  }

  function appendPage({ combinazioni = [], paginazione }: DorabellaCombinationsDetail): void {
    const { combinations } = record
    if (!combinations) return
    // The new page goes after those already shown: three combinations and three more make six.
    combinations.combinazioni = [...(combinations.combinazioni ?? []), ...combinazioni]
    // The newest page becomes the base for the next request made by askForPage.
    combinations.paginazione = paginazione
  }

  // Makes one step for each kind of system; they differ in the receipt member that takes the
  // outcomes.
  const attachingAs = (member: 'sviluppoIntegrale' | 'sviluppoRidotto') =>
    passingData((outcomes: SystemOutcomes) => {
      const receipts = record.combinations?.scontrini
      const receipt = receipts?.find(({ scontrino }) => scontrino === outcomes.scontrino)
      // Outcomes for a receipt that is not in the record are dropped without an error.
      if (receipt) receipt[member] = outcomes
    })

  function _reset_(): void {
    record.visible = false
    record.card = record.combinations = null
  }

  return {
    'DETAIL-MODULE-responseDetailCard': passingResult(keepSlip),
    'DETAIL-MODULE-responseDetailCombinationPlayed': passingNothing(openResult),
    'DETAIL-MODULE-NextPaginationCombinationGroup': askForPage,
    'DETAIL-MODULE-NextPaginationCombinationGroupResponse': passingNothing(replacePage),
    'DETAIL-MODULE-AddNextPaginationCombinationGroupResponse': passingNothing(appendPage),
    'DETAIL-MODULE-closeDetail': _reset_,
    'DETAIL-MODULE-ResetDetail': passingNothing(_reset_),
    'DETAIL-MODULE-changeNumberItemsResponseDetails': setPageSize,
    'DETAIL-MODULE-esitiSviluppoIntegrale': attachingAs('sviluppoIntegrale'),
    'DETAIL-MODULE-enter': passingData(_reset_),
    'DETAIL-MODULE-esitiSviluppoRidotto': attachingAs('sviluppoRidotto'),
  }
}
