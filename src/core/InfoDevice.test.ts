/*
 * Drives an `InfoDevice` through its start, its polling and its refreshes under fake timers. The
 * variables `phone` and `backEnd` hold what the plugins and the HTTP function answer at the moment
 * of a call, so a test changes them midway to play a new uuid or a lost connection. What the
 * service does is read back from `requests`, `traces` and its own fields. `beforeEach` builds all
 * of this anew, and `started` brings a service to the point where its first pass is over.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { watch } from 'vue'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import { HttpFailure, type HttpRequestFunction } from './http/httpRequest'
import { InfoDevice } from './InfoDevice'
import type { RemoteConfiguration } from './configuration/remoteConfiguration'
import { BUS } from './events/viewBus'

/**
 * A plain object is handed to the success callback whatever its status; only an `HttpFailure`
 * reaches the error callback.
 */
type Answer = { status: number; body?: unknown } | HttpFailure

const enabled = { configurations: { infoDevice: { enable: true, enabled_s: true } } }
const serviceType = 'vv_scf'

/** What the phone and the back end answer at the moment. */
let phone: { token: string; version: string; model: string; uuid: string }
/**
 * The keys are the last path words of the addresses, which is how `http__Request` finds the
 * answer.
 */
let backEnd: Record<'gameProposals' | 'keepalive' | 'getSession', Answer>
let requests: { name: string; headers?: Record<string, string> }[]
let traces: string[]

const http__Request = ((options, onSuccess, onError) => {
  // Takes the last word before the time stamp, with or without `.json`:
  // `…/gameProposals.json?_=123` gives `gameProposals`.
  const [, name = ''] = /(\w+)(?:\.json)?\?_=\d+$/.exec(options.url) ?? []
  requests.push({ name, headers: options.headers })
  const answer = backEnd[name as keyof typeof backEnd]
  // Answers in a microtask, never within the call itself, so code after the request runs first, as
  // with a real connection.
  void Promise.resolve().then(() =>
    answer instanceof HttpFailure
      ? onError(answer)
      : onSuccess(answer.body, { body: answer.body, status: answer.status }),
  )
}) as (...call: Parameters<HttpRequestFunction>) => void as HttpRequestFunction

/**
 * The number in the text matters: `getErrorStatus` reads the status from there.
 */
const refused = (status: number) =>
  new HttpFailure(`Request failed with status code ${status}`, status)

/**
 * Emitting the configuration sets off the start; advancing by 0 ms lets its chain of promises run
 * out without reaching the retry after 2000 ms or the poll after 1000 ms.
 */
async function started(configuration: RemoteConfiguration = enabled) {
  const service = new InfoDevice('ZEVO_1', http__Request)
  BUS.emit('main:viewEmit:configurationReady', 'OK', configuration)
  await vi.advanceTimersByTimeAsync(0)
  return service
}

beforeEach(() => {
  vi.useFakeTimers()
  phone = { token: 'fcm-token-1', version: '14', model: 'Phone 7', uuid: 'dev-1' }
  backEnd = {
    gameProposals: { status: 200, body: {} },
    keepalive: { status: 200 },
    getSession: { status: 200, body: { id: 'sess-1' } },
  }
  requests = []
  traces = []
  // Both plugins read `phone` when they are called, so a change made by a test shows at the next
  // look.
  vi.stubGlobal('FCMPlugin', { getToken: (done: (token: string) => void) => done(phone.token) })
  vi.stubGlobal('DeviceInformation', {
    getInfo: (done: (information: object) => void) => done({ ...phone }),
  })
  // Keeps only the `status` attribute, as "step status" without the common prefix, for example
  // `coreH o_init_n_wait`.
  stubService('FirebaseInstance', {
    tracePerf: (name: string) => ({
      start() {},
      stop() {},
      putAttribute: (attribute: string, value: string) =>
        attribute === 'status' && traces.push(`${name.replace('infoDeviceV2:', '')} ${value}`),
    }),
  })
})
afterEach(() => vi.unstubAllGlobals())

