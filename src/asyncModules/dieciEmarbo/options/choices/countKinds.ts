import type { DrawType } from '@/services/games/drawTypes'
import { DRAW_OPTIONS, type OptionsRecord } from '../../engine/options/optionsRecord'
import type { CountKind } from '../../inputKeyboards/keypadRequests'

const SUBSCRIPTIONS = {
  label: 'Abbonamenti',
  keypadWord: 'estrazioni',
  trackedWord: 'abbonamenti',
  limit: 'massimoNumeroAbbonamenti',
  selector: 'selectorOfSubscriptions',
  cardField: 'numeroAbbonamenti',
} as const

const MULTIPLES = {
  label: 'Multiple',
  keypadWord: 'multiple',
  trackedWord: 'multiple',
  limit: 'massimoNumeroMultiple',
  selector: 'selectorOfMultiples',
  cardField: 'numeroMultiple',
} as const

/** The counts that a player can choose, by their fields in the record: no immediate multiples. */
export const COUNT_KINDS = {
  frequentSubscriptionSelected: { type: 'FREQUENTE', ...SUBSCRIPTIONS },
  frequentMultipleSelected: { type: 'FREQUENTE', ...MULTIPLES },
  marboSubscriptionSelected: { type: 'MARBO', ...SUBSCRIPTIONS },
  marboMultipleSelected: { type: 'MARBO', ...MULTIPLES },
  immediateSubscriptionSelected: { type: 'IMMEDIATA', ...SUBSCRIPTIONS },
} as const satisfies Record<CountKind, object>

/** Subscriptions first. */
export function countKindsOf(type: DrawType): CountKind[] {
  return (Object.keys(COUNT_KINDS) as CountKind[]).filter((kind) => COUNT_KINDS[kind].type === type)
}

/** 1, which leaves no choice, until the limits are known. */
export function largestCount(
  { gamesParameters }: Readonly<OptionsRecord>,
  kind: CountKind,
): number {
  const { type, limit } = COUNT_KINDS[kind]
  return gamesParameters?.[type][limit] ?? 1
}

/** The name by which the engine knows the count. */
export function selectorOf(kind: CountKind) {
  const { type, selector } = COUNT_KINDS[kind]
  return DRAW_OPTIONS[type][selector]
}
