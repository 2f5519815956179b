/** The keys of the configuration document's block `configurations`. */
export type SettingName = ShellSetting | AccountSetting | DrawSetting | GameSetting | CheckSetting

/**
 * These four groups are private to the module: other code sees the names only through the union
 * above. Moving a key from one group to another therefore changes nothing for a caller, while
 * removing it makes each typed use of that key a compile error.
 */
type ShellSetting =
  | 'autoHidePushMessage'
  | 'demoActive'
  | 'hideTabsNamePaths'
  | 'infoDevice'
  | 'integrity'
  | 'kdvVisibility'
  | 'loadRemoteComponents'
  | 'moduliVersion'
  | 'oneTrust'
  | 'pallavistaVisibility'
  | 'pollingTimeStampServer'
  | 'promo_configuration_url'
  | 'ratingAppStore'
  | 'updateRoutingView'
  | 'urlIframeTimeOut'
  | 'visibleFooterPaths'
  | 'visibleHeaderPaths'
  | 'vrtVisibility'

/**
 * The three vendor keys are separate literals. A suffixed one is no variant that the type derives
 * from the plain one, so a further suffix needs a line of its own here.
 */
type AccountSetting =
  | 'debugTracking'
  | 'default_vendor_id'
  | 'default_vendor_id_LOTTERIA'
  | 'default_vendor_id_SCF'
  | 'graRemoteIframeUrlConfig'

/**
 * The spellings mix camel case, underscores and capitals because a key has to match the document
 * letter for letter. A pair such as the polling key with and without "Long" names two independent
 * entries.
 */
type DrawSetting =
  | 'audioEstrazioniUrl'
  | 'countDown_frequente_polling_interval'
  | 'frequente_happy_hour_Coming_time'
  | 'frequente_polling_special_interval'
  | 'lastExtractions_frequente_polling_interval'
  | 'lastExtractions_Marbo_polling_interval'
  | 'max_number_calls_frequente_wait_number'
  | 'numberPreloadEstrazioniFiles'
  | 'pollingDataProssimaEstrazione5eMarbo'
  | 'pollingDataProssimaEstrazione5eMarboLong'
  | 'pollingErrorProssimaEstrazione5eMarbo'
  | 'restartEstrazione5minuti'
  | 'statisticheDorabella'
  | 'urlArchivioStreamingMarbo'
  | 'wait_number_frequente_polling_interval'

/**
 * Adding a name here only lets typed code ask for it. The types vanish at run time, so nothing
 * checks that a fetched document really holds the key.
 */
type GameSetting =
  | 'importi_piu_giocati'
  | 'listaMesiPromoDedadudozi'
  | 'marboPiuDefaultGame'
  | 'promozioni'
  | 'proprietaSchedinaDR'
  | 'tutorialToolTipUrlConfig'

/** For the verification of winnings. */
type CheckSetting = 'audioVerificaVincita' | 'FBTListRules' | 'vvScfCustomParam'

/** The keys of its block `services`. */
export type ServiceName =
  | 'login_url'
  | 'news_banner_config'
  | 'resellers_list_url_lotterie'
  | 'top_wins_config'
  | 'urlRemoteStoreLocator'
  | 'urlRemoteUprofile'
  | 'urlRemoteVerificaVincitaSF'
  | 'urlRemoteVetrinaBigliettiSF'
  | 'urlRemoteVetrinaNivarra'
  | 'urlRemoteVetrinaSF'
  | 'vvKDV'

/** The keys of its block `homeConfigurations`. */
export type HomeSettingName =
  | 'defaultConfigCMS'
  | 'keepAliveComponents'
  | 'sectionsDisabled'
  | 'urlVetrinaBiglietti'
  | 'urlVetrinaSF'

/** The keys of `globalConfigurations` in the home's own file. */
export type GlobalConfigurationName =
  | 'fasiRetailNivarra'
  | 'mainHeader'
  | 'nivarraVisibility'
  | 'schedina10eMarbo'
  | 'schedinaDorabella'
  | 'schedinaMarbo'
  | 'streaming10eMarboAttivazione'
  | 'streamingMarboAttivazione'
