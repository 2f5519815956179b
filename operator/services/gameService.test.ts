// @vitest-environment node
import { expect, it } from 'vitest'
import { toAnswer } from '../answers'
import { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { gameService } from './gameService'
import { playerOf } from './plays/playerOf'

/**
 * Calls the handler directly with nothing but fields; a path that no service has registered gives
 * undefined.
 */
function start(moment: string) {
  const operator = new Operator([gameService])
  operator.clock.set(moment)
  const post = (path: string, fields: object = {}) =>
    operator.site.find('POST', `/serviziFE/${path}`)?.handler({ fields } as OperatorRequest)
  return { operator, post }
}

it('knows retailers and sessions', () => {
  const { operator, post } = start('2025-12-02T12:00')
  const [account] = operator.accounts.list()
  const session = operator.accounts.openSession(account!, 'ZEVO')
  // Runs the result through toAnswer to read both body and headers. Retailer 1000 is the default,
  // which a test can override because its fields are spread last.
  const logIn = (fields: object) => {
    const { body, headers } = toAnswer(post('login.json', { idRivenditore: '1000', ...fields }))
    return { ...(JSON.parse(String(body)) as object), headers }
  }
  const logged = { token: session?.token, idContoGioco: account?.id }

  expect(logIn({})).toMatchObject({ messaggio: 'RIVENDITORE_CENSITO' })
  expect(logIn(logged)).toMatchObject({ messaggio: 'UTENTE_AUTORIZZATO' })
  // A valid token is not enough: it has to belong to the account that is named with it.
  expect(logIn({ ...logged, idContoGioco: '1' })).toMatchObject({
    messaggio: 'UTENTE_NON_AUTORIZZATO',
  })
  expect(logIn({ idRivenditore: '77' })).toMatchObject({ esito: 'KO' })

  // With cookies switched on, the app's requests carry nothing else.
  const [cookie] = logIn(logged).headers['set-cookie']!.split(';')
  // Only the name and value before the first semicolon go back, as a browser would send them.
  // Account and retailer must both be found from that alone.
  const request = { headers: { cookie } } as unknown as OperatorRequest
  expect(playerOf(operator, request)).toEqual({ account, retailerId: '1000' })
})
