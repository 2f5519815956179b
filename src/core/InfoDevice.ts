/*
 * Identifies the device to the back end and obtains session ids for it. The first configuration
 * event leads from `bootstrap` to `init`, which fetches the push token, and on to `openSession`,
 * which reads the device data and sends a keep-alive. `_core_state` then polls the uuid until
 * `coreState` is "success". Only from there can a refresh run: it falls back to "wait", renews
 * token and keep-alive, and begins a new look at the uuid. Whatever a refresh or a session request
 * yields is kept in `sid`, as an id or as the reason for its absence.
 */
import { reactive } from 'vue'
import { platform, type DeviceInformation } from '@/platform'
import type { TraceAttribute } from '@/services/FirebaseInstance'
import { ZEVO_CONFIGURATIONS } from './configuration/configurations'
import { ZEVO_SERVICES } from './endpoints'
import { errorText } from './errorText'
import type { HttpAnswer, HttpRequestFunction } from './http/httpRequest'
import { findService } from './instanceServices'
import { isRecord } from './isRecord'
import { logInfo } from './Logger'
import { PUBLIC_EVENTS_ZEVO } from './events/publicEvents'
import { setting, type RemoteConfiguration } from './configuration/remoteConfiguration'
import { BUS } from './events/viewBus'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    InfoDevice: InfoDevice
  }
}

const LOG_TAG = 'infoDeviceV2'
const TOKEN_RETRY_MS = 2000
const CORE_STATE_POLL_MS = 1000
/**
 * Texts, since `_keepAlive` compares them with a status that may have been read from an error
 * message.
 */
const EXPIRED_STATUS = ['401', '409', '410']

const CORE_STATES = ['init', 'wait', 'success'] as const
type CoreState = (typeof CORE_STATES)[number]
/**
 * "init" accepts any uuid that is not empty, "re-init" only one that differs from `expiredUid`.
 */
type PollMode = 'init' | 're-init'
type ApiName = 'resources' | 'keep_alive' | 'session'

/** The headers by which the back end knows the device; `http__Request` adds them everywhere. */
type DeviceHeaders = Record<'appid' | 'token' | 'os_version' | 'device', string>

/** A session id, or the reason why there is none. */
type DeviceSession = { result: string; log: false } | { result: false; log: string }

interface SessionRequest {
  serviceType: string
}

/** Keeps the device's session with the operator. It waits for the configuration to begin. */
export class InfoDevice {
  readonly enumCoreState = CORE_STATES
  appReady = false
  coreState: CoreState = 'init'
  /**
   * The state last reported by a trace; `_core_state` compares with it to report changes only.
   */
  oldCoreState: CoreState = 'init'
  meta: DeviceHeaders | null = null
  /** The push-message token. */
  fid = ''
  uid = ''
  os_version = ''
  device = ''
  /**
   * The uuid that the back end turned down, kept until the device shows a different one.
   */
  expiredUid: string | null = null
  sid: DeviceSession = { result: false, log: 'precondition_failed_init' }
  /**
   * Set once a push token has been obtained; from then on `init` does nothing.
   */
  bootstrapState = false
  retryErrorBoot = { attempt: 0, maxTry: 15 }
  infoDeviceRemoteConfig: Record<string, unknown> | null = null
  coreTimeout: ReturnType<typeof setTimeout> | null = null

  constructor(
    readonly appID: string,
    readonly http__Request: HttpRequestFunction,
  ) {
    logInfo(LOG_TAG, 'create')
    // Screens follow the fields, so each later write has to go through the observed object.
    const observed = reactive(this) as this
    observed.bootstrap()
    // Returned in place of `this`, so that `new InfoDevice(…)` gives the caller the observed
    // object too.
    return observed
  }

