/*
 * Drives the mounted Slider from its configuration to the effects of a tap: which slides appear,
 * how they turn, what gets tracked and what opens. Shared state (appState, CLIENT, installed
 * services, session storage) stands in for the running app, so a test sets what it needs before it
 * mounts. Tests with a slide service or a retailer also replace fetch, and wait for its answer
 * before they look at the result.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { nextTick } from 'vue'
import { appState } from '@/appState'
import '@/core/coreControllers'
import { toDateTime } from '@/core/dates/dateTime'
import { install } from '@/core/instanceServices'
import { CLIENT, type PlatformSession, type Retailer } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import type { ActionsService } from '@/services/navigation/ActionsService'
import type { AuthService } from '@/services/account/AuthService'
import { openRetailerPage } from '@/services/account/retailerPages'
import type { SliderItem } from './sliderItem'
import Slider from './Slider.vue'

/** Everything is in view: the slides stand in no real page here. */
class WholeView {
  /**
   * Calls back as soon as something is observed, with the full ratio of 1, so no test has to
   * scroll or wait for visibility.
   */
  constructor(private readonly report: (entries: { intersectionRatio: number }[]) => void) {}
  observe = () => this.report([{ intersectionRatio: 1 }])
  disconnect = () => {}
}

// Schedules are judged against this server time, so every test starts at 12:00 whatever the real
// clock says.
beforeEach(() => {
  vi.stubGlobal('IntersectionObserver', WholeView)
  appState.timeStampServer = toDateTime('2025-03-03T12:00')
})

/**
 * The properties are spread last: a remoteConfig among them replaces the one built from the
 * banners, and the first argument then has no effect.
 */
function mountSlider(banners: SliderItem[], properties = {}) {
  return mount(Slider, {
    props: { name: 'offers', cardType: 'inEvidenceCard', remoteConfig: { banners }, ...properties },
  })
}

const until = (oraFine: string) => ({ enabled: true, oraFine })

// Six banners go in and three pictures come out. Retailer 8 is on the list of "ours.svg" but not
// of "theirs.svg", the banner with an empty url is dropped, and "closed.svg" points to a section
// that the deep links map to a game while disableKDV is on.
it('shows what retailer, schedule and channel admit, and keeps the built cards when one leaves', async () => {
  const deepLinksMap = { lottery: { target: 'OPENGAME', game: 'vetrinaNivarra' } }
  Object.assign(appState, { disableKDV: true, remoteConfig: { deepLinksMap } })
  // appState outlives the test, so both members are put back even when an expectation fails.
  onTestFinished(() => void Object.assign(appState, { disableKDV: false, remoteConfig: null }))
  const slider = mountSlider(
    [
      { url: 'morning.svg', scheduler: until('12:30') },
      { url: 'all-day.svg' },
      { url: 'ours.svg', resellers: ['7', '8'] },
      { url: 'theirs.svg', resellers: ['9'] },
      { url: 'closed.svg', action: { type: 'OPEN-SECTION', target: 'lottery' } },
      { url: '' },
    ],
    { resellerID: '8' },
  )
  await nextTick()
  const pictures = () => slider.findAll('img').map((picture) => picture.element)
  // Keeps the elements themselves, not just their addresses, so that a rebuilt card can be told
  // from a kept one.
  const before = pictures()
  expect(before.map((picture) => picture.getAttribute('src'))).toEqual([
    'morning.svg',
    'all-day.svg',
    'ours.svg',
  ])

  // 12:10 is still before the 12:30 end of the first slide, so nothing may change.
  appState.timeStampServer = toDateTime('2025-03-03T12:10')
  await nextTick()
  expect(pictures()).toEqual(before)

  appState.timeStampServer = toDateTime('2025-03-03T13:00')
  await nextTick()
  // At 13:00 the first slide has gone and the second moves up. toBe compares identity, so a card
  // built anew with the same picture would fail here.
  expect(pictures()[0]).toBe(before[1])
  expect(pictures()).toHaveLength(2)
})

it('tells its configuration when there is nothing to show', () => {
  // There are neither banners nor a url, the one case in which configuredSlides writes visible =
  // false into the configuration it was given. The host sees it because it holds the same object.
  const remoteConfig = { visible: true }
  const slider = mount(Slider, { props: { name: 'none', cardType: 'newsCard', remoteConfig } })
  expect(remoteConfig.visible).toBe(false)
  expect(slider.find('*').exists()).toBe(false)
})

// The interval is configured in seconds and handed on in milliseconds: 4 becomes 4000, and without
// it 2500 applies. autoPlayBlock wins over the autoPlay property and leaves the carousel without
// an interval.
it.each([
  [{ autoPlayInterval: 4 }, 4000],
  [{}, 2500],
  [{ autoPlayBlock: true }, undefined],
])('turns by itself as %o says', (settings, intervalMs) => {
  const remoteConfig = { banners: [{ url: 'a.svg' }], ...settings }
  const slider = mountSlider([], { autoPlay: true, remoteConfig })
  expect(slider.getComponent({ name: 'Carousel' }).props('autoplayMs')).toBe(intervalMs)
})

