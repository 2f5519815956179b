import type { Operator } from '../Operator'

/** The session that a phone keeps with the resource site. */
export function deviceService(operator: Operator) {
  operator.answer('GET', '/keepalive', () => ({}))

  let sessionCount = 0
  operator.answer('GET', '/getSession', () => {
    sessionCount += 1
    return { id: `sess-${String(sessionCount).padStart(4, '0')}` }
  })
}
