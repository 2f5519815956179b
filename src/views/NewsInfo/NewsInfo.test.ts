/*
 * Mounts the news screen with a memory router and a stubbed `fetch`, then checks the headings,
 * links and actions it offers. What the screen shows comes from two sources that the tests vary
 * separately: FILE, which `fetch` answers with, and CONFIGURATION, which is put into
 * `appState.remoteConfig`. `open()` mounts the screen, and `flushPromises()` has to follow before
 * the file's content can be expected. Clicks are read back from the `execAction` mock, and visits
 * from the `track` mock on BUS. `appState` and CLIENT are shared by the tests, so `afterEach` sets
 * the configuration and the login back.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { createMemoryHistory, createRouter, type Router } from 'vue-router'
import { appState } from '@/appState'
import '@/core/coreControllers'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { CLIENT, type Retailer } from '@/core/store'
import { BUS } from '@/core/events/viewBus'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import NewsInfo from './NewsInfo.vue'

enableAutoUnmount(afterEach)

const box = (name: string, position: number, more = {}) => ({
  name,
  position,
  type: 'infoBox',
  title: name,
  ...more,
})
const FAQ = { title: 'Domande', action: { type: 'OPEN-SECTION', target: 'faq' } }
/**
 * The order here differs from the positions, so a missing sort shows up. 'news' must vanish
 * because it is not visible, and 'somethingNew' because the screen does not know how to draw that
 * name; what stays is supporto (0) and giocoResponsabile (2).
 */
const FILE = {
  trackId: 'NEWS_INFO',
  components: [
    { name: 'giocoResponsabile', title: 'Misura', position: 2, visible: true },
    { name: 'news', title: 'Nascosto', position: 1, visible: false },
    { name: 'somethingNew', title: 'Sconosciuto', position: 1, visible: true },
    {
      name: 'supporto',
      title: 'Supporto',
      position: 0,
      visible: true,
      contents: [
        box('assistenzaApp', 3, {
          buttons: [
            { title: 'Chiama', action: { type: 'OPEN-PHONE', target: '800 1' } },
            { title: 'Scrivi', action: { type: 'OPEN-MAIL', target: 'mailto:a@b.test' } },
            FAQ,
          ],
        }),
        box('assistenzaCG', 1, {
          buttons: [
            { title: 'Assistenza', action: { type: 'OPEN-SECTION', target: 'profile' } },
            FAQ,
          ],
        }),
      ],
    },
  ],
}
/**
 * Position 2 lies between assistenzaCG (1) and assistenzaApp (3), so this entry lands in the
 * middle if the two sources are merged before they are sorted.
 */
const TUTORIAL = box('tutorial', 2, {
  buttons: [{ title: 'Rivedi', action: { type: 'open-tutorial' } }],
})
const CONFIGURATION: RemoteConfiguration = {
  newsInfoConfig: { components: [{ name: 'supporto', contents: [TUTORIAL] }] },
}

const execAction = vi.fn()
const track = vi.fn()
const fetchFile = vi.fn<() => Promise<Response>>()
let router: Router

beforeEach(() => {
  // `mockReset` also drops the answers that a test has set, so the default answer of `fetchFile`
  // has to be given after it. That answer is built anew per call because a Response body can be
  // read once.
  for (const mock of [execAction, track, fetchFile]) mock.mockReset()
  fetchFile.mockImplementation(() => Promise.resolve(Response.json(FILE)))
  vi.stubGlobal('fetch', fetchFile)
  BUS.on('APP-TRACKING', track)
  stubService('ActionsService', { execAction })
  appState.remoteConfig = CONFIGURATION
  const component = { render: () => null }
  router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { name: 'newsinfo', path: '/', component },
      { name: 'home', path: '/home', component },
    ],
  })
})

afterEach(() => {
  BUS.off('APP-TRACKING', track)
  appState.remoteConfig = null
  Object.assign(CLIENT, { logged: false, currentRetailer: null })
})

function open() {
  const screen = mount(NewsInfo, { global: { plugins: [router] } })
  const find = (title: string) => screen.findAll('a, button').find((one) => one.text() === title)!
  const press = async (title: string) => {
    await find(title).trigger('click')
    await nextTick()
  }
  return { screen, find, press, headings: () => screen.findAll('h2').map((one) => one.text()) }
}

