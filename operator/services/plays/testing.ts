/*
 * Lets a test call a game's services without a network: it opens a session, puts it in the referer
 * header that playerOf reads, and runs the matching handler directly.
 */
import type { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'

/** Asks the services of a game's folder as that player; without a known user name, as a guest. */
export function visitFolder(
  operator: Operator,
  folder: string,
  username: string,
  retailerId = '1001',
) {
  const account = operator.accounts.find(username, 'Prova123')
  const token = account && operator.accounts.openSession(account, 'ZEVO')?.token
  const session = token ? `&token=${token}&idContoGioco=${account.id}` : ''
  const headers = { zevoreferer: `https://games.test?idRivenditore=${retailerId}::a${session}` }

  // Passing fields, even an empty object, makes the request a POST; leaving them out makes it a
  // GET.
  function ask(name: string, fields?: object) {
    const { pathname, searchParams } = new URL(name, `http://x${folder}/`)
    const { handler, params } = operator.site.find(fields ? 'POST' : 'GET', pathname)!
    const query = Object.fromEntries(searchParams)
    const request = { params, query, headers, fields: fields ?? {} } as unknown as OperatorRequest
    // The round trip through JSON drops undefined members, as a real answer would.
    return JSON.parse(JSON.stringify(handler(request))) as Record<string, unknown>
  }
  return { ask, account, balance: () => account?.balanceCents('ZEVO') }
}
