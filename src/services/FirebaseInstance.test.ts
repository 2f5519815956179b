/*
 * Puts stubs in place of the global plugin objects and of fetch, and checks what FirebaseInstance
 * asks of them. The performance stub notes each call as a line of text, so a test can compare
 * operations, arguments and order in one list. Every test starts without that plugin and with a
 * known device version and id; those about traces put in a plugin of their own. Expected console
 * output is announced before the call that causes it.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { DEPLOYMENT } from '@/core/configuration/deployment'
import { expectConsole } from '@/testing/expectConsole'
import { FirebaseInstance } from './FirebaseInstance'

const TWO = [
  { name: 'status', data: 200 },
  { name: 'Download', data: true },
]

/** Answers every call and notes it, without its callbacks. */
function stubPerformancePlugin() {
  const calls: string[] = []
  const note =
    (operation: string) =>
    (...call: unknown[]) => {
      // The last two arguments are the success and error callbacks and are cut off: a start of
      // "first" is noted as "start first".
      calls.push([operation, ...call.slice(0, -2)].join(' '))
      ;(call.at(-2) as () => void)()
    }
  vi.stubGlobal('FirebasePerformance', {
    setFirebasePerformanceCollectionEnabled: note('enable'),
    startTrace: note('start'),
    putAttribute: note('put'),
    stopTrace: note('stop'),
  })
  return calls
}

beforeEach(() => {
  vi.stubGlobal('FirebasePerformance', undefined)
  vi.stubGlobal('DeviceInformation', { version: '14' })
  // The id that technical traces send as APP_ID.
  localStorage.setItem('ZEVODeviceID', 'ZEVO_1')
})

describe('traces', () => {
  it('stop and mark the trace of their own name when they overlap', () => {
    const calls = stubPerformancePlugin()
    const firebase = new FirebaseInstance(DEPLOYMENT.cloud)
    const first = firebase.tracePerf('first')
    const second = firebase.tracePerf('second')
    first.start()
    second.start()
    // Set on the first trace after the second has started: the attribute must go by the trace's
    // own name, not to the latest one started.
    first.putAttribute('RESPONSETYPE', 'error')
    second.stop()
    first.stop()
    expect(calls).toEqual([
      'enable true',
      'start first',
      'start second',
      'put first RESPONSETYPE error',
      'stop second',
      'stop first',
    ])
  })

  it('send technical attributes as text behind the two of the device, five at most', () => {
    const calls = stubPerformancePlugin()
    // Present but without a version, which gives the substitute text; a missing object would stop
    // the trace altogether.
    vi.stubGlobal('DeviceInformation', {})
    const firebase = new FirebaseInstance(DEPLOYMENT.cloud)
    // Drops the "enable true" that the constructor has caused.
    calls.length = 0

    expectConsole('warn', /::::::Track::::::/)
    firebase.technicalTrackingPerf('app:update', TWO)
    expect(calls).toEqual([
      'start app:update',
      'put app:update Versione_SO SO Version NA',
      'put app:update APP_ID ZEVO_1',
      'put app:update status 200',
      'put app:update Download true',
      'stop app:update',
    ])

    calls.length = 0
    expectConsole('error', /::::::Track Attribute Length::::::/)
    // Two device attributes and four more make six, one over the limit, so the whole trace is
    // dropped. The empty name in the next call returns before anything is logged.
    firebase.technicalTrackingPerf('app:update', [...TWO, ...TWO])
    firebase.technicalTrackingPerf('', TWO)
    expect(calls).toEqual([])
  })

  // The first plugin reports through its error callback, the last argument; the second throws
  // during the call itself. Neither may reach the code that asked for the trace.
  it.each([
    ['refuses', (...call: unknown[]) => (call.at(-1) as (error: string) => void)('busy'), /busy/],
    ['throws', () => expect.fail('broken'), /broken/],
  ])('leave their caller alone when the plugin %s', async (_, operation, logged) => {
    expectConsole('warn', logged)
    vi.stubGlobal('FirebasePerformance', {
      setFirebasePerformanceCollectionEnabled: operation,
      startTrace: operation,
      putAttribute: operation,
      stopTrace: operation,
    })
    expectConsole('warn', /::::::Track::::::/)
    new FirebaseInstance(DEPLOYMENT.cloud).technicalTrackingPerf('vv:scan', TWO)
    // Failures are logged from promise handlers, which need a turn before the test ends.
    await Promise.resolve()
  })

  it('are not sent without device information', () => {
    const calls = stubPerformancePlugin()
    vi.stubGlobal('DeviceInformation', undefined)
    expectConsole('warn', /Technical Tracking Performance: catch error/)
    new FirebaseInstance(DEPLOYMENT.cloud).technicalTrackingPerf('vv:scan', [])
    // Reading the device attributes throws before the trace is started, so only the constructor's
    // call is noted.
    expect(calls).toEqual(['enable true'])
  })
})

describe('remote configuration', () => {
  it('gives texts, an empty one for an unknown key, and "error" when it cannot be fetched', async () => {
    vi.stubEnv('VITE_LOCAL_OPERATOR', 'true')
    // One answer for each real fetch, in order. There are four reads but three answers, because
    // the second read still uses the first answer.
    const answers = [
      Response.json({ trackingBiometrico: 'true' }),
      new Response('', { status: 500 }),
      Response.json({ trackingBiometrico: 'false' }),
    ]
    vi.stubGlobal('fetch', () => Promise.resolve(answers.shift()))
    // The test sets the time by hand, since the age of the last answer decides whether a new fetch
    // is made.
    const clock = vi.spyOn(performance, 'now').mockReturnValue(0)
    const firebase = new FirebaseInstance(DEPLOYMENT.cloud)

    await expect(firebase.getRemoteConfig('trackingBiometrico')).resolves.toBe('true')
    // Every plain object inherits a member of this name, so a bare property lookup would find a
    // function here instead of no entry.
    await expect(firebase.getRemoteConfig('constructor')).resolves.toBe('')
    clock.mockReturnValue(60_000) // the first answer is too old by now
    expectConsole('warn', /firebase remote config error:.*500/)
    await expect(firebase.getRemoteConfig('trackingBiometrico')).rejects.toBe('error')
    // The clock has not moved since the failure, yet a new fetch is made: a failed one does not
    // count as a recent answer.
    await expect(firebase.getRemoteConfig('trackingBiometrico')).resolves.toBe('false')
    vi.unstubAllEnvs()
  })
})
