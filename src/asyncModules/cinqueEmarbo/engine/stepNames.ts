/** The operations of each kind of sub-module. */
interface Operations {
  SERVICE:
    | 'postLogOn'
    | 'ConfirmCard'
    | 'buyCard'
    | 'statePlayed'
    | 'requestDetailCombinationPlayed'
    | 'sviluppoIntegrale'
    | 'sviluppoRidotto'
    | 'esitiSviluppoIntegrale'
    | 'esitiSviluppoRidotto'
    | 'FreePurchase'
    | 'SaveCard'
    | 'loadCardfavorite'
    | 'deleteSavedCard'
  NUMBERS:
    | 'enter'
    | 'ResetNumbers'
    | 'postLogOn'
    | 'numberSelect'
    | 'DeleteSlot'
    | 'RandomSlot'
    | 'ChangeFocus'
    | 'changeCard'
    | 'changeSistemi'
    | 'SetAllExtra'
    | 'setSingleExtra'
    | 'InputNumber'
    | 'playFavoriteRemoteCard'
    | 'AddCombination'
    | 'RandomNumbers'
  OPTIONS:
    | 'enter'
    | 'changeCard'
    | 'ResetOption'
    | 'postLogOn'
    | 'slotsChange'
    | 'changeSistemi'
    | 'changeMultipleSubscription'
    | 'ChangeAmount'
    | 'setEstrazione'
    | 'ConfirmCard'
    | 'sviluppoIntegrale'
    | 'playFavoriteRemoteCard'
  CONFIRM:
    'ConfirmCard' | 'backToOption' | 'buyCard' | 'closeView' | 'ResetConfirm' | 'sviluppoIntegrale'
  DETAIL:
    | 'responseDetailCard'
    | 'responseDetailCombinationPlayed'
    | 'NextPaginationCombinationGroup'
    | 'NextPaginationCombinationGroupResponse'
    | 'AddNextPaginationCombinationGroupResponse'
    | 'closeDetail'
    | 'ResetDetail'
    | 'changeNumberItemsResponseDetails'
    | 'esitiSviluppoIntegrale'
    | 'enter'
    | 'esitiSviluppoRidotto'
  'REMOTE-FAVORITE': 'Card' | 'SaveCard' | 'SavedCard' | 'loadCardfavorite' | 'deleteSavedCard'
}

type ModuleKind = keyof Operations

/**
 * Indexing the mapped type by Kind turns it into a union, so StepName alone covers every kind and
 * StepName<'CONFIRM'> just one. The template pairs an operation with its own kind only:
 * 'CONFIRM-MODULE-buyCard' is a valid name, 'CONFIRM-MODULE-enter' is not, because 'enter' is
 * absent from that kind's list.
 */
export type StepName<Kind extends ModuleKind = ModuleKind> = {
  [One in Kind]: `${One}-MODULE-${Operations[One]}`
}[Kind]

declare module '@/core/events/publicEvents' {
  // Declaration merging gives the shared interface a key for each step name, with true as a mere
  // marker type. It exists for the type checker and emits no code. An operation added to the lists
  // above appears here by itself, and one removed there stops compiling wherever its name is
  // checked against these keys.
  interface CinqueEMarboSteps extends Record<StepName, true> {} // eslint-disable-line @typescript-eslint/no-empty-object-type
}
