/*
 * Mounts the streaming archive with and without a configured address and checks the message or the
 * frame it then shows. The orientation calls and ActionsService are replaced and the layer events
 * recorded, so the order of opening, closing and leaving can be tested.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { platform } from '@/platform'
import { hear } from '@/testing/gameScreens'
import { stubService } from '@/testing/stubService'
import Archive from './archivioStreamingMarbo.vue'

afterEach(() => {
  // The channel sits in a shared object, so a value set by one case would otherwise last into the
  // next.
  ZEVO_CONFIGURATIONS.channel = 'APP'
})

it('says so when the operator names no page that could be shown', () => {
  const page = mount(Archive, { props: { remoteConfig: {} } })
  expect(page.find('iframe').exists()).toBe(false)
  expect(page.text()).toContain('Contenuto momentaneamente non disponibile.')
})

it.each([
  ['APP_ANDROID', 1],
  ['APP_IOS', 0],
] as const)('on %s, turns the screen %i times while it is open', async (channel, turns) => {
  ZEVO_CONFIGURATIONS.channel = channel
  const unlock = vi.spyOn(platform.orientation, 'unlock').mockReturnValue()
  const lock = vi.spyOn(platform.orientation, 'lockToPortrait').mockResolvedValue()
  const layers = hear('CURRENT-MODAL-LAYER')
  const url = 'https://videos.test/marbo/'
  const remoteConfig = { configurations: { urlArchivioStreamingMarbo: { value: url } } }
  const page = mount(Archive, { props: { remoteConfig } })
  await flushPromises()
  expect(page.get('iframe').attributes('src')).toBe(url)

  const hasFrame: boolean[] = []
  // Notes at the very moment of GO-BACK whether the frame is still there; [false] shows that it
  // goes before the navigation, not after.
  const execAction = vi.fn(() => hasFrame.push(page.find('iframe').exists()))
  stubService('ActionsService', { execAction })
  await page.get('button').trigger('click')
  await flushPromises()
  expect(execAction).toHaveBeenCalledExactlyOnceWith('GO-BACK')
  expect(hasFrame).toEqual([false])
  expect(layers.flat()).toEqual([
    { open: true, name: 'archivioStreamingMarbo' },
    { open: false, name: 'archivioStreamingMarbo' },
  ])

  page.unmount()
  // Counted after unmounting, so both leaving by the button and the unmount itself are covered:
  // together they may lock only once.
  expect(unlock).toHaveBeenCalledTimes(turns)
  expect(lock).toHaveBeenCalledTimes(turns)
})
