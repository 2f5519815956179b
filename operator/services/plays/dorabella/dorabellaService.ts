import { OK, WRONG_PARAMETERS } from '../../../answers'
import { DORABELLA_TIMES } from '../../../draws/dorabellaDraws'
import type { Operator } from '../../../Operator'
import type { Handler } from '../../../OperatorRequest'
import { developSystem, RODAZ_CENTS, type DorabellaSystem } from '../../../plays/dorabella'
import { recordOf } from '../../../recordOf'

const DORABELLA = '/serviziFE/jsonrest/daily'

/** The play services of Dorabella. */
export function dorabellaService(operator: Operator) {
  operator.answer('GET', `${DORABELLA}/postLogon.json`, () => {
    const [prima, seconda] = DORABELLA_TIMES
    return { ...OK, orariEstrazioni: { prima, seconda } }
  })

  operator.answer(
    'POST',
    `${DORABELLA}/getSviluppoSistemaIntegrale.json`,
    development('SISTEMA_INTEGRALE'),
  )
  operator.answer(
    'POST',
    `${DORABELLA}/getSviluppoSistemaRidotto.json`,
    development('SISTEMA_RIDOTTO'),
  )
}

function development(system: DorabellaSystem): Handler {
  return ({ fields }) => {
    const numbers = Array.isArray(fields.numeri) ? fields.numeri.map(Number) : []
    const combinations = developSystem(system, numbers)
    if (combinations.length === 0) return WRONG_PARAMETERS

    const overtimeSelezionato = fields.overtimeSelezionato === true
    const { group } = recordOf(fields.paginazione)
    return {
      ...OK,
      overtimeSelezionato,
      cinquine: combinations.slice(0, Number(group) || undefined).map((numeri, index) => ({
        posizione: index + 1,
        numeri,
        overtimeSelezionato,
        importoOvertime: overtimeSelezionato ? RODAZ_CENTS : 0,
      })),
    }
  }
}
