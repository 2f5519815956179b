/*
 * Builds the table of event names by group, and gives some groups a bus whose topics are typed
 * from those names. Two helpers derive member and event from one list of names. Names that break
 * the rule are written out beside them, so the strings here are the contract between emitter and
 * listener. A module extends a group by declaring steps or topics in the empty interfaces, which
 * changes types only: the step itself must still be registered with `cmd` before a chain can run
 * through it. An event name must not contain "|", because `on` splits its topic there while `emit`
 * looks up the whole text.
 */
import { EventBus } from './EventBus'

/** Names built by rule: member "viewEmit_<own name>", event "<scope>:viewEmit:<own name>". */
function viewEvents<
  const Scope extends string,
  const Prefix extends string,
  const Name extends string,
>(scope: Scope, prefix: Prefix, names: readonly Name[]) {
  // `Object.fromEntries` loses the literal names, so the cast states them again. Nothing checks
  // one against the other: a change to a template string has to be made in the type as well. With
  // scope "client", prefix "10emarbo_" and name "Enter", the member is `viewEmit_10emarbo_Enter`
  // and the event "client:viewEmit:10emarbo_Enter".
  return Object.fromEntries(
    names.map((name) => [`viewEmit_${prefix}${name}`, `${scope}:viewEmit:${prefix}${name}`]),
  ) as { [N in Name as `viewEmit_${Prefix}${N}`]: `${Scope}:viewEmit:${Prefix}${N}` }
}

/** Members that keep their whole name: "<scope>viewEmit_<own name>". */
function wholeNameEvents<const Scope extends string, const Name extends string>(
  scope: Scope,
  names: readonly Name[],
) {
  // No separator is added after the scope, so it must bring its own colon: "global:" with
  // "logInReady" gives "global:viewEmit_logInReady". The cast repeats the pattern for the
  // compiler, and both must change together.
  return Object.fromEntries(
    names.map((name) => [`viewEmit_${name}`, `${scope}viewEmit_${name}`]),
  ) as { [N in Name as `viewEmit_${N}`]: `${Scope}viewEmit_${N}` }
}

/**
 * A name is part of both the member and the event, so correcting its spelling here alters the text
 * that is sent, too. Other code that writes the event out as a string would then no longer match.
 */
const commonServiceEvents = wholeNameEvents('global:', [
  'getTimeStampServer',
  'getMARBOMonthExtractions',
  'getMARBODaysMothExtraction',
  'getMARBOLastExtraction',
  '10eMarboGetTimeStampServer',
  'get10eMARBOMonthExtractions',
  'get10eMARBODaysExtraction',
  'get10eMARBODaysMarboMothExtraction',
  'get10eMARBONumbersProgressiveExtrations',
])

/**
 * The two members written out have an event equal to their own name, without a scope. `as const`
 * keeps them literal; as plain strings they would widen the topic type of the global bus to any
 * string, and a misspelt topic would compile.
 */
const globalEvents = {
  ...wholeNameEvents('global:', [
    'configurationsLoaded',
    'paramsForServiceZEVOReady',
    'logInReady',
  ]),
  viewEmit_openUrlFromPopUpButton: 'viewEmit_openUrlFromPopUpButton',
  login_page_url_reseller_logged: 'login_page_url_reseller_logged',
} as const

/**
 * The last two members break the rule and can't move into the list. One event has a capital in
 * "BuyCard" where its member has "buyCard", and names are compared by case. The other lacks
 * "10emarbo_" and is the same text as the pagination event of the `5emarbo_` group: on the groups'
 * own buses they stay apart, but on the shared `BUS` they would be one event.
 */