it('leaves a point of sale to the store locator', async () => {
  const execAction = vi.fn()
  install('ActionsService', { execAction } as unknown as ActionsService)
  const shop = { url: 'a', id_ps: 7, business: ['wil', 'xyz', 'mcp'] }
  const slider = mountSlider([shop], { cardType: 'nearPdvCard' })
  // Three business codes give two tags: a code does not have to yield one.
  expect(slider.findAll('.tag').map((tag) => tag.text())).toEqual(['WIFI', 'PREMIUM'])
  await slider.get('button').trigger('click')
  // Session storage keeps text, so the number 7 comes back as '7'. The store locator's id travels
  // this way, as the action names only the section.
  expect(sessionStorage.getItem('StoreLocator_openDetailPdv')).toBe('7')
  expect(execAction).toHaveBeenCalledExactlyOnceWith('OPEN-SECTION', { target: 'storeLocator' })
  expect(slider.emitted('clickEvn')).toBeUndefined()
})

it('reports a tap under its own key', async () => {
  // Spied on the shared bus, so "exactly once" below also rules out any other event during the
  // tap.
  const track = vi.spyOn(BUS, 'emit')
  const action = { type: 'none', target: 'vetrinaSF' }
  const banners = [
    { url: 'img/a.svg', product: 'Scalfito  Online', gameName: 'Gran Pavese', action },
  ]
  const slider = mountSlider(banners, { remoteConfig: { banners, trackId: 'HOME:IN_EVIDENCE' } })
  await slider.get('button').trigger('click')

  // The product has two spaces and keeps two hyphens, since each blank is replaced on its own. The
  // position counts from 1, and the picture is reported without its folder.
  expect(slider.emitted('clickEvn')).toHaveLength(1)
  expect(track).toHaveBeenCalledExactlyOnceWith('APP-TRACKING', 'HOME:IN_EVIDENCE', {
    prodotto: 'scalfito--online',
    posizione_banner: 1,
    nome_gioco: 'gran-pavese',
    file_immagine: 'a.svg',
    url_banner: 'vetrinaSF',
  })
})

it('opens the slides of a service', async () => {
  const items = [{ image: '{hostResource}n.svg', cardurl: 'page', button: { data: 'scf' } }]
  // The first component has no id and must be passed over; the slides come from the second.
  const answer = { components: [{ type: 'title' }, { id: 'news', data: { items } }] }
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json(answer)))
  const track = vi.spyOn(BUS, 'emit')
  const execAction = vi.fn()
  install('ActionsService', { execAction } as unknown as ActionsService)

  const slider = mountSlider([], { cardType: 'topWinCard', serviceToCallUrl: 'https://a.test/s' })
  // The slides exist only after the fetch and the reading of its answer, so there is no picture to
  // find before this.
  await flushPromises()
  expect(slider.get('img').attributes('src')).toMatch(/^http.*n\.svg$/)
  slider.get('button').element.click()
  // The "scf" button stores the card's address for the showcase and opens the section by name
  // alone.
  expect(sessionStorage.getItem('ZEVOinitVRTClassic')).toBe('{"url":"page"}')
  expect(execAction).toHaveBeenCalledWith('OPEN-SECTION', { target: 'vetrinaBigliettiSF' })
  // The item has no action and no trackingId, so the top-win report carries the placeholder
  // product and no picture or address.
  expect(track).toHaveBeenCalledWith('APP-TRACKING', 'HOME:TOP_WINS', {
    prodotto: 'prodotto-assente',
    posizione_banner: 1,
  })
})

it('opens a page of the retailer with a token that works once', async () => {
  install('AuthService', { openRetailerPage } as AuthService)
  const currentRetailer = {
    generic_page_urls: 'https://retailer.test/${page}?id=${idContoGioco}&t=${token}',
    oneShotToken_url: 'https://retailer.test/token',
  } as Retailer
  CLIENT.currentRetailer = currentRetailer
  const once = { codiceRisultato: '1', idContoGioco: '5', token: 'a+b=' }
  vi.stubGlobal('fetch', () => Promise.resolve(Response.json(once)))
  const open = vi.spyOn(platform.systemBrowser, 'open').mockReturnValue()

  // "logged" is what sends this link through AuthService instead of opening it as an ordinary
  // configured action.
  const action = { type: 'OPEN-LINK-EXT', target: 'bonus', logged: true }
  const stateClient = { idContoGioco: '5', token: 'session' } as PlatformSession
  const slider = mountSlider([{ url: 'a.svg', action }], { stateClient, currentRetailer })
  await slider.get('button').trigger('click')
  // The address opens only after the token request, which the click does not wait for.
  await vi.waitFor(() => expect(open).toHaveBeenCalled())
  // The token is the one from the answer, "a+b=", escaped as "a%2Bb%3D", and not the session's
  // own.
  expect(open).toHaveBeenCalledExactlyOnceWith('https://retailer.test/bonus?id=5&t=a%2Bb%3D')
})
