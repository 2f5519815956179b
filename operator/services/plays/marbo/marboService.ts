/*
 * Registers every answer of the Marbo game, from its rules and wheel promotion to purchases, slips
 * and saved plays. Reading and pricing a play is left to the modules beside it, while buying and
 * saving run through services that take this game's own functions as callbacks. Pre-validation,
 * purchase and saved plays all read a play with `allowedPlay`, so the same rules hold for each.
 */
import { text, xml } from '../../../answers'
import type { Operator } from '../../../Operator'
import { MARBO, type MarboPlay } from '../../../plays/marbo'
import { WHEEL_PROMOTION } from '../../../resources/marbo/marboContents'
import { aboutSlip, purchaseServices } from '../purchaseServices'
import { savedPlays } from '../savedPlays'
import { prevalidate, readOrder } from './prevalidation'
import { allowedPlay, FOLDER, serveRules } from './rules'
import { slipCombinations, slipDetail, slipReceipts } from './slipRecords'
import { symbolsPlayed } from './symbols'

const WHEEL_PROMOTIONS = '/serviziFE/vetrinaMarbo/promozioni/moltiplicatori_ruote'

/** Everything that the game asks for, from its rules to the receipts of a bought slip. */
export function marboService(operator: Operator) {
  serveRules(operator)
  // Only one promotion is known, so any other name in the path is answered with a 404.
  operator.answer('GET', `${WHEEL_PROMOTIONS}/:name.xml`, ({ params }) =>
    params.name === WHEEL_PROMOTION.name
      ? xml(WHEEL_PROMOTION.file)
      : text('Promozione sconosciuta', 404),
  )

  operator.answer('POST', `${FOLDER}/preconvalida.json`, (request) =>
    prevalidate(operator, request),
  )
  purchaseServices(operator, {
    folder: FOLDER,
    game: MARBO,
    readOrder: (request) => readOrder(operator, request),
    detail: slipDetail,
  })
  operator.answer(
    'POST',
    `${FOLDER}/dettaglioGiocata.json`,
    aboutSlip(operator, MARBO, slipCombinations),
  )
  operator.answer(
    'POST',
    `${FOLDER}/dettaglioScontrini.json`,
    aboutSlip(operator, MARBO, slipReceipts),
  )
  operator.answer(
    'GET',
    `${FOLDER}/simbomarbiGiocatiPerSchedina/:id.json`,
    aboutSlip(operator, MARBO, symbolsPlayed),
  )

  savedPlays(operator, {
    folder: FOLDER,
    // Needs the operator as well as the `giocata`, so it is wrapped to fit the one argument that
    // is passed here.
    readPlay: (giocata) => allowedPlay(operator, giocata),
    record: savedRecord,
  })
}

/**
 * Picks the members that let a saved play be filled in again. Stakes are called `sorti` in a play
 * but `poste` in this record.
 */
function savedRecord(play: MarboPlay) {
  const { numeri, ruote, sorti, abbonamenti, multiple, sistema, giocataPromozionale } = play
  return { numeri, ruote, poste: sorti, abbonamenti, multiple, sistema, giocataPromozionale }
}