  bootstrap(): void {
    BUS.on(PUBLIC_EVENTS_ZEVO.MAIN_VIEW.viewEmit_configurationReady, (_status, document) => {
      // Only the first configuration counts. The flag is set before `init` begins, so an event
      // during its waiting time cannot start a second run.
      if (this.appReady) return
      this.appReady = true
      this.init(document).catch(() => this.infoDeviceTracking('bootstrap', 'error'))
    })
  }

  /**
   * A failed token request ends this run and schedules another one with the same document; the
   * promise returned here does not wait for it.
   */
  async init(document: RemoteConfiguration): Promise<void> {
    if (this.bootstrapState) return
    this.infoDeviceRemoteConfig = setting(document, 'infoDevice') ?? null
    if (!this.checkRemoteEnabled()) {
      this.infoDeviceTracking('fe:remote', 'disabled')
      return
    }

    const { retryErrorBoot } = this
    try {
      this.fid = await this._getFirebaseToken()
    } catch (error) {
      console.warn(LOG_TAG, 'native:tokenfb', errorText(error))
      // The first run finds 0 attempts, so 15 retries follow it and the token is asked for 16
      // times at most.
      if (retryErrorBoot.attempt >= retryErrorBoot.maxTry) return
      retryErrorBoot.attempt += 1
      this.infoDeviceTracking('native:tokenfb', `${errorText(error)}${retryErrorBoot.attempt}`)
      setTimeout(() => void this.init(document), TOKEN_RETRY_MS)
      return
    }
    // Set before the session is opened: what fails from here on is not repeated by `init`.
    this.bootstrapState = true
    const { attempt } = retryErrorBoot
    this.infoDeviceTracking('native:tokenfb', attempt ? `retry-${attempt}-success` : 'success')
    await this.openSession()
  }

  checkRemoteEnabled(): boolean {
    return Boolean(this.infoDeviceRemoteConfig?.enable)
  }

  checkUserEnabledSession(): boolean {
    return this.checkRemoteEnabled() && Boolean(this.infoDeviceRemoteConfig?.enabled_s)
  }

  /**
   * Doesn't reject when the request fails: each outcome is written to `sid` and returned. It does
   * not look at the preconditions itself; `refreshedSession` does so before it gets here.
   */
  async getSession({ serviceType }: SessionRequest): Promise<DeviceSession> {
    this.technicalTracking('start', apiTrace('session'))
    let status: string
    try {
      const answer = await this.request(ZEVO_SERVICES.ZEVO.GET_SESSION, {
        serviceType,
        version: String(ZEVO_CONFIGURATIONS.appVersion),
        ...this.deviceHeaders(),
        id: this.uid,
      })
      // A 200 without a usable id counts as no session: `sid` says "empty_response" and the trace
      // "empty". An id that is an empty text is treated the same way.
      const id = answer.status === 200 ? readSessionId(answer.body) : undefined
      this.sid = id ? { result: id, log: false } : noSession('empty_response')
      status = id ? String(answer.status) : 'empty'
    } catch (error) {
      this.sid = noSession('be_error')
      status = this.getErrorStatus(error)
    }
    this.endApiTrace('session', status)
    return this.sid
  }

  /** Refreshes token and keep-alive; the caller asks for a session once `coreState` is "success". */
  _call_P_API({ serviceType }: SessionRequest): Promise<DeviceSession> {
    console.warn(LOG_TAG, '_call_p_api', serviceType)
    return this.refresh('precondition_failed_bad_connection', () => this.preconditionFailure())
  }

  /** Refreshes token and keep-alive, and asks for a session at once. */
  _call_P_API_oneTime(request: SessionRequest): Promise<DeviceSession> {
    console.warn(LOG_TAG, '_call_p_api_oneTime', request.serviceType)
    return this.refresh('precondition_failed_bad_connection_o', () => this.getSession(request))
  }

