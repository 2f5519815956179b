import { OK } from '../../../answers'
import { inRome } from '../../../clock'
import { nextMarboDrawAt, symbolWheel } from '../../../draws/marboDraws'
import type { Operator } from '../../../Operator'

/** The play services of Marbo. */
export function marboService(operator: Operator) {
  operator.answer('GET', '/serviziFE/jsonrest/marbo/postLogon.json', () => {
    const { month } = inRome(nextMarboDrawAt(operator.clock.now()))
    return { ...OK, ruotaDedadudoziInPromozione: symbolWheel(month).toUpperCase() }
  })
}
