import type { Handler } from './OperatorRequest'

interface Route {
  method: string
  pattern: RegExp
  handler: Handler
}

/** The addresses that one origin answers. A later registration replaces an earlier one. */
export class Site {
  private routes: Route[] = []

  /** A part ":name" of the path stands for any text without a slash: "/statoSchedina/:id.json". */
  answer(method: 'GET' | 'POST' | 'PUT' | 'DELETE', path: string, handler: Handler) {
    this.routes.unshift({ method, pattern: pathPattern(path), handler })
  }

  find(method: string, path: string) {
    const plainPath = withoutJsonrest(path)
    for (const route of this.routes) {
      const match = route.method === method ? route.pattern.exec(plainPath) : null
      if (match) return { handler: route.handler, params: decodeAll(match.groups ?? {}) }
    }
    return undefined
  }

  clear() {
    this.routes = []
  }
}

export function pathPattern(path: string): RegExp {
  const source = withoutJsonrest(path)
    .replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
    .replace(/:([a-z]\w*)/gi, '(?<$1>[^/]+)')
  return new RegExp(`^${source}$`)
}

/** With cookies switched on the app leaves "/jsonrest" out of the path; both forms are one. */
export function withoutJsonrest(path: string): string {
  return path.replace('/serviziFE/jsonrest/', '/serviziFE/')
}

function decodeAll(params: Record<string, string>): Record<string, string> {
  return Object.fromEntries(
    Object.entries(params).map(([name, value]) => [name, decodePart(value)]),
  )
}

function decodePart(part: string): string {
  try {
    return decodeURIComponent(part)
  } catch {
    return part // a stray "%" is not worth an error
  }
}
