/*
 * Registers on one operator the requests that 10eMarbo needs, from the rules and pre-validation to
 * purchase, slip records, saved plays and promotions. Every handler that needs the limits asks for
 * the rules when a request arrives, so no copy is kept here. The purchase flow shared between
 * games gets two hooks: one turns a request into an order, the other describes a bought slip.
 */
import { OK } from '../../../answers'
import type { Operator } from '../../../Operator'
import { DIECI_E_MARBO } from '../../../plays/dieciEmarbo'
import { TOOL_TIPS } from '../../../resources/dieciEmarbo/dieciEmarboContents'
import { aboutSlip, purchaseServices } from '../purchaseServices'
import { prevalidate, readOrder } from './prevalidation'
import { promotionServices } from './promotionServices'
import { FOLDER, rulesOf, serveRules } from './rules'
import { savedPlayServices } from './savedPlayServices'
import { slipAmounts, slipDetail, slipReceipts } from './slipRecords'

/** Everything that the game asks for, from its rules to the receipts of a bought slip. */
export function dieciEmarboService(operator: Operator) {
  serveRules(operator)
  operator.serveDocument('info/data/config/toolTips10eMarbo.json', () => TOOL_TIPS)
  operator.answer('GET', '/serviziFE/jsonrest/stato.json', () => ({
    ...OK,
    marbo: {},
    dieciEMarbo: { stato: 'APERTO' },
  }))

  operator.answer('POST', `${FOLDER}/preconvalida.json`, (request) =>
    prevalidate(operator, request),
  )
  purchaseServices(operator, {
    folder: FOLDER,
    game: DIECI_E_MARBO,
    readOrder: (request) => readOrder(operator, request),
    // The rules are read when the detail is asked for, so `partecipaHH` of an old slip follows the
    // rules then in force.
    detail: (slip) => slipDetail(slip, rulesOf(operator)),
  })
  operator.answer(
    'GET',
    `${FOLDER}/statoSchedina/importi/:id.json`,
    aboutSlip(operator, DIECI_E_MARBO, slipAmounts),
  )
  operator.answer(
    'POST',
    `${FOLDER}/dettaglioScontrini.json`,
    aboutSlip(operator, DIECI_E_MARBO, slipReceipts),
  )

  savedPlayServices(operator)
  promotionServices(operator)
}
