/*
 * Prices Marbo plays before a purchase and checks the draw that a purchase names. Both ways start
 * from `allowedPlay`, and whatever it rejects is answered with the same wrong-parameters message.
 * The contest code ties the two together: pre-validation gives the first open draw as
 * `concorsoIniziale`, and the purchase must send that code back while the draw is still open.
 */
import { OK, WRONG_PARAMETERS } from '../../../answers'
import {
  contestCode,
  isMarboClosed,
  nextOpenMarboDrawAt,
  openMarboDraws,
} from '../../../draws/marboContests'
import type { Operator } from '../../../Operator'
import type { OperatorRequest } from '../../../OperatorRequest'
import { goldBets, marboPriceCents, type MarboPlay } from '../../../plays/marbo'
import { recordOf } from '../../../recordOf'
import { WHEEL_PROMOTION } from '../../../resources/marbo/marboContents'
import { pageOf } from '../pageOf'
import type { Order } from '../purchaseServices'
import { allowedPlay } from './rules'
import { symbolMonths } from './symbols'

/** Prices a play and lists its combinations. While a draw is closed, that is done for the next. */
export function prevalidate(operator: Operator, { fields }: OperatorRequest) {
  const now = operator.clock.now()
  const play = allowedPlay(operator, fields.giocata)
  if (!play) return WRONG_PARAMETERS
  // Has one time for each subscription, starting with the next open draw; the codes and symbols of
  // the wheels are derived from it.
  const drawTimes = openMarboDraws(now, play.abbonamenti)
  const wheels = play.ruote.map((wheel) => wheelRecord(play, wheel, drawTimes))
  // A wheel's record does not depend on the numbers, so it is built once and copied for each
  // group. Two groups on BARI and GENOVA give four rows: both wheels of the first group, then both
  // of the second. Pages are cut from this order.
  const combinations = play.groups.flatMap((numeri) => wheels.map((one) => ({ ...one, numeri })))
  return {
    ...OK,
    messaggio: isMarboClosed(now) ? 'WARNING_GIOCO_CHIUSO' : null,
    importoTotale: marboPriceCents(play),
    numeroAbbonamenti: play.abbonamenti,
    numeroMultiple: play.multiple,
    numeroOro: play.numeroOro,
    ruotePromozioneDedadudozi: [],
    paginazione: { ...recordOf(fields.paginazione), records: combinations.length },
    giocate: pageOf(combinations, fields.paginazione),
  }
}

/** A purchase names the first draw of its pre-validation, which must be open still. */
export function readOrder(operator: Operator, { fields }: OperatorRequest): Order<MarboPlay> {
  const play = allowedPlay(operator, fields.giocata)
  if (!play) return { refusal: WRONG_PARAMETERS }
  const openCode = contestCode(nextOpenMarboDrawAt(operator.clock.now()))
  // Compared as text, so a code sent as a number matches too, and a missing one becomes
  // 'undefined', which matches no draw.
  const isOpen = String(recordOf(fields.giocata).codiceConcorso) === openCode
  return isOpen ? { play } : { closed: 'CONCORSO_TRASCORSO' }
}

/**
 * Describes one wheel over all the draws of the play. The wheel promotion applies as soon as a
 * single draw falls in a month when the wheel has symbols, and `datiRuotaDedadudozi` tells which
 * months those are.
 */
function wheelRecord(play: MarboPlay, ruota: string, drawTimes: number[]) {
  const codes = drawTimes.map(contestCode)
  const datiRuotaDedadudozi = symbolMonths(ruota, drawTimes)
  const dedadudozi = datiRuotaDedadudozi.length > 0
  return {
    ruota,
    sorti: play.sorti,
    sortiOro: goldBets(play),
    concorsoIniziale: codes[0],
    concorsoFinale: codes.at(-1),
    dedadudozi,
    datiRuotaDedadudozi,
    giocataPromozionale: play.giocataPromozionale,
    giocataPromozionaleRuota: dedadudozi ? [WHEEL_PROMOTION.name] : [],
  }
}