const dieciEmarboEvents = {
  ...viewEvents('client', '10emarbo_', [
    'Enter',
    'Exit',
    'ResetAll',
    'NumberSelect',
    'RandomNumbers',
    'ResetNumbers',
    'ResetConfirm',
    'ResetDetail',
    'Set_game',
    'Type_game_frequent',
    'Type_game_marbo',
    'Type_game_immediate',
    'ChangeSpecialNumber',
    'ChangeSecondSpecialNumber',
    'Change_Multiple_Or_Subscription',
    'Change_frequent_Multiple',
    'Change_frequent_Subscription',
    'Change_marbo_Multiple',
    'Change_marbo_Subscription',
    'Change_immediate_Multiple',
    'Change_immediate_Subscription',
    'ChangeAmount',
    'ChangeCent',
    'ChangeEuro',
    'ResetOption',
    'ConfirmCard',
    'backToOption',
    'SaveCard',
    'buyNextCombination',
    'closeDetail',
    'checkPromotion',
    'closePromotion',
    'CheckDataClientPromotion',
    'sendDataClientPromotion',
    'loadCardfavorite',
    'getIds',
    'converTo',
    'ClientConfirm_ConvertToQrcode',
    'ErroreGiocata',
    'ChangeOvertimeSelected',
    'freePurchase',
    'closePreconvalida',
    'ChangeAmountOvertime',
    'UpdateTotalAmount',
    'setNumberGong',
    'randomNumberGong',
  ]),
  viewEmit_10emarbo_buyCard: 'client:viewEmit:10emarbo_BuyCard',
  viewEmit_10emarbo_NextPaginationCombinationGroup:
    'client:viewEmit:NextPaginationCombinationGroup',
} as const

/**
 * Both pagination names follow the rule here and so carry "marbo_" in their events, unlike the
 * pagination events written out in the neighbouring groups. `viewEmit_convertTomarbopiu` has the
 * prefix neither in its member nor in its event.
 */
const marboEvents = {
  ...viewEvents('client', 'marbo_', [
    'Enter',
    'Exit',
    'NumberSelect',
    'RandomNumbers',
    'ResetNumbers',
    'ChangeMarboPiuGame',
    'changeRuotaState',
    'changeSorteValue',
    'Change_Multiple_Or_Subscription',
    'Change_Subscription',
    'Change_Multiple',
    'changeSistemSelected',
    'ConfirmCard',
    'backToOption',
    'SaveCard',
    'NextPaginationConfirmGroup',
    'NextPaginationDetailGroup',
    'closeDetail',
    'loadCardfavorite',
    'getIds',
    'ClientConfirm_ConvertToQrcode',
    'ErroreGiocata',
    'confirmDedadudozi',
    'confirmDedadudoziAnnulla',
    'simbomarbiPlayed',
    'freePurchase',
    'setOro',
  ]),
  viewEmit_convertTomarbopiu: 'client:viewEmit:convertTomarbopiu',
  viewEmit_marbo_buyCard: 'client:viewEmit:marbo_BuyCard',
} as const

/**
 * The events written out after the list can't be worked out from their members. Apart from
 * "5emarbo_BuyCard" and "5emarbo:Add_Combination", the latter with a colon instead of the
 * underscore, they drop the group's prefix altogether.
 * `viewEmit_5emarbo_Get_Sviluppo_Integrale_fromDetail` also loses its "Get_". Use the member
 * instead of typing the text.
 */
const cinqueEmarboEvents = {
  ...viewEvents('client', '5emarbo_', [
    'Enter',
    'Exit',
    'ResetAll',
    'NumberSelect',
    'Delete_slot',
    'Random_slot',
    'RandomNumbers',
    'ResetNumbers',
    'ResetConfirm',
    'ResetDetail',
    'Type_game_frequent',
    'Type_game_marbo',
    'Type_game_immediate',
    'Change_Multiple_Or_Subscription',
    'Change_Multiple',
    'Change_Subscription',
    'ChangeAmount',
    'ResetOption',
    'ConfirmCard',
    'backToOption',
    'SaveCard',
    'buyNextCombination',
    'closeDetail',
    'checkPromotion',
    'closePromotion',
    'CheckDataClientPromotion',
    'sendDataClientPromotion',
    'loadCardfavorite',
    'getIds',
    'converToImmediata',
    'ClientConfirm_ConvertToQrcode',
    'DeleteSavedCard',
    'DetailCard',
    'RePlayCard',
    'ErroreGiocata',
    'PlayFavoriteRemoteCard',
    'changeNumberItemsResponseDetails',
    'change_focus',
    'Get_Esiti_Sviluppo_Integrale_fromDetail',
    'changeSistemi',
    'Get_Esiti_Sviluppo_ridotto_fromDetail',
    'freePurchase',
    'setAllExtra',
    'setSingleExtra',
    'setEstrazione',
  ]),
  viewEmit_5emarbo_buyCard: 'client:viewEmit:5emarbo_BuyCard',
  viewEmit_5emarbo_NextPaginationCombinationGroup: 'client:viewEmit:NextPaginationCombinationGroup',
  viewEmit_5emarbo_AddNextPaginationCombinationGroup:
    'client:viewEmit:AddNextPaginationCombinationGroup',
  viewEmit_5emarbo_Add_Combination: 'client:viewEmit:5emarbo:Add_Combination',
  viewEmit_5emarbo_Add_Input_Number: 'client:viewEmit:Add_Input_Number',
  viewEmit_5emarbo_Change_Card: 'client:viewEmit:Change_Card',
  viewEmit_5emarbo_Change_Card_Confirm: 'client:viewEmit:Change_Card_Confirm',
  viewEmit_5emarbo_Get_Sviluppo_Integrale: 'client:viewEmit:Get_Sviluppo_Integrale',
  viewEmit_5emarbo_Get_Sviluppo_Integrale_fromDetail:
    'client:viewEmit:Sviluppo_Integrale_fromDetail',
  viewEmit_5emarbo_confirm_popup_partial_combinations:
    'client:viewEmit:confirm_popup_partial_combinations',
  viewEmit_5emarbo_callBack_max_subscription: 'client:viewEmit:callBack_max_subscription',
  viewEmit_5emarbo_Get_Sviluppo_ridotto: 'client:viewEmit:Get_Sviluppo_ridotto',
} as const

