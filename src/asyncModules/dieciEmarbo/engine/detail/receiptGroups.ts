/*
 * Groups the receipts of a purchase by draw type and, within a type, by day. Each key of the
 * answer becomes one group, with its items read from the matching block.
 */
import { timeStampDateDDMMYYYY } from '@/core/displayFilters'
import { dataConcorsoConvert } from '@/core/utils/dates'
import type { ReceiptIdsAnswer } from '@/services/games/dieciEmarbo/boughtSlip'
import { SUMMARY_LABELS } from '@/services/games/drawTypes'
import type { ReceiptGroup } from './detailRecord'

type Receipts = ReceiptIdsAnswer['scontrini']

/** In the server's order. */
export function receiptGroups(receipts: Receipts): ReceiptGroup[] {
  // The wider type admits keys without a label; such a key then serves as its own label.
  const labels: Partial<Record<string, string>> = SUMMARY_LABELS
  return Object.keys(receipts).map((key) => ({
    type: labels[key] ?? key,
    items: itemsOf(key, receipts),
  }))
}

/**
 * A key that matches no known type, or whose block is empty, yields a group without items.
 */
function itemsOf(key: string, { FREQUENTE, MARBO, IMMEDIATA }: Receipts): ReceiptGroup['items'] {
  if (key === 'FREQUENTE' && FREQUENTE) {
    const date = timeStampDateDDMMYYYY(FREQUENTE.dataRaccoltaFrequenteInizio)
    return [{ date, ids: FREQUENTE.scontrini }]
  }
  if (key === 'MARBO' && MARBO) {
    // MARBO has one item for each draw, so two draws give two dates.
    return MARBO.map((draw) => ({ date: dataConcorsoConvert(draw.concorso), ids: draw.scontrini }))
  }
  if (key === 'IMMEDIATA' && IMMEDIATA) return [{ date: null, ids: IMMEDIATA.scontrini }]
  return []
}