describe('the start', () => {
  it('gives every request its device headers and gets a session for protected services', async () => {
    const service = await started()
    const meta = { appid: 'ZEVO_1', token: 'fcm-token-1', os_version: '14', device: 'Phone 7' }
    expect(service.meta).toEqual(meta)
    expect(service._checkPreconditionFailed()).toBe(false)
    expect(await service.getSession({ serviceType })).toEqual({ result: 'sess-1', log: false })
    expect(requests).toEqual([
      { name: 'keepalive', headers: { ...meta, id: 'dev-1' } },
      { name: 'getSession', headers: { ...meta, id: 'dev-1', serviceType, version: '9.2' } },
    ])

    // A second configuration must not start the service again: `appReady` is already set. The five
    // seconds would also bring to light a poll left running.
    BUS.emit('main:viewEmit:configurationReady', 'OK', enabled)
    await vi.advanceTimersByTimeAsync(5000)
    expect(requests).toHaveLength(2)
  })

  it('replaces what a header cannot hold', async () => {
    // `à` lies within Latin-1 and stays. The numeral and the emoji become one `?` each, and so
    // does the line break.
    Object.assign(phone, { model: 'Città 7 Ⅱ 📱', version: '14\nβ' })
    const service = await started()
    const headers = { device: 'Città 7 ? ?', os_version: '14??' }
    expect([service.meta, requests[0]?.headers]).toMatchObject([headers, headers])
  })

  it.each([{}, { configurations: { infoDevice: { enable: false } } }])(
    'asks nothing when it is switched off: %j',
    async (configuration) => {
      // Neither configuration sets `enable` to true, so `init` ends before it asks for the token,
      // and every precondition is still unmet.
      const service = await started(configuration)
      expect([requests, traces, service.meta]).toEqual([[], ['fe:remote disabled'], null])
      expect(service._checkPreconditionFailed()).toBe(
        '_enabled_boot_meta_os_version_device_fid_uid_init',
      )
    },
  )

  it('asks 16 times for a token that never comes', async () => {
    expectConsole('warn', /native:tokenfb empty/)
    const getToken = vi.fn((done: (token: string) => void) => done(''))
    vi.stubGlobal('FCMPlugin', { getToken })
    await started()
    // One call at the start and 15 retries, 2000 ms apart, make 16 calls. Each of the first 15
    // failures leaves a numbered trace; the last one only warns and sets no further timer.
    await vi.advanceTimersByTimeAsync(15 * 2000)
    expect(getToken).toHaveBeenCalledTimes(16)
    expect(traces).toEqual(
      Array.from({ length: 15 }, (_, retry) => `native:tokenfb empty${retry + 1}`),
    )
    expect(vi.getTimerCount()).toBe(0)
  })
})

// The last row is an answer that arrives as a success: an expired uuid has to be recognised on
// both ways.
it.each([refused(401), refused(409), refused(410), { status: 410 }])(
  'waits for another uuid when the back end no longer knows this one (%j)',
  async (answer) => {
    backEnd.keepalive = answer
    const service = await started()
    const states: string[] = []
    // With `flush: 'sync'` each write is recorded by itself instead of being merged with later
    // ones. "wait" was reached before the watcher began, so only "success" is expected.
    watch(
      () => service.coreState,
      (state) => states.push(state),
      { flush: 'sync' },
    )
    expect(requests.map(({ name }) => name)).toEqual(['keepalive', 'gameProposals'])

    // Sixty polls see the same uuid and change nothing. Exactly one timer may be pending, or the
    // polls would pile up.
    await vi.advanceTimersByTimeAsync(60_000)
    expect(service._checkPreconditionFailed()).toBe('_uidex_wait')
    expect(vi.getTimerCount()).toBe(1)

    // The next poll finds a uuid other than the expired one, accepts it, and stops polling.
    phone.uuid = 'dev-2'
    await vi.advanceTimersByTimeAsync(1000)
    expect(service).toMatchObject({ uid: 'dev-2', expiredUid: null, coreState: 'success' })
    expect(states).toEqual(['success'])
    expect(traces.slice(-2)).toEqual(['coreH o_init_n_wait', 'coreH o_wait_n_success'])
    expect(vi.getTimerCount()).toBe(0)
  },
)

