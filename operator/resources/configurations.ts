/*
 * Assembles the app's configuration as one constant object, from literal values and from sections
 * that other modules export. Those sections are put in by reference, so changing one through
 * CONFIGURATIONS would change it for its own module too. PLAIN_HOME is cut out of HOME_CONFIG
 * first, because the object needs it while it is being built; versionPolicy may stand at the end,
 * since function declarations are hoisted. Texts in braces are plain text here and stay so until
 * they are replaced. Member paths are a contract with their readers: promo-manager.js reads
 * `configurations.promo_configuration_url.url_data.value` and reports a failed load when that path
 * is broken.
 */
import { DEEP_LINKS } from './deepLinks'
import { PROMOTION_RULES } from './dieciEmarbo/dieciEmarboPromotion'
import { HOME_CONFIG, HOME_SETTINGS } from './homeConfig'
import { LOTTERY_CHECK } from './lotteryCheck'
import { MOST_PLAYED_STAKES } from './marbo/marboContents'
import { ADDED_SUPPORT, PLAIN_NEWS_INFO } from './newsInfo'
import { NIVARRA_PAGE } from './nivarraPage'
import { PROFILE_CONFIG } from './profileConfig'
import { UNLISTED_RETAILER_CODES } from './retailers'
import { CONSENT, RATING } from './shellSettings'
import { STORES_CONFIGURATIONS } from './storeConfig'
import { SERIAL_CAMERA, VERIFY_CAMERA } from './verifyCameras'

/** The home when its own file does not come: the games, the draws and the links. */
const { PlayGames, fastAccess, footerLinks, globalConfigurations } = HOME_CONFIG
/**
 * The four picked members are the same objects as in HOME_CONFIG, so a game or link added there
 * shows up here as well. Only `sortComponents` is a new list, in the same order, cut down to the
 * components that this smaller home keeps. The pattern is tied to the start of the name but not to
 * its end, and it minds capitals: any name that begins with "estrazione" stays, whatever follows,
 * while one that merely contains "PlayGames" further on is dropped. A new kind of component is
 * therefore left out until its prefix is added to the pattern, and its data may have to be picked
 * above too.
 */
const PLAIN_HOME = {
  PlayGames,
  fastAccess,
  footerLinks,
  globalConfigurations,
  sortComponents: HOME_CONFIG.sortComponents.filter(({ name }) =>
    /^(PlayGames|fastAccess|estrazione|footerLinks)/.test(name),
  ),
}

/**
 * The configuration file, static/configurations.json.
 * The app itself replaces "{hostResource}" and "{hostService}"; the operator "{partnerOrigin}".
 */
