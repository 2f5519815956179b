/*
 * Decides whether a purchase request becomes a play, a refusal with its message, or a closed
 * contest. The checks run from the retailer through the play and its limits to the draw, and the
 * first that fails gives the answer. The play is read and limited by the same functions as in
 * pre-validation.
 */
import { isDorabellaClosed } from '../../../draws/dorabellaContests'
import type { Operator } from '../../../Operator'
import type { OperatorRequest } from '../../../OperatorRequest'
import { drawsOf, isSystem, type DorabellaPlay } from '../../../plays/dorabella'
import { recordOf } from '../../../recordOf'
import type { Player } from '../../../Slip'
import type { Order } from '../purchaseServices'
import { firstDrawRecord } from './playRecords'
import { listsItsCombinations, readPlay } from './readPlay'
import { isWithinLimits, rulesOf } from './rules'

/** Cavadoro */
const RETAILER_WITHOUT_DORABELLA = '1026'
/** Orzavento */
const RETAILER_WITHOUT_EARLY_DRAW = '1016'

/** Has been played as often as one combination may be, in every draw. */
const CAPPED_COMBINATION = [51, 52, 53, 54, 55]

const refuse = (messaggio: string, members = {}) => ({ refusal: { messaggio, ...members } })

/** A purchase names the first draw of its pre-validation, which must be open still. */
export function readOrder(
  operator: Operator,
  { fields }: OperatorRequest,
  { retailerId }: Player,
): Order<DorabellaPlay> {
  if (retailerId === RETAILER_WITHOUT_DORABELLA) return refuse('RIVENDITORE_BLOCCATO')

  // A purchase states `tipoAbbonamento` beside the `giocata`, whereas `readPlay` looks for it
  // inside. If it is absent, the undefined member still gets the default of 0 there.
  const giocata = { ...recordOf(fields.giocata), tipoAbbonamento: fields.tipoAbbonamento }
  const play = readPlay(giocata)
  if (!play || !isWithinLimits(play, rulesOf(operator))) return refuse('SCHEDINA_NON_VALIDA')
  // The play's combinations are developed from `numeri`, so the list that was sent has to match
  // them in order, numbers, stake and Rodaz.
  if (isSystem(play.tipoModalita) && !listsItsCombinations(giocata, play)) {
    return refuse('SCHEDINA_NON_VALIDA')
  }
  if (retailerId === RETAILER_WITHOUT_EARLY_DRAW && play.tipoAbbonamento === 1) {
    return refuse('RIVENDITORE_NON_INTEGRATO_2ND_DR')
  }
  // `readPlay` has sorted the numbers, so 55, 54, 53, 52, 51 is caught as well. One such
  // combination refuses the whole play.
  if (play.combinations.some(({ numeri }) => String(numeri) === String(CAPPED_COMBINATION))) {
    return refuse('ERRORE_DGK_SUPERATA_SOGLIA', { cinquinaCAP: CAPPED_COMBINATION })
  }

  const now = operator.clock.now()
  const open = firstDrawRecord(drawsOf(play, now))
  // `Number` lets codes sent as text match; a missing one becomes NaN, which equals nothing, and
  // so counts as closed.
  const namesOpenDraw =
    Number(fields.codiceConcorso) === open.concorsoIniziale &&
    Number(fields.progGiornaliero) === open.progGiornaliero
  return namesOpenDraw && !isDorabellaClosed(now) ? { play } : { closed: 'CONCORSO_CHIUSO' }
}
