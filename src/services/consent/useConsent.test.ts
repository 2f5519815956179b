import { effectScope, type EffectScope } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { useConsent } from './useConsent'

const NOT_ENDED = [null, null, null, false]
const NOT_ASKED = ['C0001:1,C0002:0,C0003:-1,C0004:0', false, false, false]

let scope: EffectScope
let states: Record<string, number | Promise<number>>
let dismiss: () => void
let collection: ReturnType<typeof vi.fn>

const answerPermission = (status: number) =>
  vi.spyOn(platform.consent, 'requestTrackingPermission').mockResolvedValue(status)

/** One start of the app, up to the end of loading and a little longer. */
async function start(showAfterTime = 3) {
  scope?.stop()
  Object.assign(appState, {
    oneTrustData: null,
    oneTrustAnalyticsEnabled: null,
    oneTrustProfilingEnabled: null,
    oneTrustStarted: false,
    allLoaded: false,
    remoteConfig: {
      check_version: { APP_IOS: { suggested: 9.2 } },
      configurations: {
        oneTrust: {
          value: {
            storageLocation: 'cdn',
            language: 'it',
            params: {},
            APP_ANDROID: { domainIdentifer: 'id-android' },
            category: ['C0001', 'C0002', 'C0003', 'C0004'],
            oneTrust_prompt_apple: { enable: true, storageLocation: 'otPrompt', showAfterTime },
          },
        },
      },
    },
  })
  scope = effectScope()
  scope.run(useConsent)
  appState.allLoaded = true
  await vi.advanceTimersByTimeAsync(0)
}

const results = () => [
  appState.oneTrustData,
  appState.oneTrustAnalyticsEnabled,
  appState.oneTrustProfilingEnabled,
  appState.oneTrustStarted,
]

beforeEach(() => {
  vi.useFakeTimers()
  ZEVO_CONFIGURATIONS.channel = 'APP_ANDROID'
  appState.forceUpdate = false
  states = { C0001: 1, C0002: 1, C0003: 0, C0004: 1 }
  const { consent } = platform
  vi.spyOn(consent, 'startSDK').mockResolvedValue()
  vi.spyOn(consent, 'shouldShowBanner').mockResolvedValue(false)
  vi.spyOn(consent, 'showBannerUI').mockReturnValue()
  vi.spyOn(consent, 'showPreferenceCenterUI').mockReturnValue()
  vi.spyOn(consent, 'getConsentStatusForCategory').mockImplementation(
    async (category) => await states[category]!,
  )
  vi.spyOn(consent, 'onViewsDismissed').mockImplementation((handler) => {
    dismiss = handler
    return () => {}
  })
  collection = vi.spyOn(platform.analytics, 'setCollectionEnabled').mockResolvedValue()
})

afterEach(() => {
  scope.stop()
  ZEVO_CONFIGURATIONS.channel = 'APP'
})

it.each([
  [1, 0, true, false],
  [0, 1, false, false],
  [1, 1, true, true],
])('C0002 %i and C0004 %i allow analytics %s, profiling %s', async (...values) => {
  const [C0002, C0004, analytics, profiling] = values
  states = { ...states, C0002, C0004 }
  answerPermission(3)
  await start()
  const text = `C0001:1,C0002:${C0002},C0003:0,C0004:${C0004}`
  expect(results()).toEqual([text, analytics, profiling, true])
  expect(collection.mock.calls).toEqual([[profiling]])
  expect(platform.consent.startSDK).toHaveBeenCalledWith({
    storageLocation: 'cdn',
    domainIdentifer: 'id-android',
    language: 'it',
    params: {},
  })
})

it('allows nothing while the player is being asked, and follows every later choice', async () => {
  vi.mocked(platform.consent.shouldShowBanner).mockResolvedValue(true)
  answerPermission(3)
  await start()
  expect([results(), collection.mock.calls]).toEqual([NOT_ENDED, []])

  // A slow answer from before the withdrawal must not bring the consent back.
  let answerLate: (state: number) => void = () => {}
  states.C0002 = new Promise((resolve) => (answerLate = resolve))
  dismiss()
  states.C0002 = 0
  dismiss()
  await vi.advanceTimersByTimeAsync(0)
  answerLate(1)
  await vi.advanceTimersByTimeAsync(0)
  expect(results()).toEqual(['C0001:1,C0002:0,C0003:0,C0004:1', false, false, true])

  BUS.emit('OPEN_ONETRUST_PRIVACY')
  expect(platform.consent.showPreferenceCenterUI).toHaveBeenCalledOnce()
})

it.each([
  { showAfterTime: 3, startsAt: [3, 4, 5] },
  { showAfterTime: 1, startsAt: [2, 3, 4, 5] },
])('after a delay of $showAfterTime asks at the starts $startsAt', async (delay) => {
  answerPermission(2)
  const startsAt: number[] = []
  for (let count = 1; count <= 5; count += 1) {
    await start(delay.showAfterTime)
    if (appState.oneTrustStarted) startsAt.push(count)
    else expect(results()).toEqual(NOT_ENDED)
  }
  expect(startsAt).toEqual(delay.startsAt)
})

it('gives up when the system never answers', async () => {
  const ask = answerPermission(0)
  await start()
  await vi.advanceTimersByTimeAsync(700_000)
  expect([results(), ask.mock.calls.length]).toEqual([NOT_ENDED, 600])
})

it('ends with nothing allowed when a facility is missing or refuses', async () => {
  vi.spyOn(platform.consent, 'requestTrackingPermission').mockRejectedValueOnce(new Error('none'))
  await start()
  expect(results()).toEqual(NOT_ASKED)

  answerPermission(3)
  vi.mocked(platform.consent.startSDK).mockRejectedValue(new Error('refused'))
  await start()
  expect(results()).toEqual([...NOT_ASKED.slice(0, 3), true])
  expect(collection.mock.calls).toEqual([[false], [false]])
})

it('asks for nothing during a forced update', async () => {
  const ask = answerPermission(3)
  appState.forceUpdate = true
  await start()
  expect(ask).not.toHaveBeenCalled()
})
