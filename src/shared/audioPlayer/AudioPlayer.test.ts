/*
 * Mounts the audio player on a fake AudioContext and takes it through one hiding and one return of
 * the app under fake timers. The fake's state tells what the component did to its output, and
 * unmounting must leave that closed.
 */
import { createApp } from 'vue'
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import AudioPlayer from './AudioPlayer.vue'

createApp({}) // the first app of a page sets a timer of its own

it('falls silent half a second after the app is hidden, and goes on with its return', async () => {
  vi.useFakeTimers()
  const context = {
    state: 'running',
    suspend: async () => void (context.state = 'suspended'),
    resume: async () => void (context.state = 'running'),
    close: async () => void (context.state = 'closed'),
  }
  // A plain function, because an arrow can't be called with new. A constructor that returns an
  // object hands out that very object, so the test sees its state change.
  vi.stubGlobal('AudioContext', function AudioContext() {
    return context
  })
  const hidden = vi.spyOn(document, 'hidden', 'get')
  const player = mount(AudioPlayer, {
    props: { audioStatus: 'on', remoteConfig: null, visibilityState: true },
  })

  for (const [isHidden, state] of [
    [true, 'suspended'],
    [false, 'running'],
  ] as const) {
    hidden.mockReturnValue(isHidden)
    await player.setProps({ visibilityState: !isHidden })
    await vi.advanceTimersByTimeAsync(500)
    expect(context.state).toBe(state)
  }

  player.unmount()
  expect(context.state).toBe('closed')
  vi.unstubAllGlobals()
})
