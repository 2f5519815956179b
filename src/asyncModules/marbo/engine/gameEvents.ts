import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { Proposal } from '@/services/games/proposalMarker'
import type { PreValidation } from './confirm/confirmRecord'
import type { GridNumber, Sistem } from './numbers/numbersRecord'
import type { CountChange, StakeChange, Wheel } from './options/optionsRecord'

/** Topics that the rest of the app does not know. */
const OWN_EVENTS = {
  'MARBO-RESET-ALL': 'MARBO-RESET-ALL',
  'MARBO-GET-POST-LOG-ON': 'MARBO-GET-POST-LOG-ON',
  'MARBO-SET-FAVORITE-CARD': 'MARBO-SET-FAVORITE-CARD',
  'REQUEST-MARBO-GET-XML-PROMO-FILE': 'REQUEST-MARBO-GET-XML-PROMO-FILE',
} as const

type OwnTopics = Record<(typeof OWN_EVENTS)[keyof typeof OWN_EVENTS], true>

declare module '@/core/events/publicEvents' {
  interface ModuleTopics extends OwnTopics {} // eslint-disable-line @typescript-eslint/no-empty-object-type
}

export const GAME_EVENTS = { ...PUBLIC_EVENTS_ZEVO.MARBO, ...OWN_EVENTS }

export const EBUS = GAME_EVENTS.BUS_EVENT

type Answer<Value = void> = (value: Value) => void

/** Every head of a chain, with what it takes and what it answers. Amounts are cents. */
export interface GameEvents {
  /** Answers when the post-logon has ended, well or not. */
  viewEmit_marbo_Enter: [isMarboPiu: boolean, answer?: Answer]
  viewEmit_marbo_Exit: [isMarboPiu?: boolean]
  'MARBO-RESET-ALL': []
  'MARBO-GET-POST-LOG-ON': [isMarboPiu: boolean, answer?: Answer]

  viewEmit_marbo_NumberSelect: [entry: GridNumber]
  viewEmit_marbo_RandomNumbers: []
  viewEmit_marbo_ResetNumbers: []
  viewEmit_marbo_changeSistemSelected: [system: Sistem]
  /** No answer comes for a type that the server does not offer. */
  viewEmit_marbo_ChangeMarboPiuGame: [typeName: string, answer?: Answer]
  viewEmit_convertTomarbopiu: [numbers: readonly number[]]

  viewEmit_marbo_changeRuotaState: [wheel: Wheel]
  /** Answers whether the slip passed its checks. */
  viewEmit_marbo_changeSorteValue: [change: StakeChange, answer?: Answer<boolean>]
  viewEmit_marbo_Change_Multiple_Or_Subscription: [change: CountChange]
  viewEmit_marbo_setOro: [isChosen: boolean]

  /** After a failure no answer comes. */
  viewEmit_marbo_ConfirmCard: [proposal?: Proposal, answer?: Answer<PreValidation>]
  viewEmit_marbo_NextPaginationConfirmGroup: [index: number]
  viewEmit_marbo_backToOption: []
  viewEmit_marbo_buyCard: []
  viewEmit_marbo_freePurchase: [nothing?: undefined, answer?: Answer]

  viewEmit_marbo_getIds: []
  viewEmit_marbo_simbomarbiPlayed: []
  viewEmit_marbo_NextPaginationDetailGroup: [index: number]
  viewEmit_marbo_closeDetail: []

  // The slips that the server keeps.
  viewEmit_marbo_SaveCard: []
  'MARBO-SET-FAVORITE-CARD': [saved: { idCard: string }]
}

/**
 * Runs a chain: `emitGame('viewEmit_marbo_changeSorteValue', { sorte, value }, (isValid) => …)`.
 * Unless a step waits for the server, the records are up to date when it returns.
 */
export function emitGame<Event extends keyof GameEvents>(
  event: Event,
  ...[data, answer]: GameEvents[Event]
): void {
  EBUS.emit(GAME_EVENTS[event], data, answer as Answer<unknown> | undefined)
}
