import type { ImmediateDraw, ImmediateDrawTicket, ImmediatePlay } from './immediateTicket'

/** One draw of a slip on its way to the screen: what was played, and how far it has been shown. */
export interface PreparedDraw extends ImmediateDraw, Omit<ImmediatePlay, 'importoBase'> {
  /** Its place in the slip, from 0. */
  index: number
  numeroEstrazioni: number
  /** Every number is still to be shown. */
  numeriDaEstrarre: number[]
  numberExtrated: number[]
  numeriOvertimeExtracted: number[]
  /** The Vure number, once its ball has appeared. */
  numerGongEstracted: number | null
  /** Shown to its end, left or skipped. */
  estrazioneFinita: boolean
}

/** Shares no list with the ticket, which stays as the server gave it. */
export function prepareDraws(ticket: ImmediateDrawTicket): PreparedDraw[] {
  return ticket.estrazione.map((draw, index) => ({
    ...draw,
    numeri: [...draw.numeri],
    numeriOvertime: [...draw.numeriOvertime],
    numeriGiocati: [...ticket.numeriGiocati],
    numeroGong: ticket.numeroGong,
    importoNS: ticket.importoNS,
    importoDO: ticket.importoDO,
    importoOvertimeBase: ticket.importoOvertimeBase,
    importoGong: ticket.importoGong,
    numeroSpecialeSelezionato: ticket.numeroSpecialeSelezionato,
    doppioOroSelezionato: ticket.doppioOroSelezionato,
    overtimeSelezionato: ticket.overtimeSelezionato,
    index,
    numeroEstrazioni: ticket.estrazione.length,
    numeriDaEstrarre: [...draw.numeri],
    numberExtrated: [],
    numeriOvertimeExtracted: [],
    numerGongEstracted: null,
    estrazioneFinita: false,
  }))
}
