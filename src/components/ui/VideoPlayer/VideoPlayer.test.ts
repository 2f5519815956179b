/*
 * Runs the video player with a fake in place of the downloaded library and a real
 * DieciEMarboVideoService. The tests look at what outlasts the component: reports on the bus, the
 * disposal of the player and the service's shared state. Work after a removal is delayed by
 * timers, so time is faked and moved on by hand.
 */
import { createApp } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { toDateTime } from '@/core/dates/dateTime'
import { install } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { DieciEMarboVideoService } from '@/services/DieciEMarboVideoService'
import VideoPlayer from '.'

/** The downloaded player as far as we use it. */
class FakePlayer extends EventTarget {
  isPaused = true
  level = 1
  dispose = vi.fn()
  on = (event: string, handler: () => void) => this.addEventListener(event, handler)
  off = (event: string, handler: () => void) => this.removeEventListener(event, handler)
  paused = () => this.isPaused
  muted = () => false
  isFullscreen = () => false
  /**
   * Reads the level without an argument and sets it with one, as a single method does both.
   */
  volume = (level?: number) => (level === undefined ? this.level : (this.level = level))

  play() {
    // Changed before the event goes out, so that a handler asking paused() already gets false.
    this.isPaused = false
    this.dispatchEvent(new Event('play'))
  }
}

const digest = 'sha256-0QiWwsVCXJjzlFqgfMntMFzsbb2IJsQkZznZMhn9K3U='
const videoConfig = {
  videoSrc: {
    js: 'https://videos.test/player.js',
    css: 'https://videos.test/player.css',
    cacheVersion: 1,
    jsDigest: digest,
    cssDigest: digest,
  },
  options: {},
}
const trackingInfo = {
  eventKey: 'APP-TRACKING',
  key: 'STREAMING:10eMARBO',
  streamingTime: { streamingEndPeriod: { hour: 19, minute: 50 } },
} as const

createApp({}) // the first app of a page sets a timer of its own

const players: FakePlayer[] = []
let service: DieciEMarboVideoService

function openPlayer() {
  const wrapper = mount(VideoPlayer, {
    props: { videoConfig, trackingInfo, streamingName: 'streaming10eMarbo' },
  })
  // Read straight after mounting, so the component has to create its player during the mount. When
  // no player is made this is undefined, whatever the type says.
  return { wrapper, player: players.at(-1)! }
}

beforeEach(() => {
  vi.useFakeTimers()
  players.length = 0
  const router = createRouter({ history: createMemoryHistory(), routes: [] })
  service = install('DieciEMarboVideoService', new DieciEMarboVideoService(router))
  // With this flag on, the component uses window.videojs without loading files; the last test
  // turns it off to reach the loading.
  ZEVO_CONFIGURATIONS.streamingMarboLoadAsyncLibs = true
  window.videojs = (_element, _options, whenReady) => {
    const player = new FakePlayer()
    players.push(player)
    // Delayed by a microtask, so that the caller has received the player before its ready handler
    // runs.
    queueMicrotask(whenReady)
    return player as never
  }
  // Vitest runs a function returned from beforeEach after the test, which keeps the flag and the
  // global from leaking into the next one.
  return () => {
    ZEVO_CONFIGURATIONS.streamingMarboLoadAsyncLibs = false
    delete window.videojs
  }
})

// The streaming period ends at 19:50:00. A playing video removed at 19:49:57 has reported only its
// start, while one second later the removal counts as complete. A video that never played reports
// nothing, even after the end.
describe('a removed live video', () => {
  it.each([
    ['19:49:50', true, ['play']],
    ['19:49:57', true, ['play']],
    ['19:49:58', true, ['play', 'complete']],
    ['19:55:00', false, []],
  ])('at %s, playing: %s, has reported %j', async (time, isPlaying, expected) => {
    appState.timeStampServer = toDateTime(`2025-12-02T${time}`)
    const emit = vi.spyOn(BUS, 'emit')
    const { wrapper, player } = openPlayer()
    await flushPromises()
    if (isPlaying) player.play()

    wrapper.unmount()
    // The pause follows the removal, as in a browser, and must not be reported: the comparison
    // below covers the whole list, so an extra entry would fail.
    player.isPaused = true // the browser pauses what has left the page
    player.dispatchEvent(new Event('pause'))
    // Lets the delayed work of the removal run; the disposal is expected by then.
    vi.advanceTimersByTime(1000)

    const reports = emit.mock.calls.map(([, , data]) => data)
    expect(reports).toEqual(
      expected.map((streamingInteraction) => expect.objectContaining({ streamingInteraction })),
    )
    expect(player.dispose).toHaveBeenCalledOnce()
  })

  // The first player's delayed clean-up falls due when the second is already playing. It must
  // dispose of its own player without resetting the play flag that both share through the service.
  it('leaves the shared state to the one that has taken its place', async () => {
    const first = openPlayer()
    await flushPromises()
    first.wrapper.unmount()
    const second = openPlayer()
    await flushPromises()
    second.player.play()
    vi.advanceTimersByTime(1000)
    expect(first.player.dispose).toHaveBeenCalledOnce()
    expect(service.videoProps.play).toBe(true)

    // With no successor, the same delay does reset the flag.
    second.wrapper.unmount()
    vi.advanceTimersByTime(1000)
    expect(service.videoProps.play).toBe(false)
  })
})

it('tells its host when the player may not run, and lets the next one try again', async () => {
  ZEVO_CONFIGURATIONS.streamingMarboLoadAsyncLibs = false
  // Every download succeeds with a body that does not match the configured digest, so no player
  // may be created.
  vi.stubGlobal('fetch', async () => new Response('not what was promised'))
  const { wrapper } = openPlayer()
  await flushPromises()
  expect(wrapper.emitted('errorLoadVideoComponent')).toHaveLength(2)
  expect(players).toEqual([])
  // Had the flag been set, a later player would take the library as loaded and not try again.
  expect(ZEVO_CONFIGURATIONS.streamingMarboLoadAsyncLibs).toBe(false)
  wrapper.unmount()
  vi.advanceTimersByTime(1000)
})
