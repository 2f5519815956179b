/*
 * Drives the layer through a faked phone: the mocked onMessage keeps the layer's handler, and
 * deliver calls it with a message. What the layer opens is seen as events on the bus, gathered in
 * emitted, and what it shows is seen in its messages. Fake timers let the tests step through the
 * seconds of a banner's life. State shared through appState is set anew before each test.
 */
import { flushPromises } from '@vue/test-utils'
import { effectScope, type EffectScope } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import type { PushMessage } from '@/platform/push'
import { PushMessageLayer } from './PushMessageLayer'

const FOLLOWED = ['CLOSE-ALL-LAYER', 'OPEN-DEEP-LINK', 'LOAD-CONTENT'] as const

let emitted: unknown[][]
/**
 * The functions are made once and kept, because BUS.off has to be given the same ones that BUS.on
 * received.
 */
const followers = FOLLOWED.map((event) => ({
  event,
  follow: (...values: unknown[]) => void emitted.push([event, ...values]),
}))

let scope: EffectScope
let layer: PushMessageLayer
/**
 * Assigned when a layer starts, so it always leads to the layer started last.
 */
let deliver: (message: Partial<PushMessage>) => void

const endLoading = () => BUS.emit('main:viewEmit:configurationsLoaded', {})

beforeEach(() => {
  vi.useFakeTimers()
  emitted = []
  for (const { event, follow } of followers) BUS.on(event, follow)
  Object.assign(appState, { forceUpdate: false, manutenzione: false, payloadPushMessage: false })
  // Off a device, start returns before it registers a handler, and deliver would never be set.
  vi.spyOn(platform, 'onDevice', 'get').mockReturnValue(true)
  vi.spyOn(platform.push, 'onMessage').mockImplementation((handler) => {
    deliver = (message) => handler({ wasTapped: false, body: 'Novità', ...message })
    return Promise.resolve()
  })
  layer = new PushMessageLayer()
  scope = effectScope()
  scope.run(() => layer.start())
})

afterEach(() => {
  scope.stop()
  for (const { event, follow } of followers) BUS.off(event, follow)
})

describe('a tapped message', () => {
  // Each row holds a message, the events expected in order, and the request expected in the
  // session storage, if any. A game message without idGioco opens nothing; one with it closes the
  // layers even when its target is no scratch showcase.
  it.each<[Partial<PushMessage>, unknown[][], string?]>([
    [
      { action: 'OPEN-SECTION', target: 'verify' },
      [['CLOSE-ALL-LAYER'], ['OPEN-DEEP-LINK', 'verify', undefined]],
    ],
    [
      { action: 'OPEN-LINK-EXT', target: 'https://example.test' },
      [['LOAD-CONTENT', { link: 'https://example.test', target: 'external' }]],
    ],
    [
      { action: 'OPEN-LINK-INT', target: 'info/pages/a/b.html' },
      [
        [
          'LOAD-CONTENT',
          { link: `${ZEVO_CONFIGURATIONS.hostResource}info/pages/a/b.html`, target: 'internal' },
        ],
      ],
    ],
    [
      { action: 'OPENGAME-SCF', target: 'vetrinaBigliettiSF', idGioco: '11080' },
      [['CLOSE-ALL-LAYER'], ['OPEN-DEEP-LINK', 'vetrinaBigliettiSF']],
      '{"type":"OPEN-GAME","gioco":"11080"}',
    ],
    [{ action: 'OPENGAME-SCF', target: 'vetrinaNivarra', idGioco: '11080' }, [['CLOSE-ALL-LAYER']]],
    [{ action: 'OPENGAME-SCF', target: 'vetrinaSF' }, []],
    [{ action: 'OPEN-ALL', target: 'verify' }, []],
  ])('%j opens its target', async (message, events, request) => {
    // Loading ends first, so that the tapped message is opened at once instead of being kept.
    endLoading()
    deliver({ ...message, wasTapped: true })
    await flushPromises()
    expect(emitted).toEqual(events)
    expect(sessionStorage.getItem('ZEVOgameBigliettiSF')).toBe(request ?? null)
  })

  it('waits for the end of loading, the last one alone', async () => {
    deliver({ action: 'OPEN-SECTION', target: 'store' })
    deliver({ action: 'OPEN-SECTION', target: 'verify' })
    await flushPromises()
    // Neither message has become a banner or opened anything, but the flag in appState is already
    // set. The second has overwritten the first.
    expect([emitted, layer.messages, appState.payloadPushMessage]).toEqual([[], [], true])
    endLoading()
    await flushPromises()
    expect(emitted).toEqual([['CLOSE-ALL-LAYER'], ['OPEN-DEEP-LINK', 'verify', undefined]])
  })

  it('opens nothing in an app that must be updated first', async () => {
    deliver({ action: 'OPEN-LINK-EXT', target: 'https://example.test' })
    endLoading()
    // Set after the opening has begun, yet in time: openMessageTarget looks at the flag only after
    // its nextTick.
    appState.forceUpdate = true // the versions are compared in the same turn
    await flushPromises()
    expect(emitted).toEqual([])
  })
})

it('shows banners until the time after the latest one is over', () => {
  endLoading()
  deliver({})
  vi.advanceTimersByTime(6000)
  // The first banner has 4 seconds left here, but the new one starts the count at 10 again for
  // both. A title without a body is enough to be shown.
  deliver({ body: undefined, title: 'Solo titolo' })
  vi.advanceTimersByTime(9999)
  expect(layer.messages).toHaveLength(2)
  vi.advanceTimersByTime(1)
  expect(layer.messages).toHaveLength(0)
})

it('shows banners that a box has covered as long as any', () => {
  let isCovered = true
  // Starting a second layer points deliver at it, so the banner below lands in this one.
  layer = new PushMessageLayer(() => isCovered)
  scope.run(() => layer.start())
  endLoading()
  deliver({})
  // Nine ticks pass while covered, and each sets the count back to 10. After that, 9999 ms hold
  // nine more ticks and leave 1; the last millisecond brings the tenth.
  vi.advanceTimersByTime(9000)
  isCovered = false
  vi.advanceTimersByTime(9999)
  expect(layer.messages).toHaveLength(1)
  vi.advanceTimersByTime(1)
  expect(layer.messages).toHaveLength(0)
})

it('takes no empty message, and none during maintenance', () => {
  endLoading()
  deliver({ body: '' })
  appState.manutenzione = true
  deliver({})
  // Both messages are turned away before the flag is set, so it stays false as well.
  expect([layer.messages, appState.payloadPushMessage]).toEqual([[], false])
})
