/*
 * Registers every answer that the Dorabella game gives, handing the requests on to the modules
 * beside it. Pre-validation and the order reader turn a request into a play, the shared purchase
 * services do the buying, and the slip records describe what was bought. Answers about a bought
 * slip go through `aboutSlip`, which hands the slip and the request to a callback. Both kinds of
 * system get the same pair of answers, told apart by the mode in the callback and the name in the
 * path.
 */
import { OK, WRONG_PARAMETERS } from '../../../answers'
import type { Operator } from '../../../Operator'
import type { OperatorRequest } from '../../../OperatorRequest'
import { developSystem, DORABELLA, type DorabellaSystem } from '../../../plays/dorabella'
import { pageOf } from '../pageOf'
import { aboutSlip, purchaseServices } from '../purchaseServices'
import { cinquineOf } from './playRecords'
import { prevalidate } from './prevalidation'
import { readOrder } from './readOrder'
import { FOLDER, rulesOf, serveRules } from './rules'
import { slipCombinations, slipDetail, systemOutcomes } from './slipRecords'

const SYSTEMS = [
  ['SISTEMA_INTEGRALE', 'Integrale'],
  ['SISTEMA_RIDOTTO', 'Ridotto'],
] as const

/** Everything that the game asks for, from its rules to the receipts of a bought slip. */
export function dorabellaService(operator: Operator) {
  serveRules(operator)
  operator.answer('POST', `${FOLDER}/preconvalida.json`, (request) =>
    prevalidate(operator, request),
  )
  purchaseServices(operator, {
    folder: FOLDER,
    game: DORABELLA,
    readOrder: (request, player) => readOrder(operator, request, player),
    detail: slipDetail,
  })
  operator.answer(
    'POST',
    `${FOLDER}/dettaglioGiocata.json`,
    aboutSlip(operator, DORABELLA, (slip, { fields }) =>
      slipCombinations(slip, fields, operator.clock.now()),
    ),
  )

  for (const [system, name] of SYSTEMS) {
    operator.answer('POST', `${FOLDER}/getSviluppoSistema${name}.json`, (request) =>
      development(operator, system, request),
    )
    operator.answer(
      'POST',
      `${FOLDER}/esitiSviluppoSistema${name}.json`,
      aboutSlip(operator, DORABELLA, (slip, { fields }) => systemOutcomes(system, slip, fields)),
    )
  }
}

/**
 * Lists the combinations of a system without reading a whole play. A `numeri` that is no list
 * counts as an empty one, and a development without combinations is refused.
 */
function development(operator: Operator, system: DorabellaSystem, { fields }: OperatorRequest) {
  const numbers = Array.isArray(fields.numeri) ? fields.numeri.map(Number) : []
  const developed = developSystem(system, numbers)
  if (developed.length === 0) return WRONG_PARAMETERS

  // Some callers send the Rodaz of one combination, others that of all, so theirs is not read.
  const overtimeSelezionato = fields.overtimeSelezionato === true
  const { minimoImportoOvertimeCombinazione } = rulesOf(operator).parametriGioco
  const rodazCents = overtimeSelezionato ? minimoImportoOvertimeCombinazione : 0
  // Positions are given before the page is cut, so a combination keeps its `posizione` whichever
  // page shows it.
  const cinquine = cinquineOf(developed.map((numeri) => ({ numeri, rodazCents })))
  return { ...OK, overtimeSelezionato, cinquine: pageOf(cinquine, fields.paginazione) }
}