export const CONFIGURATIONS = {
  check_version: {
    MANUTENZIONE: false,
    link: '{hostResource}info/pages/generiche/manutenzione.html',
    CHECK_UPDATE_TIME: { value: 10 },
    CACHE_VERSION: { value: 1 },
    APP: versionPolicy('www'),
    APP_ANDROID: versionPolicy('android'),
    APP_IOS: versionPolicy('ios'),
    MSITE: versionPolicy('www'),
  },
  configurations: {
    moduliVersion: { value: '1' },
    default_vendor_id: { value: '1000' },
    default_vendor_id_SCF: { value: '2000' },
    default_vendor_id_LOTTERIA: { value: '3000' },
    graRemoteIframeUrlConfig: {
      src: '{hostService}/gra/index.html',
      options: { timeoutErrorWait: 20_000 },
    },
    debugTracking: { login: { enabled: true, channel: [{ name: 'Adobe', status: true }] } },
    demoActive: { value: false, nameDemo: 'demoApp' },
    vrtVisibility: { disableChannel: [] },
    kdvVisibility: { disableChannel: [] },
    pallavistaVisibility: { visibility: true },
    pollingTimeStampServer: { value: 10 },
    visibleHeaderPaths: [],
    visibleFooterPaths: ['/home'],
    hideTabsNamePaths: ['playCart'],
    updateRoutingView: { routingName: ['pages'] },
    autoHidePushMessage: { value: 10 },
    urlIframeTimeOut: { value: 20 },
    oneTrust: { value: CONSENT },
    ratingAppStore: RATING,
    audioEstrazioniUrl: { mainFolder: '{hostResource}info/assets/audio/', sound: 'common' },
    audioVerificaVincita: { mainFolder: '{hostResource}info/assets/audio/' },
    loadRemoteComponents: { value: false },
    infoDevice: { enable: false, enabled_s: false },
    promo_configuration_url: {
      url_data: { value: '{hostResource}info/data/config/promo.json' },
    },
    countDown_frequente_polling_interval: { value: 20 },
    lastExtractions_frequente_polling_interval: { value: 10 },
    frequente_polling_special_interval: { value: 5, repeat: 5 },
    frequente_happy_hour_Coming_time: { value: 60 },
    pollingErrorProssimaEstrazione5eMarbo: { value: 10 },
    pollingDataProssimaEstrazione5eMarbo: { value: 5 },
    pollingDataProssimaEstrazione5eMarboLong: { value: 60 },
    lastExtractions_Marbo_polling_interval: { value: 30 },
    wait_number_frequente_polling_interval: { value: 3 },
    max_number_calls_frequente_wait_number: { value: 20 },
    restartEstrazione5minuti: { value: 20_000 },
    numberPreloadEstrazioniFiles: { loaded: 2 },
    statisticheDorabella: {
      maxItems_ritardatariAssoluti: 5,
      maxItems_frequenti: 5,
      maxItems_ritardatariOvertime: 5,
      maxItems_frequentiOvertime: 5,
    },
    urlArchivioStreamingMarbo: { value: '{partnerOrigin}/marbo/video/' },
    tutorialToolTipUrlConfig: {
      dieciEmarbo: '{hostResource}info/data/config/toolTips10eMarbo.json',
    },
    importi_piu_giocati: { dieciEmarbo: [100, 200, 300, 500], marbo: MOST_PLAYED_STAKES },
    proprietaSchedinaDR: { preconvalida: { pulsantePrenotaSistemiRidottiAbilitati: true } },
    promozioni: PROMOTION_RULES,
    listaMesiPromoDedadudozi: { value: 6 },
    marboPiuDefaultGame: 'MARBO_PIU_4_EURO',
    FBTListRules: {
      codes: ['FBT01'],
      attempts: 3,
      messages: { FBT02: 'Il biglietto non può essere verificato ora. Riprova più tardi.' },
    },
    vvScfCustomParam: {
      custom1: 'lavagna',
      channel: { APP: 'APP', APP_ANDROID: 'APP_ANDROID', APP_IOS: 'APP_IOS' },
    },
  },
  services: {
    resellers_list_url_lotterie: { value: '{hostResource}static/rivenditori.xml' },
    login_url: { value: '{hostService}/serviziFE/jsonrest/login.json' },
    urlRemoteVetrinaSF: {
      value: '{partnerOrigin}/scalfito/online/',
      removeGetParameters: { enabled: true },
    },
    urlRemoteVetrinaBigliettiSF: {
      value: '{partnerOrigin}/scalfito/biglietti/',
      removeGetParameters: { enabled: true },
    },
    urlRemoteVetrinaNivarra: {
      value: '{partnerOrigin}/nivarra/vetrina/',
      valueTickets: '{partnerOrigin}/nivarra/vetrina/biglietti',
      removeGetParameters: { enabled: false },
    },
    urlRemoteStoreLocator: {
      value: '{partnerOrigin}/punti-vendita/',
      container: 'app',
      nearPdv: { value: '{partnerOrigin}/slgraph' },
    },
    news_banner_config: { services: { value: '{hostResource}info/data/news.json' } },
    urlRemoteUprofile: { services: { value: '{hostService}/uprofile2/update' } },
    urlRemoteVerificaVincitaSF: {
      services: {
        scontrino: '{hostService}/scf/v1/verificavincita',
        banner: '{hostResource}info/data/config/result-boxes.mobile.json',
      },
    },
    vvKDV: LOTTERY_CHECK,
    top_wins_config: { services: { value: '{hostResource}info/data/topWins.json' } },
  },
  profileConfigurations: {
    mainConfig: { retailers: { mainRetailersCodes: UNLISTED_RETAILER_CODES } },
    defaultConfigCMS: PROFILE_CONFIG,
  },
  homeConfigurations: {
    ...HOME_SETTINGS,
    defaultConfigCMS: PLAIN_HOME,
  },
  storesConfigurations: STORES_CONFIGURATIONS,
  newsInfoConfig: ADDED_SUPPORT,
  defaultNewsInfoConfigCMS: PLAIN_NEWS_INFO,
  nivarraDetailsConfig: { config: {} },
  nivarraDefaultConfigCMS: NIVARRA_PAGE,
  cameraConfigDefaultCMS: VERIFY_CAMERA,
  cameraConfigDefaultKdvCMS: SERIAL_CAMERA,
  banners: [],
  tutorials: [],
  deepLinksMap: DEEP_LINKS,
}

/**
 * The four channels share these limits and texts, so raising `min` or `suggested` here moves all
 * of them at once; only the end of the store address differs. "android" gives
 * "{partnerOrigin}/store/android", where the braces without a dollar sign are kept as text for the
 * operator to replace. Each call returns an object of its own, even for APP and MSITE, which both
 * pass "www". The versions are numbers, not texts: 9.0 is written to JSON as 9, and 9.10 would
 * equal 9.1 and so count as lower than 9.2.
 */
function versionPolicy(store: string) {
  return {
    min: 9.0,
    suggested: 9.2,
    updateUrl: `{partnerOrigin}/store/${store}`,
    updateText: "Aggiorna l'app per continuare a giocare.",
    updateSuggested: "È disponibile una nuova versione dell'app.",
  }
}