/**
 * The prefix is empty because the names already say which draw they belong to. The subscribe event
 * repeats "viewEmit_" after the scope, a form that `viewEvents` doesn't produce, so it is written
 * out.
 */
const frequentDrawEvents = {
  ...viewEvents('client', '', [
    'estrazioneFrequente_Enter',
    'estrazioneFrequente_Exit',
    'getDetailsListPlayEstrazioneFrequente',
  ]),
  viewEmit_estrazioneFrequente_number_subscribe:
    'client:viewEmit:viewEmit_estrazioneFrequente_number_subscribe',
} as const

/**
 * With this longer scope the events read "client:viewEmit:viewEmit_estrazioneImmediata_Enter",
 * whereas the frequent draw has "client:viewEmit:estrazioneFrequente_Enter". One can't be had from
 * the other by swapping the name of the draw.
 */
const immediateDrawEvents = {
  ...wholeNameEvents('client:viewEmit:', [
    'estrazioneImmediata_Enter',
    'estrazioneImmediata_Exit',
    'estrazioneImmediata_GetExtrations',
  ]),
} as const

/**
 * The steps that the modules of each group register on the group's bus. A module adds its own:
 * `declare module '@/core/events/publicEvents' { interface DieciEMarboSteps { 'SERVICE-MODULE-postLogOn': true } }`
 */
export interface DieciEMarboSteps {} // eslint-disable-line @typescript-eslint/no-empty-object-type
export interface MarboSteps {} // eslint-disable-line @typescript-eslint/no-empty-object-type
export interface CinqueEMarboSteps {} // eslint-disable-line @typescript-eslint/no-empty-object-type
export interface EstrazioneFrequenteSteps {} // eslint-disable-line @typescript-eslint/no-empty-object-type
export interface EstrazioneImmediataSteps {} // eslint-disable-line @typescript-eslint/no-empty-object-type

/** Topics that stay inside a module, such as "MARBO-RESET-ALL": it adds them like its steps. */
export interface ModuleTopics {} // eslint-disable-line @typescript-eslint/no-empty-object-type

type Values<Table> = Table[keyof Table]

/**
 * The type arguments can't be inferred, since there is no parameter to infer them from, and must
 * be given at each call. `Extract` keeps the string keys that `EventBus` asks for. As long as
 * nobody has declared a step for a group, its step type is `never`: `cmd` accepts no name and a
 * topic with a "|" doesn't compile. `ModuleTopics` goes into every module bus, so the compiler
 * accepts one module's topic on another's bus, though an emit there reaches no listener of the
 * first.
 */
function moduleBus<Events, Steps>() {
  return new EventBus<
    Extract<Values<Events> | keyof ModuleTopics, string>,
    Extract<keyof Steps, string>
  >()
}