it('shows the visible blocks in order once the configuration is there, and the same at each visit', async () => {
  appState.remoteConfig = null
  const expected = ['Supporto', 'assistenzaCG', 'tutorial', 'assistenzaApp', 'Misura']
  for (let visit = 0; visit < 2; visit += 1) {
    const { screen, headings } = open()
    await flushPromises()
    // The file has arrived by now, but the blocks wait for the configuration too. On the second
    // visit it is there from the start.
    if (visit === 0) expect(headings()).toEqual([])
    appState.remoteConfig = CONFIGURATION
    await nextTick()
    expect(headings()).toEqual(expected)
    screen.unmount()
  }
  expect(track.mock.calls).toEqual(Array(2).fill(['NEWS_INFO:ENTER', {}]))
})

it("leads to the retailer's own support while the player is logged in", async () => {
  const menu = {
    main_menu: {
      item: [
        { title: 'Promozioni', href: 'https://r.test/promo' },
        { title: 'La tua assistenza', href: 'https://r.test/help', _openTarget: 'external' },
      ],
    },
  }
  const { press } = open()
  await flushPromises()

  CLIENT.currentRetailer = { menu } as Retailer // remembered from the last time
  await press('Assistenza')
  // A remembered retailer does not count while nobody is logged in, so the button keeps the action
  // from the file.
  expect(execAction.mock.lastCall).toMatchObject(['OPEN-SECTION', { target: 'profile' }])

  CLIENT.logged = true
  await nextTick()
  await press('Assistenza')
  // The menu item is found by 'assistenza' in its title, which passes over 'Promozioni'; its
  // `href` becomes the link and its `_openTarget` the target.
  const link = { target: 'external', link: 'https://r.test/help' }
  expect(execAction.mock.lastCall).toEqual(['OPEN-LINK-EXT', link])
  await press('Domande')
  expect(execAction.mock.lastCall).toMatchObject(['OPEN-SECTION', { target: 'faq' }])

  // An empty menu is text instead of a record: no item is found, no address results, and the
  // file's own action is back.
  CLIENT.currentRetailer = { menu: { main_menu: '' } } as unknown as Retailer
  await nextTick()
  await press('Assistenza')
  expect(execAction.mock.lastCall).toMatchObject(['OPEN-SECTION', { target: 'profile' }])
})

it('leaves calls and mails to the phone', async () => {
  const { find } = open()
  await flushPromises()
  expect(find('Chiama').attributes('href')).toBe('tel:800 1')
  expect(find('Scrivi').attributes('href')).toBe('mailto:a@b.test')
})

it('forgets that the tutorial of this version has been seen, and of no other', async () => {
  // The blank at the end has to be ignored, or '9.2 ' would not match the stored '9.2'.
  appState.version = '9.2 '
  localStorage.setItem('tutorial', '["9.1","9.2"]')
  const { press } = open()
  await flushPromises()
  await press('Rivedi')
  await flushPromises()
  expect(localStorage.getItem('tutorial')).toBe('["9.1"]')
  expect(router.currentRoute.value.fullPath).toBe('/home?tutorial=true')
})

it('takes the copy in the configuration when the file does not come, and else offers to try again', async () => {
  expectConsole('warn', /page document/)
  expectConsole('error', /error set default newsInfoConfigCMS/)
  fetchFile.mockRejectedValue(new TypeError())
  appState.remoteConfig = { defaultNewsInfoConfigCMS: FILE }
  const withCopy = open()
  await flushPromises()
  // the configuration adds no entries here
  expect(withCopy.headings()).toEqual(['Supporto', 'assistenzaCG', 'assistenzaApp', 'Misura'])
  withCopy.screen.unmount()

  appState.remoteConfig = {}
  const { headings, press } = open()
  await flushPromises()
  expect(headings()).toEqual([])
  fetchFile.mockImplementation(() => Promise.resolve(Response.json(FILE)))
  await press('Riprova')
  await flushPromises()
  expect(headings()).toContain('Supporto')
})

it('overlooks the gaps in its file, and offers to try again when nothing is left', async () => {
  const supporto = { ...FILE.components[3], contents: [null, box('faq', 0)] }
  const responsible = { ...FILE.components[0], banner: null }
  const answer = (components: unknown[]) =>
    fetchFile.mockImplementation(() => Promise.resolve(Response.json({ components })))
  answer([null])
  const { headings, press } = open()
  await flushPromises()
  // A file without usable blocks does not count as a visit, so no ENTER is reported.
  expect(track).not.toHaveBeenCalled()

  answer([null, supporto, responsible])
  await press('Riprova')
  await flushPromises()
  // 'faq' (0) comes from the file and 'tutorial' (2) from the configuration; the `null` beside
  // them and the empty banner cost nothing else.
  expect(headings()).toEqual(['Supporto', 'faq', 'tutorial', 'Misura'])
})
