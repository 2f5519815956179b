/*
 * Takes the app from the start event to its first working screen. Loading fetches the
 * configuration, the server time and the home in turn, starts analytics, calculators and remote
 * modules, and then tells the services that they may read the configuration. Their reports and the
 * loader's own steps raise one counter; when it reaches its target, or a time limit runs out, the
 * completion publishes the configuration and opens the app. Maintenance and a failure are the two
 * other ways out, and both close the splash screen as well. start() has to run before the loading
 * event is sent, or nobody hears it.
 */
import { nextTick, reactive } from 'vue'
import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { broadcast, type LoadingReport, subscribe } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { toDateTime } from '@/core/dates/dateTime'
import { errorText } from '@/core/errorText'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { dropAnswers } from '@/core/http/askAhead'
import { fetchDocument } from '@/core/http/fetchDocument'
import { enableCookie } from '@/core/http/httpRequest'
import { findService, install } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { readJson } from '@/core/readJson'
import {
  type HomeConfiguration,
  type RemoteConfiguration,
  setting,
  storeConfiguration,
  textSetting,
} from '@/core/configuration/remoteConfiguration'
import { settledWithin } from '@/core/settledWithin'
import { loadScriptAsync } from '@/core/utils/scripts'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { allowConfiguredOrigins } from '@/services/frames/windowMessages'
import { ActionsService } from '@/services/navigation/ActionsService'
import { checkDeepLink, openStartDeepLink } from '@/services/navigation/deepLinks'
import { fetchServerTime } from '@/services/rootView/serverTime'
import { closeTutorial } from '@/services/rootView/tutorialCheck'
import { leaveMaintenance, maintenanceLink, stayInMaintenance } from './maintenancePage'
import { offerReload } from './offerReload'
import { startRemoteModule } from './remoteModules'
import { closeSplashScreen } from './splash'
import { askConfiguredDocuments, remoteModuleAddresses } from './startDocuments'
import { UpdateChecks } from './UpdateChecks'

const { CLIENT_VIEW, CONFIGURATIONS, GLOBAL, MAIN_VIEW } = PUBLIC_EVENTS_ZEVO
/**
 * Error texts are cut to this many characters before they go into the analytics trace.
 */
const LONGEST_TRACE_TEXT = 30
/** For whatever the app can do without: a late one must not hold up the start. */
const LONGEST_WAIT_FOR_EXTRAS_MS = 4_000
/** The built-in home stands in for the operator's, but a slow line is no reason for it. */
const LONGEST_WAIT_FOR_HOME_MS = 10_000
/**
 * Everything else waits behind this one, because the cookie mode is settled before the first
 * document is fetched.
 */
const LONGEST_WAIT_FOR_COOKIE_MODE_MS = 5_000
/** The player's session is validated as soon as the retailers are known; drawing would hold it up. */
const LONGEST_WAIT_FOR_RETAILERS_MS = 150

/**
 * Fetches what the app needs before its first screen can work, counts what the services report,
 * and hands the configuration document over when enough is there.
 */
export class InitLoader {
  /**
   * startLoading is the number of things done so far and endLoading the number needed. visible
   * turns false on completion, maintenance or failure, and nothing here turns it back.
   */
  readonly state = reactive({ startLoading: 0, endLoading: 7, visible: true })

  /**
   * Null until the file has arrived and proved to be a record; completing or telling the services
   * does nothing before that.
   */
  private configuration: RemoteConfiguration | null = null
  /**
   * Set by the first failure and never reset, so later failures bring no second message.
   */
  private needConnection = false
  /**
   * Undefined until the completion begins. The kept promise makes sure it runs once, and gives a
   * late failure something to wait for.
   */
  private completion: Promise<void> | undefined
  /**
   * Must be declared before the promise below, whose executor runs at once and puts the real
   * resolver here. In the other order this empty function would overwrite it, and the wait for the
   * retailers would end only by its time limit.
   */
  private endRetailers = () => {}
  private readonly retailers = new Promise<void>((resolve) => (this.endRetailers = resolve))
  private readonly updates: UpdateChecks