/**
 * The buses are created once, when the module is first loaded, and everyone who imports the table
 * shares them. The type of `BUS` takes its names from the strings directly inside a group, so
 * `BUS_EVENT` and the nested `states` add none to it. Equal member names don't mean equal events:
 * `viewEmit_configurationsLoaded` is "global:viewEmit_configurationsLoaded" under `GLOBAL` but
 * "main:viewEmit:configurationsLoaded" under `MAIN_VIEW`. The global and common service buses have
 * `never` for their steps, so they take plain topics only.
 */
export const PUBLIC_EVENTS_ZEVO = {
  GLOBAL: { ...globalEvents, BUS_EVENT: new EventBus<Values<typeof globalEvents>, never>() },

  COMMON_SERVICE: {
    ...commonServiceEvents,
    BUS_EVENT: new EventBus<Values<typeof commonServiceEvents>, never>(),
  },

  CONFIGURATIONS: { stateConfiguration: 'config:emit:stateConfiguration' },

  HOME: {},

  MAIN_VIEW: {
    viewEmit_MainViewReady: 'main:viewEmit:viewMainReady',
    ...viewEvents('main', '', [
      'configurationReady',
      'configurationsLoaded',
      'changeOnlineConnection',
    ]),
  },

  CLIENT_VIEW: {
    ...viewEvents('client', '', [
      'SelectedRetailer',
      'LI_Retailer',
      'LOut_Retailer',
      'GetBill_Retailer',
      'ChangeUserSetup',
      'ChangeUserSetup_Open_Game_Notification',
      'ChangeUserSetup_Game_Sheet_Notification',
      'ChangeUserSetup_Audio',
      'No_Logged',
      'Login_Modal',
      'Close_Login_Modal',
      'Download_App',
      'ClientConfirm_registration',
      'ClientConfirm_registration_response',
      'LI_Retailer_Lotterie',
      'GetBill_RetailerSCF',
      'GetBill_RetailerKDV',
      'LOutAll_Retailers',
      'No_Logged_SCF',
      'ClientNOconfirm_registration',
      'retailer_cambio_pass',
      'retailer_login_popup_change_data',
      'ClientConfirm_registration_Platforms',
      'ClientNOconfirm_registration_platforms',
    ]),
    ...wholeNameEvents('client:viewEmit:', [
      'RELOAD_ALL',
      'CloseGame_and_goToHome',
      'CheckVersionAppEnd',
      'CloseIFrameGame',
      'No_CloseIFrameGame',
      'cardessa_message_6',
      'Client_SendOTP',
      'Client_NO_SendOTP',
      'Client_RESET_PW',
    ]),
    viewEmit_Client_OPEN_EXTERNAL_BROWSER: 'client:viewEmit:viewEmit_OPEN_EXTERNAL_BROWSER',
  },

  MESSAGE_ALERT: {
    sendMessageAlert: 'alert:emit:sendMessageAlert',
    emitToModule: 'alert:emit:toModule',
  },

  DIECI_E_MARBO: {
    ...dieciEmarboEvents,
    BUS_EVENT: moduleBus<typeof dieciEmarboEvents, DieciEMarboSteps>(),
  },

  MARBO: {
    ...marboEvents,
    BUS_EVENT: moduleBus<typeof marboEvents, MarboSteps>(),
  },

  CINQUE_E_MARBO: {
    ...cinqueEmarboEvents,
    BUS_EVENT: moduleBus<typeof cinqueEmarboEvents, CinqueEMarboSteps>(),
  },

  ESTRAZIONE_FREQUENTE: {
    ...frequentDrawEvents,
    states: {
      INIT: 'CORE:STATE_INIT',
      WAITING: 'CORE:STATE_WAITING',
      COUNT_DOWN: 'CORE:STATE_COUNT_DOWN',
      WAITING_EXTRACTION: 'CORE:STATE_WAITING_EXTRACTION',
      START_EXTRACTION: 'CORE:STATE_START_EXTRACTION',
      ERROR: 'CORE:STATE_ERROR',
    },
    BUS_EVENT: moduleBus<typeof frequentDrawEvents, EstrazioneFrequenteSteps>(),
  },

  ESTRAZIONE_IMMEDIATA: {
    ...immediateDrawEvents,
    BUS_EVENT: moduleBus<typeof immediateDrawEvents, EstrazioneImmediataSteps>(),
  },
} as const
