/*
 * Lists, for the events the controller does not handle itself, which module steps run and in what
 * order. A step's name starts with the module that supplies it, and what a step passes on becomes
 * the input of the next one. This is how a click travels from the module that knows the slip,
 * through the service module that sends the request, to the module that stores the answer. Modules
 * therefore need not call each other: their order here is the only link between them.
 */
import type { CommandChain } from '@/services/games/engine/declareChains'
import { linkedChains } from '@/services/games/engine/linkedChains'
import type { GameEvents } from './gameEvents'
import type { Steps } from './registerSteps'
import type { StepName } from './stepNames'

/** What every event sets going. Those that read or change the state record are the controller's. */
export type Chains = Record<keyof GameEvents, CommandChain<StepName>>

/**
 * Order matters within a chain. Numbers change before OPTIONS-MODULE-slotsChange runs, so the
 * options work with the new slots. In buyCard the confirm step builds the body, the service sends
 * it, the detail step keeps the slip and returns the page to ask for, and the summary closes last,
 * once the result is open. A step that does not call next, as when a full system lacks its plays,
 * stops the rest. The two pagination chains differ in their last step alone: one replaces the
 * combinations, the other appends them. The type arguments have a call of their own, so the
 * table's type can still be inferred.
 */
export const CHAINS = linkedChains<Steps, GameEvents>()({
  viewEmit_5emarbo_ResetAll: {
    steps: [
      'NUMBERS-MODULE-ResetNumbers',
      'OPTIONS-MODULE-ResetOption',
      'CONFIRM-MODULE-ResetConfirm',
      'DETAIL-MODULE-ResetDetail',
    ],
  },

  viewEmit_5emarbo_NumberSelect: {
    steps: ['NUMBERS-MODULE-numberSelect', 'OPTIONS-MODULE-slotsChange'],
  },
  viewEmit_5emarbo_Delete_slot: {
    steps: ['NUMBERS-MODULE-DeleteSlot', 'OPTIONS-MODULE-slotsChange'],
  },
  viewEmit_5emarbo_Random_slot: {
    steps: ['NUMBERS-MODULE-RandomSlot', 'OPTIONS-MODULE-slotsChange'],
  },
  viewEmit_5emarbo_change_focus: { steps: ['NUMBERS-MODULE-ChangeFocus'] },
  viewEmit_5emarbo_setAllExtra: {
    steps: ['NUMBERS-MODULE-SetAllExtra', 'OPTIONS-MODULE-slotsChange'],
    end: 'answers',
  },
  viewEmit_5emarbo_setSingleExtra: {
    steps: ['NUMBERS-MODULE-setSingleExtra', 'OPTIONS-MODULE-slotsChange'],
    end: 'answers',
  },
  viewEmit_5emarbo_changeSistemi: {
    steps: ['NUMBERS-MODULE-changeSistemi', 'OPTIONS-MODULE-changeSistemi'],
    end: 'answers',
  },
  viewEmit_5emarbo_RandomNumbers: {
    steps: ['NUMBERS-MODULE-RandomNumbers', 'OPTIONS-MODULE-slotsChange'],
  },
  viewEmit_5emarbo_Add_Combination: { steps: ['NUMBERS-MODULE-AddCombination'] },
  viewEmit_5emarbo_Add_Input_Number: {
    steps: ['NUMBERS-MODULE-InputNumber', 'OPTIONS-MODULE-slotsChange'],
    end: 'answers',
  },

  viewEmit_5emarbo_Get_Sviluppo_Integrale: {
    steps: [
      'SERVICE-MODULE-sviluppoIntegrale',
      'OPTIONS-MODULE-sviluppoIntegrale',
      'CONFIRM-MODULE-sviluppoIntegrale',
    ],
    end: 'answers',
  },
  viewEmit_5emarbo_Get_Sviluppo_ridotto: {
    steps: ['SERVICE-MODULE-sviluppoRidotto'],
    end: 'answers',
  },

  viewEmit_5emarbo_Change_Multiple_Or_Subscription: {
    steps: ['OPTIONS-MODULE-changeMultipleSubscription'],
  },
  viewEmit_5emarbo_ChangeAmount: { steps: ['OPTIONS-MODULE-ChangeAmount'], end: 'answers' },
  viewEmit_5emarbo_setEstrazione: { steps: ['OPTIONS-MODULE-setEstrazione'], end: 'answers' },
  viewEmit_5emarbo_ResetOption: { steps: ['OPTIONS-MODULE-ResetOption'] },

  viewEmit_5emarbo_ConfirmCard: {
    steps: [
      'OPTIONS-MODULE-ConfirmCard',
      'SERVICE-MODULE-ConfirmCard',
      'CONFIRM-MODULE-ConfirmCard',
    ],
    end: 'answers',
  },
  viewEmit_5emarbo_backToOption: { steps: ['CONFIRM-MODULE-backToOption'] },
  viewEmit_5emarbo_buyCard: {
    steps: [
      'CONFIRM-MODULE-buyCard',
      'SERVICE-MODULE-buyCard',
      'SERVICE-MODULE-statePlayed',
      'DETAIL-MODULE-responseDetailCard',
      'SERVICE-MODULE-requestDetailCombinationPlayed',
      'DETAIL-MODULE-responseDetailCombinationPlayed',
      'CONFIRM-MODULE-closeView',
    ],
    end: 'passesOn',
    priority: 1,
  },
  viewEmit_5emarbo_freePurchase: { steps: ['SERVICE-MODULE-FreePurchase'], end: 'answers' },

  viewEmit_5emarbo_changeNumberItemsResponseDetails: {
    steps: ['DETAIL-MODULE-changeNumberItemsResponseDetails'],
  },
  viewEmit_5emarbo_Get_Esiti_Sviluppo_Integrale_fromDetail: {
    steps: ['SERVICE-MODULE-esitiSviluppoIntegrale', 'DETAIL-MODULE-esitiSviluppoIntegrale'],
    end: 'answers',
  },
  viewEmit_5emarbo_Get_Esiti_Sviluppo_ridotto_fromDetail: {
    steps: ['SERVICE-MODULE-esitiSviluppoRidotto', 'DETAIL-MODULE-esitiSviluppoRidotto'],
    end: 'answers',
  },
  viewEmit_5emarbo_NextPaginationCombinationGroup: {
    steps: [
      'DETAIL-MODULE-NextPaginationCombinationGroup',
      'SERVICE-MODULE-requestDetailCombinationPlayed',
      'DETAIL-MODULE-NextPaginationCombinationGroupResponse',
    ],
    end: 'answers',
  },
  viewEmit_5emarbo_AddNextPaginationCombinationGroup: {
    steps: [
      'DETAIL-MODULE-NextPaginationCombinationGroup',
      'SERVICE-MODULE-requestDetailCombinationPlayed',
      'DETAIL-MODULE-AddNextPaginationCombinationGroupResponse',
    ],
    end: 'answers',
  },
  viewEmit_5emarbo_closeDetail: { steps: ['DETAIL-MODULE-closeDetail'] },

  viewEmit_5emarbo_PlayFavoriteRemoteCard: {
    steps: ['NUMBERS-MODULE-playFavoriteRemoteCard', 'OPTIONS-MODULE-playFavoriteRemoteCard'],
    end: 'answers',
  },
  viewEmit_5emarbo_SaveCard: {
    steps: [
      'REMOTE-FAVORITE-MODULE-SaveCard',
      'SERVICE-MODULE-SaveCard',
      'REMOTE-FAVORITE-MODULE-SavedCard',
    ],
    end: 'answers',
  },
  viewEmit_5emarbo_loadCardfavorite: {
    steps: ['SERVICE-MODULE-loadCardfavorite', 'REMOTE-FAVORITE-MODULE-loadCardfavorite'],
    end: 'acknowledges',
  },
  viewEmit_5emarbo_DeleteSavedCard: {
    steps: ['SERVICE-MODULE-deleteSavedCard', 'REMOTE-FAVORITE-MODULE-deleteSavedCard'],
    end: 'answers',
  },
})