  /** False when the device session is ready, else all reasons in one text. */
  _checkPreconditionFailed(): string | false {
    // The order is fixed and the parts are simply joined: an expired uuid during polling gives
    // `_uidex_wait`. These texts end up in the `log` of a session.
    const reasons = [
      !this.checkRemoteEnabled() && '_enabled',
      !this.bootstrapState && '_boot',
      !this.meta && '_meta',
      !this.os_version && '_os_version',
      !this.device && '_device',
      !this.fid && '_fid',
      !this.uid && '_uid',
      this.expiredUid && '_uidex',
      this.coreState !== 'success' && `_${this.coreState}`,
    ]
    return reasons.filter(Boolean).join('') || false
  }

  async _getFirebaseToken(): Promise<string> {
    const token = await platform.push.getToken()
    if (token) return token
    logInfo(LOG_TAG, 'get Token Fail')
    // Thrown as a bare text because it becomes part of a trace status, such as `empty1` for the
    // first retry.
    throw 'empty'
  }

  async _getInfo(): Promise<Required<Pick<DeviceInformation, 'version' | 'model' | 'uuid'>>> {
    const information = await platform.device.getInfo().catch((error: unknown) => {
      throw this.getErrorStatus(error)
    })
    if (!information) throw 'empty-all-meta'

    const { version, model } = information
    // An empty uuid passes: the callers handle it by polling on, whereas a missing version or
    // model makes the data unusable for the headers.
    if (this.checkEmptyMeta(version) && this.checkEmptyMeta(model)) return information
    throw `empty${version ? '' : '_os_version'}${model ? '' : '_device'}`
  }

  /** "re-init": the back end no longer accepts this uuid, and the device has to get a new one. */
  async _keepAlive(): Promise<PollMode> {
    this.technicalTracking('start', apiTrace('keep_alive'))
    const headers = { ...this.deviceHeaders(), id: this.uid }
    // Success and failure are brought into one form, since an expired uuid can show in either. A
    // failure such as "Request failed with status code 410" becomes the status "410".
    const { status, hasFailed } = await this.request(ZEVO_SERVICES.ZEVO.KEEP_ALIVE, headers).then(
      (answer) => ({ status: String(answer.status), hasFailed: false }),
      (error: unknown) => ({ status: this.getErrorStatus(error), hasFailed: true }),
    )
    this.endApiTrace('keep_alive', status)

    // Has to come before the check for failure: a refused uuid would otherwise throw and never
    // lead to "re-init".
    if (EXPIRED_STATUS.includes(status)) {
      this.expiredUid = this.uid
      return 're-init'
    }
    if (hasFailed) throw 'error-be'
    return 'init'
  }

  /**
   * Only the arrival of an answer counts; its status is traced but not judged, and a failed
   * request throws.
   */
  async _generic(): Promise<true> {
    this.technicalTracking('start', apiTrace('resources'))
    try {
      const address = ZEVO_CONFIGURATIONS.resourcesConfiguration
      const { status } = await this.request(address, this.deviceHeaders(), 'json')
      this.endApiTrace('resources', String(status))
      return true
    } catch (error) {
      this.endApiTrace('resources', this.getErrorStatus(error))
      throw 'be-error'
    }
  }

  /** One look at the device's uuid, repeated every second until it is one that may be used. */
  async _core_state(mode: PollMode): Promise<void> {
    // A look called for directly replaces the one that is pending, so that a single chain of polls
    // goes on.
    this.cancelPoll()
    let uuid: string
    try {
      uuid = (await this._getInfo()).uuid
    } catch (reason) {
      console.warn(LOG_TAG, 'native:getInfo', reason)
      // The state stays as it was; a device that fails to answer only delays the decision by one
      // interval.
      this.pollLater(mode)
      return
    }

    // With `dev-1` expired, "re-init" turns down `dev-1` and the empty text but takes `dev-2`.
    const isAccepted =
      uuid !== '' && (mode === 'init' || (this.expiredUid !== null && uuid !== this.expiredUid))
    if (isAccepted) {
      this.uid = uuid
      if (mode === 're-init') this.expiredUid = null
      this.coreState = 'success'
    } else {
      this.coreState = 'wait'
      this.pollLater(mode)
    }

    // A refresh sets `coreState` to "wait" without touching `oldCoreState`, so going straight back
    // to "success" leaves no trace.
    if (this.coreState !== this.oldCoreState) {
      this.infoDeviceTracking('coreH', `o_${this.oldCoreState}_n_${this.coreState}`)
      this.oldCoreState = this.coreState
    }
  }

