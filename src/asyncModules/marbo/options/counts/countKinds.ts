import { emitGame, GAME_EVENTS } from '../../engine/gameEvents'
import type { CountToken } from '../../inputs/inputRequests'

/** Of each count: its word, its fields in the options, and the name by which it is changed. */
export const COUNT_KINDS = {
  SubscriptionSelected: {
    text: 'abbonamenti',
    current: 'subscriptionSelected',
    most: 'maxSubscription',
    type: GAME_EVENTS.viewEmit_marbo_Change_Subscription,
  },
  MultipleSelected: {
    text: 'multiple',
    current: 'multipleSelected',
    most: 'maxMultiple',
    type: GAME_EVENTS.viewEmit_marbo_Change_Multiple,
  },
} as const satisfies Record<CountToken, object>

export function setCount(kind: CountToken, value: number): void {
  const { type } = COUNT_KINDS[kind]
  emitGame('viewEmit_marbo_Change_Multiple_Or_Subscription', { type, value })
}
