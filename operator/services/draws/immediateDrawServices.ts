/*
 * Answers a player's request for the immediate draws of one slip. The handler goes through
 * aboutSlip, which passes the slip to ticketOf; that puts the stakes and choices of the play
 * beside one entry for each immediate draw, built by immediateDraw. Outcome and win are read from
 * the draws on the slip's receipts, the numbers from drawnNumbers.
 */
import type { Operator } from '../../Operator'
import { DIECI_E_MARBO, drawnNumbers, stakesOf, type TenMarboPlay } from '../../plays/dieciEmarbo'
import type { PlayedDraw, Slip } from '../../Slip'
import { partOf } from '../plays/dieciEmarbo/playRecords'
import { aboutSlip, NOT_FOUND } from '../plays/purchaseServices'

/** The immediate draws of a slip, which were made when it was bought. */
export function immediateDrawServices(operator: Operator) {
  operator.answer(
    'POST',
    '/serviziFE/jsonrest/10emarbo/estrazioneImmediata.json',
    aboutSlip(operator, DIECI_E_MARBO, ticketOf),
  )
}

function ticketOf(slip: Slip<TenMarboPlay>) {
  const { play } = slip
  const part = partOf(play, 'IMMEDIATA')
  // A slip played on five-minute draws alone has no such part and gets the same refusal as a slip
  // of another player.
  if (!part) return NOT_FOUND
  return {
    idTransazione: slip.transactionId,
    codContoGioco: slip.account.id,
    dataCreazioneSchedina: slip.boughtAt,
    numeriGiocati: play.numbers,
    numeroGong: play.gongNumber,
    ...stakesOf(play),
    importoOvertimeBase: part.extraCents,
    numeroSpecialeSelezionato: play.goldNumbers >= 1,
    doppioOroSelezionato: play.goldNumbers === 2,
    overtimeSelezionato: part.extraCents > 0,
    estrazione: slip.receipts.flatMap(({ id, draws }) =>
      draws.filter(({ type }) => type === 'IMMEDIATA').map((draw) => immediateDraw(id, draw)),
    ),
  }
}

function immediateDraw(receiptId: string, draw: PlayedDraw) {
  // Asking again has to show the same numbers, so they come from the draw and its receipt's id and
  // are not picked here.
  const drawn = drawnNumbers(draw, receiptId)
  return {
    scontrino: receiptId,
    numeri: drawn.numeri,
    numeriOvertime: drawn.numeriOvertime,
    numeroSpecialeEstratto: drawn.numeroSpecialeEstratto,
    doppioOroEstratto: drawn.doppioOroEstratto,
    numeroGongEstratto: drawn.numeroGongEstratto,
    esitoGiocata: draw.outcome,
    importoNettoVincita: draw.winCents,
  }
}
