/*
 * Answers with the plays that a shop proposes, the same way under three addresses. Each request
 * works out the current month in Rome, has the proposals built for that month's promotion, and
 * picks those of the shop by its code. A shop without proposals gets null for each game.
 */
import { inRome } from '../clock'
import type { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { proposalsAt } from '../resources/proposals'
import { wheelOfMonth } from './plays/marbo/symbols'

const NOTHING = { mrb: null, mrb10: null, drb: null }

/** The plays that a point of sale proposes to the app's players. */
export function proposalService(operator: Operator) {
  const answer = ({ fields }: OperatorRequest) => {
    if (fields.codiceCanale !== 'BRIVANA') return { esito: 'KO' }
    const now = operator.clock.now()
    // The promotion runs for the whole month: on 31 March at 23:59 it started on 1 March at 00:00
    // and ends at 23:59:59.999.
    const month = inRome(now).startOf('month')
    const pointsOfSale = new Map(
      Object.entries(
        proposalsAt({
          dataInizioDedadudozi: month.toMillis(),
          dataFineDedadudozi: month.endOf('month').toMillis(),
          ruotaDedadudozi: wheelOfMonth(month.month),
        }),
      ),
    )
    const { mrb, mrb10, drb } = pointsOfSale.get(String(fields.codiceRicevitoria)) ?? NOTHING
    // Null stays null and is not wrapped in an object.
    const published = (modelliGiocata: object[] | null) => modelliGiocata && { modelliGiocata }
    return {
      esito: 'OK',
      timestamp: now,
      proposteDiGiocataPdv: {
        mrb: published(mrb),
        mrb10: published(mrb10),
        drb: published(drb),
      },
    }
  }
  for (const path of [
    '/BachecaPdvPg/getProposteGiocataPdv',
    '/serviziFE/BachecaPdvPg/getProposteGiocataPdv.json',
    '/serviziFE/BachecaPdvPg/getProposteGiocataPdvNow.json',
  ]) {
    operator.answer('POST', path, answer)
  }
}
