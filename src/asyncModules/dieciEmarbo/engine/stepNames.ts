/** The operations of each kind of sub-module. */
interface Operations {
  /**
   * Each string is the part of an event name after "-MODULE-". An operation may stand under
   * several kinds, as postLogOn does, because the prefix keeps the names apart.
   */
  SERVICE:
    | 'checkPromotion'
    | 'sendDataClientPromotion'
    | 'ConfirmCard'
    | 'buyCard'
    | 'statePlayed'
    | 'requestDetailCombinationPlayed'
    | 'getIds'
    | 'FreePurchase'
    | 'SaveCard'
    | 'loadCardfavorite'
    | 'getFavorite'
    | 'deleteSavedCard'
    | 'postLogOn'
  NUMBERS: 'numberSelect' | 'RandomNumbers' | 'ResetNumbers' | 'setFavorite'
  OPTIONS:
    | 'postLogOn'
    | 'numberSelect'
    | 'RandomNumbers'
    | 'ResetNumbers'
    | 'ChangeAmount'
    | 'ChangeCent'
    | 'ChangeEuro'
    | 'setGame'
    | 'converTo'
    | 'changeMultipleSubscription'
    | 'ChangeSpecialNumber'
    | 'ChangeSecondSpecialNumber'
    | 'ChangeOvertimeSelected'
    | 'ChangeAmountOvertime'
    | 'setNumberGong'
    | 'randomNumberGong'
    | 'UpdateTotalAmount'
    | 'ResetOption'
    | 'ConfirmCard'
    | 'SaveCard'
    | 'setFavorite'
  CONFIRM:
    | 'postLogOn'
    | 'ConfirmCard'
    | 'buyCard'
    | 'closeView'
    | 'backToOption'
    | 'reset'
    | 'ResetConfirm'
  DETAIL:
    | 'responseDetailCard'
    | 'responseDetailCombinationPlayed'
    | 'NextPaginationCombinationGroup'
    | 'NextPaginationCombinationGroupResponse'
    | 'getIds'
    | 'checkPromotion'
    | 'closeDetail'
    | 'ResetDetail'
  PROMOTION:
    | 'checkPromotion'
    | 'checkPromotionResponse'
    | 'CheckDataClientPromotion'
    | 'sendDataClientPromotion'
    | 'ResponseSendDataClientPromotion'
    | 'closePromotion'
  'REMOTE-FAVORITE':
    'Card' | 'loadCardfavorite' | 'SaveRemoteCard' | 'SavedCard' | 'deleteSavedCard'
}

type ModuleKind = keyof Operations

/**
 * Maps each kind to its own names and then indexes the map to join them. StepName<'NUMBERS'> gives
 * NUMBERS-MODULE-numberSelect and its three siblings. One template over both unions would also
 * admit pairs such as NUMBERS-MODULE-buyCard.
 */
export type StepName<Kind extends ModuleKind = ModuleKind> = {
  [One in Kind]: `${One}-MODULE-${Operations[One]}`
}[Kind]

/**
 * Makes every step name a key of DieciEMarboSteps in the public events. It has to be an interface,
 * since type aliases do not merge, and its body is empty because Record brings the members.
 */
declare module '@/core/events/publicEvents' {
  interface DieciEMarboSteps extends Record<StepName, true> {} // eslint-disable-line @typescript-eslint/no-empty-object-type
}
