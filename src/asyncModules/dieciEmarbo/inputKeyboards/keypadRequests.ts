import type { ListAnswer, ListRequest } from '@/components/shared/games/keypad/useListRequest'
import { buildE2eId, TEST_ID_MAPS } from '@/core/testIdentifiers'

export type CountKind =
  | 'frequentSubscriptionSelected'
  | 'frequentMultipleSelected'
  | 'marboSubscriptionSelected'
  | 'marboMultipleSelected'
  | 'immediateSubscriptionSelected'

/** In cents. It has no answer: the keypad hands the amount to the engine itself. */
export interface AmountRequest {
  type: 'amount' | 'amountExtra'
  value: number
  /** Only announced, never enforced; 0 when none is known. */
  maxAmountPermit: number
}

export type KeypadRequest = AmountRequest | ListRequest<CountKind>

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'OPEN-INPUTS-10EMARBO': [request: KeypadRequest]
    'OPEN-INPUTS-10EMARBO-RESPONSE': [answer: ListAnswer<CountKind>]
  }
}

export const keypadId = (key: string) => buildE2eId(key, TEST_ID_MAPS['10emarbo-KeyBoard'])
