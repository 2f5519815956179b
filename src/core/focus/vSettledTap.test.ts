/*
 * Runs the button's pause on a fake clock and reads its state from `pointerEvents`. Each test
 * shows a button, lets time or taps pass, and leaves the last unmounting to `afterEach`.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { vSettledTap } from './vSettledTap'

const TAP_EVERY_MS = 350

let button: HTMLElement
let stop: () => void

function show(value?: 'notice') {
  const wrapper = mount(
    { template: '<button v-settled-tap="value"></button>', data: () => ({ value }) },
    { directives: { settledTap: vSettledTap }, attachTo: document.body },
  )
  button = wrapper.element as HTMLElement
  stop = () => wrapper.unmount()
}

const takesTaps = () => button.style.pointerEvents !== 'none'

/** How long somebody must go on tapping. */
function tapUntilFree() {
  let tappedMs = 0
  // The limit ends the loop even if the button never becomes free.
  while (!takesTaps() && tappedMs < 10_000) {
    window.dispatchEvent(new Event('pointerdown'))
    vi.advanceTimersByTime(TAP_EVERY_MS)
    tappedMs += TAP_EVERY_MS
  }
  return tappedMs
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  document.body.removeAttribute('inert')
  stop()
  // Unmounting must also cancel a pause or frame that is still pending.
  expect(vi.getTimerCount()).toBe(0)
})

it('lets nobody tap at once, and nobody tap in vain for ever', () => {
  show()
  vi.advanceTimersByTime(1000)
  expect(takesTaps()).toBe(false)
  // The 1200 ms start at the second animation frame, so they end shortly before 1300.
  vi.advanceTimersByTime(300)
  expect(takesTaps()).toBe(true)
  stop()

  show()
  // Taps every 350 ms prolong the pause up to its cap of 2500 ms; a notice's cap is 600.
  expect(tapUntilFree()).toBeGreaterThan(2400)
  expect(tapUntilFree()).toBe(0)
  stop()

  show('notice')
  expect(tapUntilFree()).toBeLessThan(1000)
})

it.each([
  ['a box over it', (isOn: boolean) => void document.body.toggleAttribute('inert', isOn)],
  [
    'another app',
    (isOn: boolean) =>
      vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(isOn ? 'hidden' : 'visible') &&
      document.dispatchEvent(new Event('visibilitychange')),
  ],
])('begins anew when %s has gone, however long ago it appeared', async (_, cover) => {
  show()
  // After 500 ms the cover interrupts a running pause; after 3000 ms it comes over a button that
  // was already free.
  for (const pauseMs of [500, 3000]) {
    vi.advanceTimersByTime(pauseMs)
    cover(true)
    await nextTick()
    vi.advanceTimersByTime(3000)
    cover(false)
    await nextTick()
    expect(takesTaps()).toBe(false)
    vi.advanceTimersByTime(1000)
    expect(takesTaps()).toBe(false)
  }
  expect(tapUntilFree()).toBeLessThan(2000)
})
