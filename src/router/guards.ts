import type { RouteLocationNormalized, Router } from 'vue-router'
import { logInfo } from '@/core/Logger'
import type { ClientRecord } from '@/core/store'
import type { RouteName } from './routeNames'

export interface GuardContext {
  router: Router
  auth: ClientRecord
  current: RouteLocationNormalized
  to?: RouteLocationNormalized
  from?: RouteLocationNormalized
}

/** Whether the route may be shown, and where to go instead. */
export type Verdict = { status: true } | { status: false; name: RouteName }

const pass: Verdict = { status: true }
const goTo = (name: RouteName): Verdict => ({ status: false, name })

/** Keeps a screen in step with the login state; a new one judges each visit. */
export abstract class RouteGuard {
  constructor(protected readonly context: GuardContext) {}

  check(): Promise<Verdict> {
    return Promise.resolve(this.judge(this.context.auth))
  }

  protected abstract judge(auth: ClientRecord): Verdict
}

export class ClientStateGuard extends RouteGuard {
  protected judge(auth: ClientRecord): Verdict {
    return auth.stateClient ? pass : goTo('online')
  }
}

export class OnlineArchiveGuard extends RouteGuard {
  protected judge(auth: ClientRecord): Verdict {
    logInfo('[online-router-guard][activated]', this.context.current.name)
    // A session that the server has ended leaves its record: that archive offers the login.
    if (auth.logged || (auth.endLogIn && auth.stateClient)) return goTo('ArchivioGiochiMarbo')
    if (auth.loggedKDV) return goTo('ArchivioNivarra')
    return auth.endLogIn ? goTo('ArchivioGiochiMarboPDV') : pass
  }
}

export class NivarraArchiveGuard extends RouteGuard {
  protected judge(auth: ClientRecord): Verdict {
    return auth.loggedKDV ? pass : goTo('ArchivioGiochiMarbo')
  }
}

export class LoggedGuard extends RouteGuard {
  protected judge(auth: ClientRecord): Verdict {
    return auth.endLogIn ? pass : goTo('profile')
  }
}

export class AuthRouteGuard extends RouteGuard {
  protected judge(auth: ClientRecord): Verdict {
    return auth.endLogIn ? goTo('logged') : pass
  }
}
