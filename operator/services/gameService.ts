/*
 * Answers the operator's time and the login check, and sets up the services for draws and
 * statistics. Login looks at the retailer first and at the player's session only if a token came
 * along. Each of the other functions registers its own addresses on the same operator, which is
 * the one thing they are given.
 */
import { json, WRONG_PARAMETERS } from '../answers'
import type { Operator } from '../Operator'
import { RETAILERS, vendorIdOf } from '../resources/retailers'
import { dieciEmarboDrawServices } from './draws/dieciEmarboDrawServices'
import { dorabellaDrawServices } from './draws/dorabellaDrawServices'
import { dorabellaPlayServices } from './draws/dorabellaPlayServices'
import { frequentPlayServices } from './draws/frequentPlayServices'
import { immediateDrawServices } from './draws/immediateDrawServices'
import { marboDrawServices } from './draws/marboDrawServices'
import { statisticsServices } from './draws/statisticsServices'
import { sessionCookie } from './plays/playerOf'

/** Server time, session check, and the draws of all games with what was played on them. */
export function gameService(operator: Operator) {
  operator.answer('GET', '/serviziFE/timestamp.do', () => operator.clock.now())

  operator.answer('POST', '/serviziFE/jsonrest/login.json', ({ fields }) => {
    const { idRivenditore, token, idContoGioco } = fields
    // Comparing as text lets an id match whether it was sent as a number or a string.
    const isKnown = RETAILERS.some((retailer) => vendorIdOf(retailer) === String(idRivenditore))
    if (!isKnown) return WRONG_PARAMETERS
    // Once the retailer is known, the answer carries a cookie made from the request's fields, from
    // which playerOf later tells account and retailer.
    const answer = (messaggio: string) =>
      json({ esito: 'OK', messaggio }, 200, { 'set-cookie': sessionCookie(fields) })
    // Without a token there is no player to check, and the answer speaks for the retailer alone.
    if (token === undefined) return answer('RIVENDITORE_CENSITO')
    const isValid = operator.accounts.session(token, idContoGioco) !== undefined
    return answer(isValid ? 'UTENTE_AUTORIZZATO' : 'UTENTE_NON_AUTORIZZATO')
  })

  dieciEmarboDrawServices(operator)
  frequentPlayServices(operator)
  immediateDrawServices(operator)
  marboDrawServices(operator)
  dorabellaDrawServices(operator)
  dorabellaPlayServices(operator)
  statisticsServices(operator)
}