  /**
   * True when there is at least one character; null, undefined and the empty text give false.
   */
  checkEmptyMeta(value: string | null | undefined): boolean {
    return Boolean(value?.length)
  }

  /** The status code in the text of a failed request; without one, how the text begins. */
  getErrorStatus(error: unknown): string {
    const text = errorText(error)
    // Several numbers are joined by commas. "Network error" has none and is returned as it is,
    // being shorter than 30 characters.
    return text.match(/\d+/g)?.join(',') ?? text.slice(0, 30)
  }

  /**
   * Finds the trace by its name for each action, so start, attributes and stop must use the same
   * name. Errors end in a warning here, which keeps tracing from interrupting the session's own
   * steps.
   */
  technicalTracking(
    action: 'start' | 'putAttribute' | 'stop',
    traceName: string,
    attributes: readonly TraceAttribute[] = [],
  ): void {
    try {
      const trace = findService('FirebaseInstance')?.tracePerf(traceName)
      if (action !== 'putAttribute') {
        trace?.[action]()
        return
      }
      // `||` rather than `??`, so that an empty version is replaced as well.
      const osVersion = platform.device.information?.version || 'SO Version NA'
      const appId = localStorage.getItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID) ?? ''
      trace?.putAttribute('Versione_SO', osVersion)
      trace?.putAttribute('APP_ID', appId)
      for (const { name, data } of attributes) trace?.putAttribute(name, String(data))
    } catch (error) {
      console.warn(LOG_TAG, traceName, error)
    }
  }

  /**
   * Starts and stops the trace in one go: it carries a status, cut to 30 characters, and measures
   * no duration.
   */
  infoDeviceTracking(step: string, status: string): void {
    const name = `infoDeviceV2:${step}`
    this.technicalTracking('start', name)
    this.technicalTracking('putAttribute', name, [{ name: 'status', data: status.slice(0, 30) }])
    this.technicalTracking('stop', name)
  }

  private async openSession(): Promise<void> {
    let uuid: string
    try {
      const information = await this._getInfo()
      const version = asHeaderValue(information.version)
      const model = asHeaderValue(information.model)
      // Filled in one step after all checks, so `meta` is either null or complete.
      this.meta = { appid: this.appID, token: this.fid, os_version: version, device: model }
      this.os_version = version
      this.device = model
      uuid = information.uuid
    } catch (reason) {
      console.error(LOG_TAG, 'native:getInfo', reason)
      this.infoDeviceTracking('native:getInfo', errorText(reason))
      return
    }

    try {
      let mode: PollMode = 'init'
      if (uuid) {
        // Needed before the keep-alive, which sends `uid` as its id and copies it to `expiredUid`
        // when it is refused.
        this.uid = uuid
        mode = await this._keepAlive()
      }
      // Without an accepted uuid the general resources are requested instead, as their headers
      // need no id. Then the polling begins.
      if (!uuid || mode === 're-init') await this._generic()
      if (!uuid) this.coreState = 'wait'
      await this._core_state(mode)
    } catch (reason) {
      console.warn(LOG_TAG, 'bootstrap', reason)
    }
  }

  private async refresh(
    meanwhile: string,
    whenAlive: () => DeviceSession | Promise<DeviceSession>,
  ): Promise<DeviceSession> {
    // Takes the old session id away at once, so nobody reading `sid` during the refresh uses it.
    this.sid = noSession(meanwhile)
    this.sid = await this.refreshedSession(whenAlive)
    return this.sid
  }

  private async refreshedSession(
    whenAlive: () => DeviceSession | Promise<DeviceSession>,
  ): Promise<DeviceSession> {
    // Requires "success". As the next step sets "wait", a second refresh called meanwhile ends
    // here and sends nothing.
    if (this._checkPreconditionFailed()) return this.preconditionFailure()
    this.coreState = 'wait'

    try {
      this.fid = await this._getFirebaseToken()
    } catch (error) {
      this.infoDeviceTracking('native:tokenfb', errorText(error))
      return this.failedRefresh('_error_fid')
    }

    let mode: PollMode
    try {
      mode = await this._keepAlive()
    } catch {
      return this.failedRefresh('_error_keep_api')
    }

    if (mode === 're-init') {
      try {
        await this._generic()
      } catch {
        return this.failedRefresh('_error_generic_api', mode)
      }
    }
    // Not awaited: up to its first `await` it leaves `coreState` at "wait", so
    // `preconditionFailure` below still reports that, and a session can be requested without
    // waiting for the device.
    void this._core_state(mode)
    return mode === 're-init' ? this.preconditionFailure() : whenAlive()
  }

  /** Without a new look at the uuid no later refresh would get past "wait". */
  private failedRefresh(failure: string, mode: PollMode = 'init'): DeviceSession {
    // The look runs on in the background; `coreState` is still "wait" when the reason is put
    // together, as in `precondition_failed_wait_error_fid`.
    void this._core_state(mode)
    return this.preconditionFailure(failure)
  }

  private preconditionFailure(failure = ''): DeviceSession {
    const reasons = this._checkPreconditionFailed() || ''
    return noSession(`precondition_failed${reasons}${failure}`)
  }

  private pollLater(mode: PollMode): void {
    this.cancelPoll() // another pass may have set its own meanwhile
    this.coreTimeout = setTimeout(() => void this._core_state(mode), CORE_STATE_POLL_MS)
  }

  private cancelPoll(): void {
    if (this.coreTimeout !== null) clearTimeout(this.coreTimeout)
    this.coreTimeout = null
  }

  /**
   * Built from the fields for each request, so a token renewed by a refresh goes out with the very
   * next keep-alive.
   */
  private deviceHeaders(): DeviceHeaders {
    const { appID: appid, fid: token, os_version, device } = this
    return { appid, token, os_version, device }
  }

  private request(
    address: string,
    headers: Record<string, string>,
    type?: 'json',
  ): Promise<HttpAnswer> {
    // The time makes each address different, which keeps a cached answer from being used.
    const url = `${address}?_=${Date.now()}`
    const options = { url, type, method: 'GET', contentType: 'application/json', headers }
    return new Promise((resolve, reject) =>
      this.http__Request(options, (_body, answer) => resolve(answer), reject),
    )
  }

  private endApiTrace(api: ApiName, status: string): void {
    this.technicalTracking('putAttribute', apiTrace(api), [{ name: 'status', data: status }])
    this.technicalTracking('stop', apiTrace(api))
  }
}

function apiTrace(api: ApiName): string {
  return `infoDeviceV2:api:${api}`
}

/** `fetch` refuses a whole request for one character outside printable Latin-1 in a header. */
function asHeaderValue(text: string): string {
  // The `u` flag makes an emoji count as one character; without it, its two halves would give
  // `??`.
  return text.replace(/[^\x20-\x7e\xa0-\xff]/gu, '?')
}

function noSession(reason: string): DeviceSession {
  return { result: false, log: reason }
}

function readSessionId(answer: unknown): string | undefined {
  // An answer that is not an object, such as an HTML page, gives undefined instead of an
  // exception.
  return isRecord(answer) && typeof answer.id === 'string' ? answer.id : undefined
}
