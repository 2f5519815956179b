import type { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import type { Player } from '../../Slip'

const COOKIE = 'ZEVOSession'

/**
 * The account and retailer that the referer header names, or the cookie in its place; undefined
 * unless its session holds.
 */
export function playerOf(operator: Operator, { headers }: OperatorRequest): Player | undefined {
  const referer = headers.zevoreferer ?? readCookie(headers.cookie)
  const values = new URLSearchParams(referer.slice(referer.indexOf('?') + 1))
  const session = operator.accounts.session(values.get('token'), values.get('idContoGioco'))
  const [retailerId] = values.get('idRivenditore')?.split('::', 1) ?? []
  return session && retailerId ? { account: session.account, retailerId } : undefined
}

/** What the session check leaves in the browser. With cookies switched on the app sends no referer. */
export function sessionCookie(identity: Record<string, unknown>): string {
  const names = ['idRivenditore', 'token', 'idContoGioco']
  const values = names.map((name) => [name, String(identity[name])])
  const text = encodeURIComponent(String(new URLSearchParams(values)))
  return `${COOKIE}=${text}; Path=/serviziFE; HttpOnly; SameSite=Strict`
}

function readCookie(cookies = ''): string {
  const cookie = cookies.split('; ').find((one) => one.startsWith(`${COOKIE}=`))
  return cookie ? decodeURIComponent(cookie.slice(COOKIE.length + 1)) : ''
}
