import type { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import type { Player } from '../../Slip'

/** The account and retailer that the referer header names; undefined unless its session holds. */
export function playerOf(operator: Operator, { headers }: OperatorRequest): Player | undefined {
  const referer = headers.zevoreferer ?? ''
  const values = new URLSearchParams(referer.slice(referer.indexOf('?') + 1))
  const session = operator.accounts.session(values.get('token'), values.get('idContoGioco'))
  const [retailerId] = values.get('idRivenditore')?.split('::', 1) ?? []
  return session && retailerId ? { account: session.account, retailerId } : undefined
}
