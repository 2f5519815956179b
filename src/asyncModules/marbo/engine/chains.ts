/*
 * Maps the events of the game to the module steps they run, in order. Steps hand data along the
 * chain: a CONFIRM or DETAIL step builds a request from its record, a SERVICE step sends it, and a
 * later step stores the answer. The service steps for the pre-validation and for the bought
 * combinations each stand in two chains, one for the first page and one for further pages, so a
 * change to either affects both.
 */
import type { CommandChain } from '@/services/games/engine/declareChains'
import { linkedChains } from '@/services/games/engine/linkedChains'
import type { GameEvents } from './gameEvents'
import type { Steps } from './registerSteps'
import type { StepName } from './stepNames'

/** What every event sets going. The entry, its post-logon and the exit are the controller's. */
export type Chains = Record<keyof GameEvents, CommandChain<StepName>>

/**
 * The order of the steps matters. Where numbers change, the NUMBERS step runs ahead of the OPTIONS
 * step. In a purchase, `DETAIL-MODULE-responseDetailCard` supplies the page that the next service
 * step asks for, and the confirm step is hidden last, when the result is already open. A favourite
 * is fetched and set before the confirm and detail records are cleared.
 * `DETAIL-MODULE-closeDetail`, `DETAIL-MODULE-getIds` and `DETAIL-MODULE-simbomarbiPlayed` never
 * call `next`, so no step can follow them in a chain.
 */
export const CHAINS = linkedChains<Steps, GameEvents>()({
  'MARBO-RESET-ALL': {
    steps: [
      'NUMBERS-MODULE-reset',
      'OPTIONS-MODULE-reset',
      'CONFIRM-MODULE-reset',
      'DETAIL-MODULE-reset',
    ],
  },

  viewEmit_marbo_NumberSelect: {
    steps: ['NUMBERS-MODULE-numberSelect', 'OPTIONS-MODULE-numberSelect'],
  },
  viewEmit_marbo_RandomNumbers: {
    steps: ['NUMBERS-MODULE-RandomNumbers', 'OPTIONS-MODULE-RandomNumbers'],
  },
  viewEmit_marbo_ResetNumbers: {
    steps: ['NUMBERS-MODULE-ResetNumbers', 'OPTIONS-MODULE-ResetNumbers'],
  },
  viewEmit_marbo_changeSistemSelected: {
    steps: ['NUMBERS-MODULE-changeSistemSelected', 'OPTIONS-MODULE-changeSistemSelected'],
  },
  viewEmit_marbo_ChangeMarboPiuGame: {
    steps: ['MARBOPIU-MODULE-changeGame', 'NUMBERS-MODULE-changeGame', 'OPTIONS-MODULE-changeGame'],
    end: 'acknowledges',
  },
  viewEmit_convertTomarbopiu: {
    steps: ['MARBOPIU-MODULE-convertFromMarbo', 'NUMBERS-MODULE-setNumbers'],
  },

  viewEmit_marbo_changeRuotaState: { steps: ['OPTIONS-MODULE-changeRuotaState'] },
  viewEmit_marbo_changeSorteValue: { steps: ['OPTIONS-MODULE-changeSorteValue'], end: 'answers' },
  viewEmit_marbo_Change_Multiple_Or_Subscription: {
    steps: ['OPTIONS-MODULE-changeMultipleSubscription'],
  },
  viewEmit_marbo_setOro: { steps: ['OPTIONS-MODULE-setOro'] },

  viewEmit_marbo_ConfirmCard: {
    steps: [
      'OPTIONS-MODULE-ConfirmCard',
      'SERVICE-MODULE-ConfirmCard',
      'CONFIRM-MODULE-ConfirmCard',
    ],
    end: 'answers',
  },
  viewEmit_marbo_NextPaginationConfirmGroup: {
    steps: [
      'CONFIRM-MODULE-NextPaginationConfirmGroup',
      'SERVICE-MODULE-ConfirmCard',
      'CONFIRM-MODULE-NextPaginationConfirmGroupResponse',
    ],
  },
  viewEmit_marbo_backToOption: { steps: ['CONFIRM-MODULE-backToOption'] },
  viewEmit_marbo_buyCard: {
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
  viewEmit_marbo_freePurchase: {
    steps: ['SERVICE-MODULE-FreePurchase'],
    end: 'acknowledges',
  },

  viewEmit_marbo_getIds: { steps: ['SERVICE-MODULE-getIds', 'DETAIL-MODULE-getIds'] },
  viewEmit_marbo_simbomarbiPlayed: {
    steps: ['SERVICE-MODULE-simbomarbiPlayed', 'DETAIL-MODULE-simbomarbiPlayed'],
  },
  viewEmit_marbo_NextPaginationDetailGroup: {
    steps: [
      'DETAIL-MODULE-NextPaginationDetailGroup',
      'SERVICE-MODULE-requestDetailCombinationPlayed',
      'DETAIL-MODULE-NextPaginationDetailGroupResponse',
    ],
  },
  viewEmit_marbo_closeDetail: { steps: ['DETAIL-MODULE-closeDetail'] },

  viewEmit_marbo_SaveCard: { steps: ['OPTIONS-MODULE-SaveCard', 'SERVICE-MODULE-SaveCard'] },
  'MARBO-SET-FAVORITE-CARD': {
    steps: [
      'SERVICE-MODULE-getFavorite',
      'MARBOPIU-MODULE-setFavorite',
      'NUMBERS-MODULE-setFavorite',
      'OPTIONS-MODULE-setFavorite',
      'CONFIRM-MODULE-reset',
      'DETAIL-MODULE-closeDetail',
    ],
  },
})
