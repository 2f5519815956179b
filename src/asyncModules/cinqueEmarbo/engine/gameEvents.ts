import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { OutcomeRequest, SystemOutcomes } from '@/services/games/dorabella/boughtSlip'
import type { SystemDevelopment } from '@/services/games/dorabella/developSystem'
import type { CardKind, SystemMode } from '@/services/games/dorabella/giocata'
import type { Proposal } from '@/services/games/proposalMarker'
import type { CompletedRequest } from './confirm/confirmRecord'
import type { NumberKey, NumberSlot } from './numbers/numbersRecord'
import type { RandomFill } from './numbers/slipChanges'
import type { CountChange, DrawChange } from './options/optionsRecord'
import type { RemoteFavoriteCard } from './remoteFavorite/remoteFavoriteCard'
import type { DevelopmentRequest } from './service/systemSteps'

/** Heads of chains that the rest of the app does not know. */
const OWN_EVENTS = { 'CINQUEEMARBO-GET-POST-LOG-ON': 'CINQUEEMARBO-GET-POST-LOG-ON' } as const

declare module '@/core/events/publicEvents' {
  interface ModuleTopics {
    'CINQUEEMARBO-GET-POST-LOG-ON': true
  }
}

export const GAME_EVENTS = { ...PUBLIC_EVENTS_ZEVO.CINQUE_E_MARBO, ...OWN_EVENTS }

export const EBUS = GAME_EVENTS.BUS_EVENT

type Answer<Value = void> = (value: Value) => void

/**
 * Every head of a chain, with what it takes and what it answers. Amounts are cents. A chain that
 * asks the server may end without an answer; the player has then been told why.
 */
export interface GameEvents {
  viewEmit_5emarbo_Enter: [kind: CardKind]
  viewEmit_5emarbo_Exit: []
  viewEmit_5emarbo_ResetAll: []
  'CINQUEEMARBO-GET-POST-LOG-ON': []

  viewEmit_5emarbo_NumberSelect: [key: NumberKey]
  viewEmit_5emarbo_Delete_slot: [index: number]
  viewEmit_5emarbo_Random_slot: [fill: RandomFill]
  viewEmit_5emarbo_change_focus: [index: number]
  /** Sets Rodaz for every play; without a value it flips it. */
  viewEmit_5emarbo_setAllExtra: [isOn?: boolean, answer?: Answer]
  viewEmit_5emarbo_setSingleExtra: [slot: NumberSlot, answer?: Answer]
  /** Only asks the player; "CONTINUA" comes back on `BUS`, under the name of this event. */
  viewEmit_5emarbo_Change_Card: [kind: CardKind]
  viewEmit_5emarbo_Change_Card_Confirm: [kind: CardKind, answer?: Answer<CardKind>]
  viewEmit_5emarbo_changeSistemi: [kind: SystemMode, answer?: Answer]
  viewEmit_5emarbo_RandomNumbers: []
  viewEmit_5emarbo_Add_Combination: []
  viewEmit_5emarbo_Add_Input_Number: [number: number | null, answer?: Answer]

  viewEmit_5emarbo_Get_Sviluppo_Integrale: [DevelopmentRequest, Answer<SystemDevelopment>?]
  viewEmit_5emarbo_Get_Sviluppo_ridotto: [DevelopmentRequest, Answer<SystemDevelopment>?]

  viewEmit_5emarbo_Change_Multiple_Or_Subscription: [change: CountChange]
  viewEmit_5emarbo_ChangeAmount: [cents: number, answer?: Answer<true>]
  viewEmit_5emarbo_setEstrazione: [choice: DrawChange, answer?: Answer<DrawChange>]
  viewEmit_5emarbo_ResetOption: []

  /** Answers false when it failed or was refused; the player has then been told why. */
  viewEmit_5emarbo_ConfirmCard: [proposal?: Proposal, answer?: Answer<CompletedRequest | false>]
  viewEmit_5emarbo_backToOption: []
  viewEmit_5emarbo_buyCard: []
  viewEmit_5emarbo_freePurchase: [nothing?: undefined, answer?: Answer]

  viewEmit_5emarbo_changeNumberItemsResponseDetails: [pageSize: number]
  viewEmit_5emarbo_Get_Esiti_Sviluppo_Integrale_fromDetail: [
    OutcomeRequest,
    Answer<SystemOutcomes>?,
  ]
  viewEmit_5emarbo_Get_Esiti_Sviluppo_ridotto_fromDetail: [OutcomeRequest, Answer<SystemOutcomes>?]
  viewEmit_5emarbo_NextPaginationCombinationGroup: [index: number, answer?: Answer]
  viewEmit_5emarbo_AddNextPaginationCombinationGroup: [index: number, answer?: Answer]
  viewEmit_5emarbo_closeDetail: []

  // The slips that the server keeps.
  viewEmit_5emarbo_PlayFavoriteRemoteCard: [card: RemoteFavoriteCard, answer?: Answer]
  viewEmit_5emarbo_SaveCard: [nothing?: undefined, answer?: Answer<true>]
  viewEmit_5emarbo_loadCardfavorite: [nothing?: undefined, answer?: Answer]
  viewEmit_5emarbo_DeleteSavedCard: [idCard: string, answer?: Answer<true>]
}

/**
 * Runs a chain: `emitGame('viewEmit_5emarbo_Delete_slot', 0)`. Unless a step waits for the server,
 * the records are up to date when it returns.
 */
export function emitGame<Event extends keyof GameEvents>(
  event: Event,
  ...[data, answer]: GameEvents[Event]
): void {
  EBUS.emit(GAME_EVENTS[event], data, answer as Answer<unknown> | undefined)
}
