/** The operations of each kind of sub-module. */
interface Operations {
  /** The post-logon step alone is spelt so. */
  SERVICES: 'postLogOn'
  /**
   * The same operation can stand under several kinds and is then a separate step in each:
   * ConfirmCard exists for SERVICE, OPTIONS and CONFIRM.
   */
  SERVICE:
    | 'ConfirmCard'
    | 'SaveCard'
    | 'buyCard'
    | 'statePlayed'
    | 'requestDetailCombinationPlayed'
    | 'getFavorite'
    | 'getIds'
    | 'simbomarbiPlayed'
    | 'FreePurchase'
  MARBOPIU: 'postLogOn' | 'changeGame' | 'setFavorite' | 'convertFromMarbo'
  NUMBERS:
    | 'reset'
    | 'postLogOn'
    | 'numberSelect'
    | 'RandomNumbers'
    | 'ResetNumbers'
    | 'changeSistemSelected'
    | 'changeGame'
    | 'setFavorite'
    | 'setNumbers'
  OPTIONS:
    | 'enter'
    | 'reset'
    | 'postLogOn'
    | 'numberSelect'
    | 'RandomNumbers'
    | 'changeRuotaState'
    | 'changeSorteValue'
    | 'changeMultipleSubscription'
    | 'ResetNumbers'
    | 'changeGame'
    | 'ConfirmCard'
    | 'changeSistemSelected'
    | 'SaveCard'
    | 'setFavorite'
    | 'setOro'
  CONFIRM:
    | 'reset'
    | 'ConfirmCard'
    | 'backToOption'
    | 'marboExit'
    | 'buyCard'
    | 'NextPaginationConfirmGroup'
    | 'NextPaginationConfirmGroupResponse'
    | 'closeView'
  DETAIL:
    | 'reset'
    | 'responseDetailCard'
    | 'responseDetailCombinationPlayed'
    | 'NextPaginationDetailGroup'
    | 'NextPaginationDetailGroupResponse'
    | 'closeDetail'
    | 'marboExit'
    | 'getIds'
    | 'simbomarbiPlayed'
}

type ModuleKind = keyof Operations

/**
 * Builds the names for each kind and then reads them out as one union, so StepName<'MARBOPIU'>
 * includes 'MARBOPIU-MODULE-changeGame'. A plain template over both unions would also allow pairs
 * that do not exist, such as 'DETAIL-MODULE-setOro'. Without an argument it covers every kind.
 */
export type StepName<Kind extends ModuleKind = ModuleKind> = {
  [One in Kind]: `${One}-MODULE-${Operations[One]}`
}[Kind]

/**
 * Adds the names to the shared event types, so an operation added above is known there as well.
 */
declare module '@/core/events/publicEvents' {
  // Only an interface can merge with the one declared in that module. Its body stays empty because
  // the names come from the Record.
  interface MarboSteps extends Record<StepName, true> {} // eslint-disable-line @typescript-eslint/no-empty-object-type
}