it('goes on looking for a uuid after the device failed to answer once', async () => {
  phone.uuid = ''
  const service = await started()
  expect(service._checkPreconditionFailed()).toBe('_uid_wait')

  // The version is empty for one poll, which makes `_getInfo` throw. That poll must still set the
  // next one, which then finds the uuid.
  expectConsole('warn', /native:getInfo empty_os_version/)
  phone.version = ''
  await vi.advanceTimersByTimeAsync(1000)
  Object.assign(phone, { version: '14', uuid: 'dev-1' })
  await vi.advanceTimersByTimeAsync(1000)
  expect(service._checkPreconditionFailed()).toBe(false)
})

describe('a refresh', () => {
  it.each([
    ['gets a session', () => {}, 'sess-1', false],
    ['without token', () => (phone.token = ''), false, 'precondition_failed_wait_error_fid'],
    [
      'without keep-alive',
      () => (backEnd.keepalive = new HttpFailure('Network error')),
      false,
      'precondition_failed_wait_error_keep_api',
    ],
    [
      'with an expired uuid',
      () => (backEnd.keepalive = refused(410)),
      false,
      'precondition_failed_uidex_wait',
    ],
    [
      'without an id in the answer',
      () => (backEnd.getSession = { status: 200, body: '<html>' }),
      false,
      'empty_response',
    ],
    ['with a refused session', () => (backEnd.getSession = refused(500)), false, 'be_error'],
  ])('%s', async (_, change, result, log) => {
    expectConsole('warn', /_call_p_api_oneTime/)
    const service = await started()
    // The change comes after a successful start, so it is the refresh that meets the failure.
    change()
    const refreshed = service._call_P_API_oneTime({ serviceType })
    // Read before awaiting: `refresh` replaces the old session by a reason as soon as it is
    // called.
    expect(service.sid.log).toBe('precondition_failed_bad_connection_o')
    expect(await refreshed).toEqual({ result, log })
    expect(service.sid).toEqual({ result, log })
    // Lets the look at the uuid end that the refresh began without waiting for it.
    await vi.advanceTimersByTimeAsync(0)
    vi.clearAllTimers() // the search for another uuid goes on
  })

  it.each([
    [
      'no connection',
      () => (backEnd.keepalive = new HttpFailure('Network error')),
      'precondition_failed_wait_error_keep_api',
    ],
    [
      'an expired uuid and then no connection',
      () => {
        backEnd.keepalive = refused(410)
        backEnd.gameProposals = new HttpFailure('Network error')
      },
      'precondition_failed_uidex_wait_error_generic_api',
    ],
  ])('succeeds again after one that found %s', async (_, change, log) => {
    expectConsole('warn', /_call_p_api/)
    const service = await started()
    change()
    expect(await service._call_P_API({ serviceType })).toEqual({ result: false, log })
    Object.assign(backEnd, { keepalive: { status: 200 }, gameProposals: { status: 200 } })
    // After the second kind of failure only a uuid other than `dev-1` is accepted. One second
    // covers the pending poll, which brings `coreState` back to "success"; otherwise the next
    // refresh would be turned down at once.
    phone.uuid = 'dev-2'
    await vi.advanceTimersByTimeAsync(1000)
    expect(await service._call_P_API_oneTime({ serviceType })).toEqual({
      result: 'sess-1',
      log: false,
    })
  })
})