  /**
   * The same reload serves the reload event and the update checks, so a caller that passes its own
   * replaces both.
   */
  constructor(
    private readonly router: Router,
    private readonly reload: () => void = () => location.reload(),
  ) {
    this.updates = new UpdateChecks(router, reload)
  }

  /** Listens for the rest of the page's life; loading itself begins with its event. */
  start(): void {
    BUS.on('START-LOAD-CONFIGURATIONS', () => void this.load())
    BUS.on(CLIENT_VIEW.viewEmit_RELOAD_ALL, () => this.reload())
    BUS.on('OPEN-DEEP-LINK', (...link) => checkDeepLink(this.router, ...link))
    BUS.on('OPEN-WRAPPER-IFRAME', (...link) => checkDeepLink(this.router, ...link))
    this.updates.start()
    subscribe(CONFIGURATIONS.stateConfiguration, (report, isDone) =>
      this.takeReport(report, isDone),
    )
    const endStart = subscribe(GLOBAL.viewEmit_logInReady, () => {
      endStart() // later logins can come from a slip, over which the link would open again
      openStartDeepLink(this.router)
    })
  }

  /**
   * An error while the documents load ends in fail(): the services are then not told and the time
   * limit at the end is not set. What comes after the try block is not needed for a start, so it
   * is either not awaited or awaited with a limit.
   */
  private async load(): Promise<void> {
    logInfo('[view] online', navigator.onLine)
    // Cookies stay off until the mode is known.
    enableCookie(false)
    await readCookieMode()
    try {
      const configuration = await this.loadConfigurationFile()
      if (configuration.check_version?.MANUTENZIONE === true) {
        return this.enterMaintenance(configuration)
      }
      await leaveMaintenance(this.router, maintenanceLink(configuration))
      rememberDefaultReferer(configuration)
      // Before the awaits below, so that these requests are under way while the server time is
      // fetched.
      askConfiguredDocuments(configuration)

      appState.timeStampServer = toDateTime(await fetchServerTime())
      this.count()
      // Written into the same object that the services receive later, so it has to be there before
      // they are told. The step counts even if only the built-in home, or none, was found.
      configuration.HOME_CONFIGURATIONS_CMS = await loadHomeConfiguration(configuration)
      this.count()
    } catch (error) {
      return this.fail(error)
    }

    this.startNativeAnalytics()
    this.loadCalculators()
    await this.loadRemoteModules()
    // Comes after the wait for the remote modules, so a module that has started by then has not
    // missed the event.
    this.getAllStatusConfigurations('SERVICE')
    // Runs from the moment the services are told, not from the start of loading. With the wait for
    // the retailers, silent services delay the opening by at most 4,000 + 150 ms. If the
    // completion has already begun, the call changes nothing.
    setTimeout(() => this.startCompletion(), LONGEST_WAIT_FOR_EXTRAS_MS)
  }

  private async loadConfigurationFile(): Promise<RemoteConfiguration> {
    const file = await fetchDocument(ZEVO_CONFIGURATIONS.fileConfiguration)
    if (!isRecord(file)) throw new TypeError('the configuration file is no record')
    const configuration: RemoteConfiguration = fillHosts(file)
    this.configuration = configuration
    // Has to happen before load() looks at maintenance, because the re-check armed there takes its
    // period from this document.
    this.updates.follow(configuration)
    allowConfiguredOrigins(configuration)
    storeConfiguration(configuration)
    this.count()
    return configuration
  }

  private startNativeAnalytics(): void {
    // Success and failure both count once, so analytics that fail do not hold up the start.
    const settle = (status: string) => {
      this.count()
      findService('FirebaseInstance')?.technicalTrackingPerf('loadinfo:init', [
        { name: 'status', data: status },
      ])
    }
    platform.analytics
      .logStart({
        message: { init: 'started', localized: 'true' },
        data: { payload: '', event: 'init' },
      })
      .then(
        () => settle('success'),
        (error: unknown) => settle(errorText(error).slice(0, LONGEST_TRACE_TEXT)),
      )
  }

