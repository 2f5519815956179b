/*
 * Builds on startAccount to put a logged-in player and a retailer into the shared CLIENT, then
 * swaps in stubs for tracking and loading. Code under test reads that global state, so this has to
 * run before it.
 */
import { vi } from 'vitest'
import { CLIENT, type PlatformSession } from '@/core/store'
import { startAccount } from '@/services/account/testing'
import type { TraceAttribute } from '@/services/FirebaseInstance'
import { LoadingService } from '@/services/LoadingService'
import { stubService } from '@/testing/stubService'

/** A player whose retailer has all movement services, and the codes of the failures recorded. */
export function startMovements(answers: Parameters<typeof startAccount>[0]) {
  const account = startAccount(answers)
  account.stop()
  Object.assign(CLIENT, {
    logged: true,
    ZEVOReferer: 'who',
    stateClient: { idContoGioco: '55', token: 'T' } as PlatformSession,
    currentRetailer: {
      codice: '102::B',
      nome: 'Alfa',
      game: 'ZEVO',
      movimenti_e_giocate: {
        _enabled: '1',
        movements_url: 'https://host/list',
        filters_url: 'https://host/filters',
        detail_movements_url: 'https://host/detail',
        withdrawal_cancellation: 'https://host/cancel',
      },
    },
  })
  const failures: unknown[] = []
  // The code is the second attribute, as traceMovementError orders them, so reportFailure(510)
  // adds "cod.510" to the list.
  const technicalTrackingPerf = vi.fn((_name: string, [, code]: readonly TraceAttribute[]) => {
    failures.push(code?.data)
  })
  const tracePerf = () => undefined
  stubService('FirebaseInstance', { technicalTrackingPerf, tracePerf })
  const loading = stubService('LoadingService', new LoadingService())
  return {
    ...account,
    failures,
    loading,
    // Parsed again at each call, so requests sent after the start are seen too.
    bodies: () => account.sent.map(({ body }) => JSON.parse(body) as unknown),
  }
}
