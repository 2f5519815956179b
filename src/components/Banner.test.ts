/*
 * These tests mount the banner with a small remote configuration and look at what it renders and
 * which tracking keys a tap sends over the bus. `mountBanner` places the entry under the name
 * `offer`, and each test varies only that entry or the section that is looked up.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import '@/core/coreControllers'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'
import { expectConsole } from '@/testing/expectConsole'
import Banner from './Banner.vue'

/**
 * The entry is stored under NIVARRA_CONFIGURATION whatever the section, so naming another one
 * makes the lookup fail.
 */
const mountBanner = (
  entry: object | undefined,
  section: keyof RemoteConfiguration = 'NIVARRA_CONFIGURATION',
) =>
  mount(Banner, {
    props: {
      remoteConfig: { NIVARRA_CONFIGURATION: { offer: entry } },
      sectionConfigKey: section,
      name: 'offer',
    },
  })

it('leaves nothing on the page without an entry or outside its schedule', () => {
  expectConsole('error', /no section NEWS/)
  // This schedule asks for a logged-in player, and none is set up here.
  const scheduler = { enabled: true, logged: true }
  const banners = [
    mountBanner(undefined),
    mountBanner({ url: 'a', scheduler }),
    mountBanner({}, 'NEWS_CONFIGURATIONS'),
  ]
  expect(banners.map((banner) => banner.find('*').exists())).toEqual([false, false, false])
  expect(mountBanner({ url: 'a' }).attributes('id')).toBe('banner_offer')
})

it('can be tapped on its button only, when it has one', async () => {
  const track = vi.spyOn(BUS, 'emit')
  // `button: true` brings a button with the default text Gioca. A tap beside it must not be
  // tracked.
  const banner = mountBanner({ button: true, trackId: 'HOME:BANNER' })
  await banner.trigger('click')
  expect(track).not.toHaveBeenCalled()
  expect(banner.get('button').text()).toBe('Gioca')
  await banner.get('button').trigger('click')
  expect(track).toHaveBeenCalledOnce()
})

// The start of `trackId` and the `product` are judged separately: HOME:X with nivarra gives two
// keys in this order, the product alone gives one, and scf without a `trackId` gives none.
it.each([
  [{ trackId: 'VERIFICA_VINCITE:BANNER' }, ['VV_BANNER_ZEVO']],
  [{ trackId: 'HOME:X', product: 'nivarra' }, ['HOME:BANNER', 'HOME:BANNER_LOTTERIA']],
  [{ product: 'nivarra' }, ['HOME:BANNER_LOTTERIA']],
  [{ product: 'scf' }, []],
])('reports a tap on %o', async (entry, keys) => {
  const track = vi.spyOn(BUS, 'emit')
  await mountBanner(entry).trigger('click')
  expect(track.mock.calls.map(([, key]) => key)).toEqual(keys)
})
