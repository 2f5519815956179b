/*
 * Answers what a signed-in player asks of a retailer: a balance, the end of the session, a
 * one-shot token and the reminders. The handlers resolve the session through findSession and
 * report a missing one inside an ordinary body, not through an error status.
 */
import { xml } from '../../answers'
import { inRome } from '../../clock'
import type { Operator } from '../../Operator'
import { toXml } from '../../toXml'
import {
  answerForRetailers,
  findSession,
  platformOf,
  resultOf,
  toEuros,
} from './answerForRetailers'

/** Balances, logout, one-shot tokens and reminders. */
export function accountServices(operator: Operator) {
  answerForRetailers(operator, 'POST', '/saldo/:platform', (request, retailer) => {
    const platform = platformOf(request)
    const session = findSession(operator, request, retailer)
    // A session counts for the platform it was opened on, so a KDV session that asks for the ZEVO
    // balance gets -4.
    const isValid = session?.platform === platform
    const result = resultOf(isValid ? '1' : '-4')
    const balance = isValid ? toEuros(session.account.balanceCents(platform)) : undefined
    if (platform === 'ZEVO') {
      return xml(toXml({ rivenditore: { ...result, saldoContoGioco: balance } }))
    }
    const { codiceRisultato: _cod, descrizioneRisultato: _message } = result
    return xml(toXml({ mobileGateway: { result: { _cod, _message }, saldo: balance } }))
  })

  answerForRetailers(operator, 'POST', '/logout', (request, retailer) => {
    const session = findSession(operator, request, retailer)
    if (session) operator.accounts.endSessions(session.account)
    return xml(toXml({ rivenditore: resultOf(session ? '1' : '-4') }))
  })

  answerForRetailers(operator, 'POST', '/token', (request, retailer) => {
    const session = findSession(operator, request, retailer)
    if (!session) return resultOf('-4')
    const { account } = session
    // The pages and the top-up form in sitePages redeem this token.
    const token = operator.accounts.createOneShotToken(account)
    return { ...resultOf('1'), idContoGioco: account.id, token }
  })

  answerForRetailers(operator, 'POST', '/promemoria', (request, retailer) => {
    const session = findSession(operator, request, retailer)
    // One reading of the clock serves the timestamp and the due dates: on 5 May, a reminder with
    // dueInDays 3 falls due on 8 May.
    const now = inRome(operator.clock.now())
    return {
      esito: session ? 'OK' : 'KO',
      timestamp: now.toFormat("yyyy-MM-dd'T'HH:mm:ss"),
      reminders: session?.account.reminders.map((reminder) => ({
        type: reminder.type,
        blocking: reminder.isBlocking ? 1 : 0,
        dueDate: now.plus({ days: reminder.dueInDays }).toISODate(),
        visibilityFlag: reminder.visibility,
      })),
    }
  })
}
