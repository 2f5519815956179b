/*
 * Mounts the banner on a fake clock and looks for it in the whole document, not in the wrapper.
 * The count of showings is kept in localStorage under the key of the options, so it outlives an
 * unmount, and each test reads it back from there.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import ModalBanner from './ModalBanner.vue'

const options = {
  visible: true,
  urlImage: 'https://a.test/64.svg',
  key: 'BANNER',
  visibleRepeat: 3,
}
const isShown = () => document.querySelector('.modal-banner') !== null

enableAutoUnmount(afterEach)
beforeEach(() => {
  vi.useFakeTimers()
})

async function open(given: object = options) {
  const banner = mount(ModalBanner, {
    props: { options: given as typeof options, interactionName: 'Gioco Marbo' },
  })
  // The banner is looked for only after this second of fake time; the async form lets promises
  // between the timers settle too.
  await vi.advanceTimersByTimeAsync(1000)
  return banner
}

it('shows three times on a phone and never again', async () => {
  const track = vi.spyOn(BUS, 'emit')
  const shown: boolean[] = []
  // One round more than visibleRepeat, so the fourth mount meets a stored count of 3 and stays
  // hidden.
  for (let time = 0; time < 4; time++) {
    const banner = await open()
    shown.push(isShown())
    banner.unmount()
  }
  expect(shown).toEqual([true, true, true, false])
  expect(localStorage.getItem('BANNER')).toBe('3')
  expect(track.mock.calls).toEqual(
    Array(3).fill([
      'TRACKING-ADOBE-EVENT-INTERACTION',
      { interactionType: 'Gioco Marbo', interactionName: 'Popup schedina:https://a.test/64.svg' },
    ]),
  )
})

it('counts again for new options, and not without a picture', async () => {
  const banner = await open({ ...options, urlImage: '' })
  expect([isShown(), localStorage.getItem('BANNER')]).toEqual([false, null])
  // New options on the same mount start another wait, hence the second advance of the clock.
  await banner.setProps({ options: { ...options } })
  await vi.advanceTimersByTimeAsync(1000)
  expect([isShown(), localStorage.getItem('BANNER')]).toEqual([true, '1'])
  expect(document.activeElement).toBe(document.querySelector('.modal-banner button'))
})

it('stays away when the count is no number', async () => {
  // No count can be read from this text, and the banner must neither reset nor overwrite it.
  localStorage.setItem('BANNER', 'x')
  await open()
  expect([isShown(), localStorage.getItem('BANNER')]).toEqual([false, 'x'])
})
