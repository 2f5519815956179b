/*
 * Builds the app's starting configuration as one mutable record, from the deployment's addresses
 * and the query of the page. Everything is computed once, while the module is evaluated, so a
 * later change of the page address does not alter the record. The same evaluation removes a stray
 * entry from the local storage and writes a log line, which means that an import needs a
 * browser-like environment. The substitution function stands apart from the record: it works only
 * on the text it is given.
 */
import { DEPLOYMENT } from './deployment'
import { logInfo } from '../Logger'

/**
 * The record starts with 'APP' but is typed with this union, so that another channel can be
 * assigned later.
 */
export type ClientChannel = 'APP' | 'APP_ANDROID' | 'APP_IOS' | 'MSITE' | 'WEB'

/**
 * The two hosts end differently: hostResource closes with a slash and hostService does not. That
 * is why the templates below append a bare path to the first and a path with a leading slash to
 * the second.
 */
const { release, hostService, hostResource } = DEPLOYMENT
/**
 * Takes the bare name without folder or extension: 'homeConfig' becomes
 * info/data/config/homeConfig.json under the resource host.
 */
const configFile = (name: string) => `${hostResource}info/data/config/${name}.json`

/**
 * The one list behind both the type ModuleName and the record's components, so a new module is
 * added here only. Without "as const" the elements would widen to string and the type would accept
 * any text. The order here is also the order of the components.
 */
const MODULE_NAMES = [
  'dieciEmarbo',
  'marbo',
  'cinqueEmarbo',
  'vetrinaNivarra',
  'storeLocator',
  'vetrinaBigliettiSF',
  'vetrinaSF',
  'nowGame',
] as const

/**
 * Derived from the list, so the type and the run-time entries cannot drift apart.
 */
export type ModuleName = (typeof MODULE_NAMES)[number]

/** One module of the stack layer, which keeps its two flags. */
interface ModuleEntry {
  /**
   * Unique among the entries, as the list holds no name twice.
   */
  name: ModuleName
  /**
   * Starts as true for every module.
   */
  onDemand: boolean
  /**
   * Starts as false, like the flag after it. Each module gets an object of its own, so setting a
   * flag on one leaves the others alone.
   */
  loaded: boolean
  active: boolean
}

/**
 * The first configuration layer: it exists before anything is fetched. Framed partner pages receive
 * it whole, so members without a reader of their own still belong to it, and it stays plain data.
 */
