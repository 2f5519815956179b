import type { ReceiptIds } from '../engine/detail/detailRecord'

/** As the panel of ids lists them: a section for each draw, a list for each wheel. */
export function receiptsByDraw({ idTransazione, concorsi }: ReceiptIds) {
  const sections = concorsi.map(({ dateImp, ruote }) => ({
    title: dateImp,
    lists: ruote.map(({ nomeRuota, scontrini }) => ({
      label: `ID Giocata ${nomeRuota}`,
      ids: scontrini.map(({ scontrino }) => scontrino),
    })),
  }))
  return { transactionId: idTransazione, sections }
}
