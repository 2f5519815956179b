import { OK } from '../../answers'
import type { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import type { Game } from '../../plays/Game'
import type { Player, Slip } from '../../Slip'
import { playerOf } from './playerOf'

export const NOT_LOGGED = { esito: 'KO', messaggio: 'NON_LOGGATO' }
export const NOT_FOUND = { esito: 'KO', messaggio: 'ERRORE_GENERICO' }

/** What a game makes of a purchase request. */
export type Order<Play> =
  | { play: Play }
  /** Members of the answer that turns it down at once. */
  | { refusal: { messaggio: string } }
  /** Its draw has closed: it is accepted, and this word is its status. */
  | { closed: string }

export interface Counter<Play> {
  /** "/serviziFE/jsonrest/10emarbo" */
  folder: string
  game: Game<Play>
  readOrder: (request: OperatorRequest, player: Player) => Order<Play>
  /** The members of a slip's detail that are the game's own. */
  detail: (slip: Slip<Play>) => object
}

/** Purchase, status and slip detail in the folder of one game. */
export function purchaseServices<Play>(operator: Operator, counter: Counter<Play>) {
  const { folder, game, readOrder, detail } = counter
  const { slips } = operator
  const accepted = (idTransazione: string) => ({ ...OK, messaggio: 'IN_CARICO', idTransazione })

  operator.answer('POST', `${folder}/acquistoGiocata.json`, (request) => {
    const player = playerOf(operator, request)
    if (!player) return { ...OK, messaggio: 'NON_LOGGATO' }
    const order = readOrder(request, player)
    if ('refusal' in order) return { ...OK, ...order.refusal }
    if ('closed' in order) return accepted(slips.acceptTooLate(player, order.closed))
    const slip = slips.buy(player, game, order.play)
    return slip ? accepted(slip.transactionId) : { ...OK, messaggio: 'CREDITO_INSUFFICIENTE' }
  })

  operator.answer('GET', `${folder}/statoSchedina/:id.json`, (request) => {
    const player = playerOf(operator, request)
    if (!player) return NOT_LOGGED
    const messaggio = slips.status(player, request.params.id ?? '')
    return messaggio ? { ...OK, messaggio } : NOT_FOUND
  })

  operator.answer(
    'GET',
    `${folder}/dettaglioSchedina/:id.json`,
    aboutSlip(operator, game, (slip) => ({
      idSchedina: slip.id,
      contoGioco: slip.account.id,
      ricevitoria: slip.retailerId,
      data: slip.boughtAt,
      importoTotale: slip.priceCents,
      importoAddebito: slip.priceCents,
      ...detail(slip),
    })),
  )
}

/** Answers about the player's own slip that the address (":id") or the body names. */
export function aboutSlip<Play>(
  operator: Operator,
  game: Game<Play>,
  answer: (slip: Slip<Play>, request: OperatorRequest) => object,
) {
  return (request: OperatorRequest) => {
    const player = playerOf(operator, request)
    if (!player) return NOT_LOGGED
    const { params, fields } = request
    const slip = operator.slips.find(
      player,
      params.id ?? fields.idTransazione ?? fields.idSchedina,
      game,
    )
    return slip ? { ...OK, ...answer(slip, request) } : NOT_FOUND
  }
}