  /**
   * Neither awaited nor counted. With moduliVersion "1" the addresses end in "?v=1"; a new version
   * makes a new address, for which the browser's cache holds no old script.
   */
  private loadCalculators(): void {
    const version = textSetting(this.configuration, 'moduliVersion')
    for (const address of [
      ZEVO_CONFIGURATIONS.minMax10emarboCalculationUrl,
      ZEVO_CONFIGURATIONS.minMaxmarboCalculationUrl,
    ]) {
      loadScriptAsync(`${address}?v=${version}`)
    }
  }

  private async loadRemoteModules(): Promise<void> {
    const modules = remoteModuleAddresses(this.configuration).map(startRemoteModule)
    // One limit for all modules together, not one for each.
    await settledWithin(LONGEST_WAIT_FOR_EXTRAS_MS, Promise.all(modules))
  }

  /** Tells the services that they may read the configuration. */
  private getAllStatusConfigurations(status: string): void {
    if (!this.configuration) return
    // Sent over two channels: the broadcast carries only the status, the view bus the
    // configuration too.
    broadcast(MAIN_VIEW.viewEmit_configurationReady, status)
    BUS.emit(MAIN_VIEW.viewEmit_configurationReady, status, this.configuration)
  }

  /**
   * Only the retailers can fail the start. "VIEW-DATA-TRACKING" with false counts like a success;
   * "RESELLER-LIST" with false does not count and leads to fail().
   */
  private takeReport(report: LoadingReport, isDone: boolean): void {
    const isRetailers = report === 'RESELLER-LIST'
    const hasFailed = isRetailers && !isDone // the app can do without promotions and analytics
    // A failed report ends the wait as well, since there is nothing left to wait for.
    if (isRetailers) this.endRetailers()
    if (!hasFailed) this.count()
    const { startLoading, endLoading } = this.state
    logInfo('[view] loading', report, isDone, startLoading, endLoading)
    if (!hasFailed) return
    // An app that is about to work must not be locked.
    if (this.completion) void this.completion.then(() => this.fail(report))
    else this.fail(report)
  }

  /** Up to eight things count towards the target of seven, in any order. */
  private count(): void {
    // Three documents, the analytics and three reports make 3 + 1 + 3 = 7. Only the number
    // matters: a service that reports twice counts twice.
    this.state.startLoading += 1
    if (this.state.startLoading >= this.state.endLoading) this.startCompletion()
  }

  private startCompletion(): void {
    // Both the counter and the time limit come here; the first call creates the promise and later
    // ones keep it. It resolves after complete() has run, so a failure chained to it finds the app
    // open.
    this.completion ??= settledWithin(LONGEST_WAIT_FOR_RETAILERS_MS, this.retailers).then(() =>
      this.complete(),
    )
  }

  /**
   * The order matters: appState is filled before the events go out, so that listeners can read it,
   * and allLoaded is set last, when the actions service is installed and the splash screen closed.
   */
  private complete(): void {
    const configuration = this.configuration
    if (!configuration) return
    this.state.visible = false
    appState.remoteConfig = configuration
    appState.disableVRT = this.checkContextChannel('vrtVisibility')
    appState.disableKDV = this.checkContextChannel('kdvVisibility')
    appState.firstLogged = localStorage.getItem(ZEVO_CONFIGURATIONS.firstLoggedLocalStore)

    BUS.emit(MAIN_VIEW.viewEmit_configurationsLoaded, configuration)
    broadcast(MAIN_VIEW.viewEmit_configurationsLoaded)
    GLOBAL.BUS_EVENT.emit(GLOBAL.viewEmit_configurationsLoaded)

    // In a development build off the device the end of the check is announced without a check.
    // Where neither condition holds, nothing is checked or announced here.
    if (platform.onDevice || ZEVO_CONFIGURATIONS.local) this.updates.checkVersion()
    else if (ZEVO_CONFIGURATIONS.dev) BUS.emit(CLIENT_VIEW.viewEmit_CheckVersionAppEnd)

    install('ActionsService', new ActionsService(this.router, configuration))
    this.startRatingPrompt(configuration)
    closeSplashScreen()
    appState.allLoaded = true
  }

