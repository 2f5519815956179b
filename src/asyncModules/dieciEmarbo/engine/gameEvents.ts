import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { DrawType } from '@/services/games/drawTypes'
import type { GridNumber } from '@/services/games/engine/numberGrid'
import type { Proposal } from '@/services/games/proposalMarker'
import type { PreValidation } from './confirm/confirmRecord'
import type { CountChange, DrawTypeSelector } from './options/optionsRecord'
import type { PromotionEntries } from './promotion/promotionRecord'

/** Heads of chains that the rest of the app does not know. */
const OWN_EVENTS = {
  viewEmit_10emarbo_SaveRemoteCard: 'client:viewEmit:10emarbo_SaveRemoteCard',
  viewEmit_10emarbo_DeleteSavedCard: 'client:viewEmit:10emarbo_DeleteSavedCard',
  'DIECIEMARBO-GET-POST-LOG-ON': 'DIECIEMARBO-GET-POST-LOG-ON',
  'DIECIEMARBO-SET-FAVORITE-CARD': 'DIECIEMARBO-SET-FAVORITE-CARD',
} as const

type OwnTopics = Record<(typeof OWN_EVENTS)[keyof typeof OWN_EVENTS], true>

declare module '@/core/events/publicEvents' {
  interface ModuleTopics extends OwnTopics {} // eslint-disable-line @typescript-eslint/no-empty-object-type
}

export const GAME_EVENTS = { ...PUBLIC_EVENTS_ZEVO.DIECI_E_MARBO, ...OWN_EVENTS }

export const EBUS = GAME_EVENTS.BUS_EVENT

type Answer<Value = void> = (value: Value) => void

/** Every head of a chain, with what it takes and what it answers. Amounts are cents. */
export interface GameEvents {
  viewEmit_10emarbo_Enter: []
  viewEmit_10emarbo_Exit: []
  viewEmit_10emarbo_ResetAll: []
  'DIECIEMARBO-GET-POST-LOG-ON': []

  viewEmit_10emarbo_NumberSelect: [entry: GridNumber]
  viewEmit_10emarbo_RandomNumbers: [count?: number]
  viewEmit_10emarbo_ResetNumbers: []

  viewEmit_10emarbo_Set_game: [type: DrawTypeSelector]
  viewEmit_10emarbo_ChangeSpecialNumber: []
  viewEmit_10emarbo_ChangeSecondSpecialNumber: []
  viewEmit_10emarbo_Change_Multiple_Or_Subscription: [change: CountChange]
  /** Answers whether the slip passed its checks. */
  viewEmit_10emarbo_ChangeAmount: [cents: number, answer?: Answer<boolean>]
  viewEmit_10emarbo_ChangeCent: [cents: number]
  viewEmit_10emarbo_ChangeEuro: [euro: number | string]
  viewEmit_10emarbo_ResetOption: []
  viewEmit_10emarbo_UpdateTotalAmount: []
  viewEmit_10emarbo_ChangeOvertimeSelected: []
  /** Answers false for more than the base stake. */
  viewEmit_10emarbo_ChangeAmountOvertime: [cents: number, answer?: Answer<boolean>]
  viewEmit_10emarbo_setNumberGong: [number: number | null, answer?: Answer]
  viewEmit_10emarbo_randomNumberGong: [nothing?: undefined, answer?: Answer]

  viewEmit_10emarbo_ConfirmCard: [proposal?: Proposal, answer?: Answer<PreValidation | false>]
  viewEmit_10emarbo_backToOption: []
  viewEmit_10emarbo_converTo: [type: DrawType, answer?: Answer<PreValidation | false>]
  viewEmit_10emarbo_buyCard: []
  viewEmit_10emarbo_freePurchase: [nothing?: undefined, answer?: Answer]

  viewEmit_10emarbo_getIds: []
  viewEmit_10emarbo_NextPaginationCombinationGroup: [index: number]
  viewEmit_10emarbo_closeDetail: []

  viewEmit_10emarbo_checkPromotion: []
  viewEmit_10emarbo_CheckDataClientPromotion: [entries: PromotionEntries]
  viewEmit_10emarbo_sendDataClientPromotion: [entries: PromotionEntries]
  viewEmit_10emarbo_closePromotion: []

  // The slips that the server keeps. After a failure no answer comes.
  viewEmit_10emarbo_SaveCard: [nothing?: undefined, answer?: Answer<true>]
  viewEmit_10emarbo_SaveRemoteCard: [nothing?: undefined, answer?: Answer<true>]
  viewEmit_10emarbo_loadCardfavorite: [nothing?: undefined, answer?: Answer]
  viewEmit_10emarbo_DeleteSavedCard: [idCard: string, answer?: Answer<true>]
  'DIECIEMARBO-SET-FAVORITE-CARD': [saved: { idCard: string }]
}

/**
 * Runs a chain: `emitGame('viewEmit_10emarbo_ChangeAmount', 150, (isValid) => …)`. Unless a step
 * waits for the server, the records are up to date when it returns.
 */
export function emitGame<Event extends keyof GameEvents>(
  event: Event,
  ...[data, answer]: GameEvents[Event]
): void {
  EBUS.emit(GAME_EVENTS[event], data, answer as Answer<unknown> | undefined)
}
