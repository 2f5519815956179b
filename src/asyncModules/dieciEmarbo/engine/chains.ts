/*
 * Sets out, event by event, which steps of the game's modules run, in which order, and how the
 * chain ends. `GameController` adds its own three chains and declares them all on the game's bus,
 * so a screen only emits an event and need not know the modules behind it. Modules meet only
 * through these lists: one step prepares, a service step talks to the server, and a later step
 * takes in the answer. The controller spreads this table after its own entries, so an event named
 * in both places would take the chain from here.
 */
import { logInfo } from '@/core/Logger'
import type { CommandChain, FinalListener } from '@/services/games/engine/declareChains'
import { linkedChains } from '@/services/games/engine/linkedChains'
import { emitGame, type GameEvents } from './gameEvents'
import { LOG } from './logPrefixes'
import type { Steps } from './registerSteps'
import type { StepName } from './stepNames'

/** What every event sets going. The entry, its post-logon and the exit are the controller's. */
export type Chains = Record<keyof GameEvents, CommandChain<StepName>>

/** It would show on the result of the slip that has just been bought. */
const closeEarlierPromotion: FinalListener = (card, { next }) => {
  // The promotion goes first and the card is passed on afterwards. This end belongs to the
  // purchase alone; closing the promotion is a chain of its own, which screens can also start
  // directly.
  emitGame('viewEmit_10emarbo_closePromotion')
  next(card)
}

/**
 * The callback gets no argument, so whoever asked learns that the chain has ended but not with
 * what result. It is optional, as an event may be sent without one.
 */
const logAndAnswer: FinalListener = (_, { callback }) => {
  logInfo(LOG.controller, 'freePurchase')
  callback?.()
}

/**
 * The empty second call lets the table's own type be inferred, while the first fixes the types of
 * the steps and events. Order inside a list carries meaning. Where numbers and options both take
 * part, the numbers go first. A conversion changes the options, clears the confirm and detail
 * records, and only then confirms afresh; resetting later would wipe the new confirmation. A
 * purchase closes the confirm view last, once the detail steps have run.
 * `viewEmit_10emarbo_ResetAll` leaves the promotion alone, whereas loading a favourite closes it.
 */
