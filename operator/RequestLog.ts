/*
 * Keeps a bounded history of requests in memory, for tests to look up what was sent. `add` copies
 * the parts worth keeping and masks secrets in query and body on the way in, so `list` can hand
 * out entries as they stand.
 */
import type { OperatorRequest } from './OperatorRequest'

interface LoggedRequest extends Pick<
  OperatorRequest,
  'method' | 'path' | 'query' | 'headers' | 'body'
> {
  /** The operator's clock. */
  at: number
}

const LONGEST_LOG = 1000
const SECRET_NAME = /passw|pwd/i

/** The latest requests, oldest first. Passwords are masked before they get here. */
export class RequestLog {
  private entries: LoggedRequest[] = []

  add(request: OperatorRequest, at: number) {
    const { method, path, query, headers, body } = request
    // Text that was not parsed has no fields to mask, so one mention of a password hides it all.
    const isUnreadableSecret = typeof body === 'string' && SECRET_NAME.test(body)
    this.entries.push({
      at,
      method,
      path,
      query: mask(query),
      headers,
      body: isUnreadableSecret ? '***' : mask(body),
    })
    if (this.entries.length > LONGEST_LOG) this.entries.shift()
  }

  /** All requests, or those whose path contains the text. */
  list(pathPart = ''): LoggedRequest[] {
    return this.entries.filter(({ path }) => path.includes(pathPart))
  }

  clear() {
    this.entries = []
  }
}

/**
 * Builds a masked copy and leaves the request intact for its handler: `{ inner: { pwd: 'x' } }`
 * becomes `{ inner: { pwd: '***' } }`.
 */
function mask<T>(value: T): T {
  if (Array.isArray(value)) return value.map(mask) as T
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(
    Object.entries(value).map(([name, inner]) => [
      name,
      SECRET_NAME.test(name) ? '***' : mask(inner),
    ]),
  ) as T
}