export const ZEVO_CONFIGURATIONS = {
  hostService,
  hostResource,
  hostResourceContents: hostResource,

  version: release,
  appVersion: release, // on a phone the shell's own
  environment: 'PROD' as string,
  dev: location.search.includes('dev='),
  local: false,
  checkToken: false,
  channel: 'APP' as ClientChannel,
  device: 'mobile',
  context: 'appLotterie',
  branchName: 'app',
  revision: 'rev',
  adobeAnalyticsID: DEPLOYMENT.analyticsOrganisation,
  gAnalyticsDebug: false,
  dtmAdobeAnalyticsDebug: false,
  log: true,
  workOffLine: false,
  streamingMarboLoadAsyncLibs: false,

  nameConfigurationLocalStore: 'ZEVOConfiguration',
  nameAppVersionLocalStore: 'ZEVOAppVersion',
  nameSaveDeviceID: 'ZEVODeviceID',
  nameCurrentRetailerStore: 'ZEVOCurrentRetailerV3',
  nameCurrentRetailerStoreV4: 'ZEVOCurrentRetailerV4',
  name10eMarboPostLogOnLocalStore: 'ZEVO10emarboPostLogOn',
  namePlayAgainFavoritesStore: 'ZEVOPlayAgainFavoritesStore',
  nameSaveMyBettingSheetsLocalStore: 'ZEVOMyCards',
  nameSaveMyBettingSheetsLocalQrcodeStore: 'ZEVOMyQrcodeCardsV2',
  nameMyLocalCartStore: 'ZEVOMyCart',
  nameCartTransfertModal: 'ZEVOMyCartConfig',
  nameSaveAudioLocalStore: 'ZEVOAudioStatus',
  nameSaveAudioLocalStoreVV: 'VVAudioStatus',
  nameGDPRSaved: 'ZEVOGDPRSaved',
  nameSaveTokenFBStore: 'ZEVOtokenFBStore',
  nameUrlParamStore: 'ZEVOUrlParams',
  shareZEVORefererSessionStore: 'ZEVO_SHAREZEVOREFERER',
  nameConfigurationLocalStoreGameSF: 'ZEVOgameSF',
  nameConfigurationLocalStoreGameBigliettiSF: 'ZEVOgameBigliettiSF',
  nameConfigurationLocalStoreInitVRT: 'ZEVOinitVRT',
  nameConfigurationLocalStoreInitVRTClassic: 'ZEVOinitVRTClassic',
  firstLoggedLocalStore: 'ZEVOSCF_firstLogged',
  nameSaveScontrinoPallavista: 'ZEVO_SconPV',
  tutorialLocalStorageKey: 'tutorial',
  homeCardsKey: 'homeCardsOpened',
  nameHomeConfigLocalStore: 'ZEVOHomeConfiguration',
  nameMenuConfigLocalStore: 'ZEVOMenuConfiguration',
  nameClientSetUpLocalStore: 'ZEVOClientSetUp',
  nameMarboPostLogOnLocalStore: 'ZEVOmarboPostLogOn',
  name5eMarboPostLogOnLocalStore: 'ZEVO5emarboPostLogOn',
  nameFavoriteStoreLocatorId: 'ZEVO_IDPDV',
  stateZEVOTOPICS: 'ZEVOSTATE_TOPICS',
  nameZEVOTOPIC: 'ZEVO_TOPIC',
  defaultAudioStatus: 'on',

  fileConfiguration: `${hostResource}static/configurations.json`,
  resourcesConfiguration: `${hostResource}static/gameProposals.json`,
  homeConfiguration: configFile('homeConfig'),
  footerConfiguration: configFile('footerConfig'),
  newsInfoConfiguration: configFile('newsInfo'),
  profileConfiguration: configFile('profileConfig'),
  bonusConfiguration: configFile('bonusRivenditoriConfig'),
  storeConfiguration: configFile('storeConfig'),
  tutorialConfiguration: configFile('tutorialConfig'),
  cameraConfiguration: configFile('cameraConfig'),
  ticketsScansCameraConfiguration: configFile('ticketsScansCameraConfig'),
  cameraConfigurationKdv: configFile('cameraConfigKdv'),
  nivarraConf: configFile('nivarra'),
  fileTrackingData: `${hostResource}static/trackingData.json`,
  fileTrackingDataAdobe: `${hostResource}static/trackingDataAdobe.json`,
  fileTracking: `${hostResource}static/appTrackingAdobe.json`,
  fileVerificaVinciteData: `${hostResource}static/verificaVinciteData.json`,
  verificaVinciteConfiguration: configFile('verificaVinciteConfig'),
  verificaVinciteScfConfiguration: configFile('verificaVinciteScfConfig'),
  verificaVinciteKdvConfiguration: configFile('verificaVinciteKdvConfig'),

  components: MODULE_NAMES.map((name): ModuleEntry => ({
    name,
    onDemand: true,
    loaded: false,
    active: false,
  })),
  remoteModules: [
    { name: 'promo-manager', src: `${hostResource}static/modules/promo-manager/index.js` },
  ],
  minMax10emarboCalculationUrl: `${hostService}/vetrinaDieciEMarbo/calcoloVincitePotenziali/calcoloMinMax10eMarbo_singola.js`,
  minMaxmarboCalculationUrl: `${hostService}/vetrinaMarbo/calcoloVincitePotenziali/calcoloMinMax_singolaGiocata_DedadudoziV2.js`,
  urlComponents: 'components/',
  inAppBrowserUrl: 'components/inAppBrowser/index.html?iframeUrl=',

  limitSaveCardsVirtual: 10,
  limitSaveCardsFavorites: 10,
  marboTypeGame: {
    MARBO: 'Marbo',
    MARBO_PIU_2_EURO: 'Marbo Più 2€',
    MARBO_PIU_3_EURO: 'Marbo Più 3€',
    MARBO_PIU_4_EURO: 'Marbo Più 4€',
    MARBO_PIU_5_EURO: 'Marbo Più 5€',
  },
  combinazioniMarboPiu: {
    MARBO_PIU_2_EURO: ' ',
    MARBO_PIU_3_EURO: 'puoi vincere fino a 540 € in più.',
    MARBO_PIU_4_EURO: 'puoi vincere fino a 91.000 € in più.',
    MARBO_PIU_5_EURO: 'puoi vincere fino a 1.100.000€ in più.',
  },
  importiCinqueEmarbo: [100, 200, 300, 400, 500, 150, 250, 350, 450],
  defaultAmountCinqueEmarbo: 100,
  sistemaDefaulCinqueEmarbo: 'PLURIMA' as const,
  defaultNumberSlotsCinqueEmarbo: 10,
  itemsResponseDetailsCinqueEmarbo: 50,
  slotCinqueEmarbo: 1,
}

/** Replaces every match of a pattern; the replacement is inserted as it stands. */
export function PARSER_CONFIGURATIONS(text: string, pattern: string, replacement: string): string {
  // The pattern is the source of a regular expression, not plain text: a dot matches any
  // character, and an invalid pattern throws. A placeholder such as {hostService} still matches
  // literally, because braces that form no quantifier are ordinary characters as long as the "u"
  // flag is absent. The replacement is passed as a function because a string would have its "$"
  // sequences expanded: "$&/" would put the placeholder back, followed by a slash.
  return text.replace(new RegExp(pattern, 'g'), () => replacement)
}

// An old version stored a value under this key by mistake.
localStorage.removeItem('undefined')

// Reached once per evaluation of the module, when the record is complete.
logInfo('::::::::::::::::::::::::::: ZEVO_CONFIG :::::::::::::::::::::::')