export const CHAINS = linkedChains<Steps, GameEvents>()({
  viewEmit_10emarbo_NumberSelect: {
    steps: ['NUMBERS-MODULE-numberSelect', 'OPTIONS-MODULE-numberSelect'],
  },
  viewEmit_10emarbo_RandomNumbers: {
    steps: ['NUMBERS-MODULE-RandomNumbers', 'OPTIONS-MODULE-RandomNumbers'],
  },
  viewEmit_10emarbo_ResetNumbers: {
    steps: ['NUMBERS-MODULE-ResetNumbers', 'OPTIONS-MODULE-ResetNumbers'],
  },
  viewEmit_10emarbo_ResetAll: {
    steps: [
      'NUMBERS-MODULE-ResetNumbers',
      'OPTIONS-MODULE-ResetOption',
      'CONFIRM-MODULE-ResetConfirm',
      'DETAIL-MODULE-ResetDetail',
    ],
  },

  viewEmit_10emarbo_Set_game: { steps: ['OPTIONS-MODULE-setGame'] },
  viewEmit_10emarbo_ChangeSpecialNumber: { steps: ['OPTIONS-MODULE-ChangeSpecialNumber'] },
  viewEmit_10emarbo_ChangeSecondSpecialNumber: {
    steps: ['OPTIONS-MODULE-ChangeSecondSpecialNumber'],
  },
  viewEmit_10emarbo_Change_Multiple_Or_Subscription: {
    steps: ['OPTIONS-MODULE-changeMultipleSubscription'],
  },
  viewEmit_10emarbo_ChangeAmount: { steps: ['OPTIONS-MODULE-ChangeAmount'], end: 'answers' },
  viewEmit_10emarbo_ChangeCent: { steps: ['OPTIONS-MODULE-ChangeCent'] },
  viewEmit_10emarbo_ChangeEuro: { steps: ['OPTIONS-MODULE-ChangeEuro'] },
  viewEmit_10emarbo_ResetOption: { steps: ['OPTIONS-MODULE-ResetOption'] },
  viewEmit_10emarbo_UpdateTotalAmount: { steps: ['OPTIONS-MODULE-UpdateTotalAmount'] },
  viewEmit_10emarbo_ChangeOvertimeSelected: { steps: ['OPTIONS-MODULE-ChangeOvertimeSelected'] },
  viewEmit_10emarbo_ChangeAmountOvertime: {
    steps: ['OPTIONS-MODULE-ChangeAmountOvertime'],
    end: 'answers',
  },
  viewEmit_10emarbo_setNumberGong: { steps: ['OPTIONS-MODULE-setNumberGong'], end: 'answers' },
  viewEmit_10emarbo_randomNumberGong: {
    steps: ['OPTIONS-MODULE-randomNumberGong'],
    end: 'answers',
  },

  viewEmit_10emarbo_ConfirmCard: {
    steps: [
      'OPTIONS-MODULE-ConfirmCard',
      'SERVICE-MODULE-ConfirmCard',
      'CONFIRM-MODULE-ConfirmCard',
      'REMOTE-FAVORITE-MODULE-Card',
    ],
    end: 'answers',
  },
  viewEmit_10emarbo_backToOption: { steps: ['CONFIRM-MODULE-backToOption'] },
  viewEmit_10emarbo_converTo: {
    steps: [
      'OPTIONS-MODULE-converTo',
      'CONFIRM-MODULE-ResetConfirm',
      'DETAIL-MODULE-ResetDetail',
      'OPTIONS-MODULE-ConfirmCard',
      'SERVICE-MODULE-ConfirmCard',
      'CONFIRM-MODULE-ConfirmCard',
    ],
    end: 'answers',
  },
  viewEmit_10emarbo_buyCard: {
    steps: [
      'CONFIRM-MODULE-buyCard',
      'SERVICE-MODULE-buyCard',
      'SERVICE-MODULE-statePlayed',
      'DETAIL-MODULE-responseDetailCard',
      'SERVICE-MODULE-requestDetailCombinationPlayed',
      'DETAIL-MODULE-responseDetailCombinationPlayed',
      'CONFIRM-MODULE-closeView',
    ],
    end: closeEarlierPromotion,
    priority: 1,
  },
  viewEmit_10emarbo_freePurchase: {
    steps: ['SERVICE-MODULE-FreePurchase'],
    end: logAndAnswer,
  },

  viewEmit_10emarbo_getIds: { steps: ['SERVICE-MODULE-getIds', 'DETAIL-MODULE-getIds'] },
  viewEmit_10emarbo_NextPaginationCombinationGroup: {
    steps: [
      'DETAIL-MODULE-NextPaginationCombinationGroup',
      'SERVICE-MODULE-requestDetailCombinationPlayed',
      'DETAIL-MODULE-NextPaginationCombinationGroupResponse',
    ],
  },
  viewEmit_10emarbo_closeDetail: { steps: ['DETAIL-MODULE-closeDetail'] },

  viewEmit_10emarbo_checkPromotion: {
    steps: [
      'DETAIL-MODULE-checkPromotion',
      'PROMOTION-MODULE-checkPromotion',
      'SERVICE-MODULE-checkPromotion',
      'PROMOTION-MODULE-checkPromotionResponse',
    ],
  },
  viewEmit_10emarbo_CheckDataClientPromotion: {
    steps: ['PROMOTION-MODULE-CheckDataClientPromotion'],
  },
  viewEmit_10emarbo_sendDataClientPromotion: {
    steps: [
      'PROMOTION-MODULE-sendDataClientPromotion',
      'SERVICE-MODULE-sendDataClientPromotion',
      'PROMOTION-MODULE-ResponseSendDataClientPromotion',
    ],
  },
  viewEmit_10emarbo_closePromotion: { steps: ['PROMOTION-MODULE-closePromotion'] },

  viewEmit_10emarbo_SaveCard: {
    steps: [
      'OPTIONS-MODULE-SaveCard',
      'SERVICE-MODULE-SaveCard',
      'REMOTE-FAVORITE-MODULE-SavedCard',
    ],
    end: 'answers',
  },
  viewEmit_10emarbo_SaveRemoteCard: {
    steps: [
      'REMOTE-FAVORITE-MODULE-SaveRemoteCard',
      'SERVICE-MODULE-SaveCard',
      'REMOTE-FAVORITE-MODULE-SavedCard',
    ],
    end: 'answers',
  },
  viewEmit_10emarbo_loadCardfavorite: {
    steps: ['SERVICE-MODULE-loadCardfavorite', 'REMOTE-FAVORITE-MODULE-loadCardfavorite'],
    end: 'acknowledges',
  },
  viewEmit_10emarbo_DeleteSavedCard: {
    steps: ['SERVICE-MODULE-deleteSavedCard', 'REMOTE-FAVORITE-MODULE-deleteSavedCard'],
    end: 'answers',
  },
  'DIECIEMARBO-SET-FAVORITE-CARD': {
    steps: [
      'SERVICE-MODULE-getFavorite',
      'NUMBERS-MODULE-setFavorite',
      'OPTIONS-MODULE-setFavorite',
      'CONFIRM-MODULE-reset',
      'DETAIL-MODULE-closeDetail',
      'PROMOTION-MODULE-closePromotion',
    ],
  },
})
