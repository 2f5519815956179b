import type { ListAnswer, ListRequest } from '@/components/shared/games/keypad/useListRequest'
import type { Bet } from '../engine/options/bets'

/** Handed back with the answer, so that the asker knows which count it is. */
export type CountToken = 'SubscriptionSelected' | 'MultipleSelected'

export interface AmountRequest {
  type: 'amount'
  /** The engine's own record. */
  value: Bet
}

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'OPEN-INPUTS-MARBO': [request: AmountRequest | ListRequest<CountToken>]
    /** The stake of this bet has been sent to the engine, whatever came of it. */
    'CURRENT-SORTE-UPDATE': [bet: Bet]
    'OPEN-INPUTS-MARBO-RESPONSE': [answer: ListAnswer<CountToken>]
  }
}
