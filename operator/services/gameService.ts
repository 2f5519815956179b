import { WRONG_PARAMETERS } from '../answers'
import type { Operator } from '../Operator'
import { RETAILERS, vendorIdOf } from '../resources/retailers'
import { dieciEmarboDrawServices } from './draws/dieciEmarboDrawServices'
import { dorabellaDrawServices } from './draws/dorabellaDrawServices'
import { dorabellaPlayServices } from './draws/dorabellaPlayServices'
import { frequentPlayServices } from './draws/frequentPlayServices'
import { immediateDrawServices } from './draws/immediateDrawServices'
import { marboDrawServices } from './draws/marboDrawServices'
import { statisticsServices } from './draws/statisticsServices'

/** Server time, session check, and the draws of all games with what was played on them. */
export function gameService(operator: Operator) {
  operator.answer('GET', '/serviziFE/timestamp.do', () => operator.clock.now())

  operator.answer('POST', '/serviziFE/jsonrest/login.json', ({ fields }) => {
    const { idRivenditore, token, idContoGioco } = fields
    const isKnown = RETAILERS.some((retailer) => vendorIdOf(retailer) === String(idRivenditore))
    if (!isKnown) return WRONG_PARAMETERS
    if (token === undefined) return { esito: 'OK', messaggio: 'RIVENDITORE_CENSITO' }
    const isValid = operator.accounts.session(token, idContoGioco) !== undefined
    return { esito: 'OK', messaggio: isValid ? 'UTENTE_AUTORIZZATO' : 'UTENTE_NON_AUTORIZZATO' }
  })

  dieciEmarboDrawServices(operator)
  frequentPlayServices(operator)
  immediateDrawServices(operator)
  marboDrawServices(operator)
  dorabellaDrawServices(operator)
  dorabellaPlayServices(operator)
  statisticsServices(operator)
}