  private startRatingPrompt(configuration: RemoteConfiguration): void {
    // An error thrown here would otherwise leave complete() before the splash screen is closed and
    // allLoaded is set.
    try {
      findService('RatingAppStoreService')?.init(configuration, appState.payloadPushMessage)
    } catch (error) {
      console.warn('[view] rating prompt', error)
    }
  }

  private enterMaintenance(configuration: RemoteConfiguration): void {
    dropAnswers()
    // complete() is not reached on this path, so the service is installed here.
    install('ActionsService', new ActionsService(this.router, configuration))
    this.state.visible = false
    closeSplashScreen()
    closeTutorial()
    appState.manutenzione = true
    const link = maintenanceLink(configuration)
    BUS.emit('LOAD-CONTENT', { target: 'internal', link, manutenzione: true })
    stayInMaintenance(this.router, link)
    // Waits until Vue has rendered the changes above. The flag has to be set before a re-check
    // runs: left false, the check would take the ongoing maintenance for a new one and reload.
    // Arming is needed here because checkVersion() does not run in maintenance.
    void nextTick(() => {
      this.updates.maintenance = true
      BUS.emit('MAINTENANCE-APP')
      this.updates.arm()
    })
  }

  /** True when the setting switches its showcase off on this channel. */
  private checkContextChannel(key: 'vrtVisibility' | 'kdvVisibility'): boolean {
    // A missing setting, or one that holds no list, leaves the showcase on.
    const channels = setting(this.configuration, key)?.disableChannel
    return Array.isArray(channels) && channels.includes(ZEVO_CONFIGURATIONS.channel)
  }

  private fail(reason: unknown): void {
    if (this.needConnection) return
    this.needConnection = true
    dropAnswers()
    logInfo('[view] needConnection', String(reason))
    offerReload()
    this.state.visible = false
    closeSplashScreen()
  }
}

/**
 * Only an enableCookie that is exactly true switches cookies on. An answer after the limit changes
 * just the local variable, as the mode has been set by then.
 */
async function readCookieMode(): Promise<void> {
  let isEnabled = false // also without the cloud's answer
  const readAnswer = async () => {
    const text = await findService('FirebaseInstance')?.getRemoteConfig('remoteConfig')
    const value = readJson(text)
    isEnabled = isRecord(value) && value.enableCookie === true
  }
  await settledWithin(LONGEST_WAIT_FOR_COOKIE_MODE_MS, readAnswer())
  enableCookie(isEnabled)
}

/** The referer until a retailer has been validated. */
function rememberDefaultReferer(configuration: RemoteConfiguration): void {
  const retailerId = textSetting(configuration, 'default_vendor_id')
  // With a default_vendor_id of "12" the stored address ends in "?idRivenditore=12".
  sessionStorage.setItem(
    ZEVO_CONFIGURATIONS.shareZEVORefererSessionStore,
    `${ZEVO_CONFIGURATIONS.hostService}?idRivenditore=${retailerId}`,
  )
}

/**
 * Starts from the built-in home and replaces it when the fetched file has a sortComponents list. A
 * file that arrives after the limit is ignored, because the result has been returned. Undefined
 * means that neither was usable.
 */
async function loadHomeConfiguration(
  configuration: RemoteConfiguration,
): Promise<HomeConfiguration | undefined> {
  const fallback = configuration.homeConfigurations?.defaultConfigCMS
  let home = isRecord(fallback) ? fallback : undefined
  const takeFile = async () => {
    const file = await fetchDocument(ZEVO_CONFIGURATIONS.homeConfiguration)
    // A gateway's word of its own would leave the home empty.
    if (isRecord(file) && Array.isArray(file.sortComponents)) home = fillHosts(file)
  }
  await settledWithin(LONGEST_WAIT_FOR_HOME_MS, takeFile())
  return home
}
