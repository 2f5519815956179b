/*
 * Mounts the whole home with a small configuration of four sections and checks what survives
 * hiding, which card is open and which components redraw. `openHome` waits until the three draw
 * cards are there and returns helpers that find sections by `data-name` and press their buttons.
 * Live draws, server time and countdown are changed in the shared state, as the running app would,
 * and reset after each test.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import '@/core/coreControllers'
import { toDateTime } from '@/core/dates/dateTime'
import type { HomeConfiguration } from '@/core/configuration/remoteConfiguration'
import { ZEVO_STORE } from '@/core/store'
import Home from './Home.vue'

enableAutoUnmount(afterEach)

const CARDS = ['estrazione10emarbo', 'estrazioneDR', 'estrazioneMarbo']
/**
 * One name serves as both the section's name and its component's, so the tests can find a section
 * by the key of its kind.
 */
const section = (name: string) => ({ name, componentName: name, title: null, visible: true })

beforeEach(() => {
  appState.remoteConfig = {
    homeConfigurations: { keepAliveComponents: ['fastAccess'] },
    HOME_CONFIGURATIONS_CMS: {
      sortComponents: ['fastAccess', ...CARDS].map(section),
      fastAccess: { buttons: [{ title: 'Verifica vincite' }] },
    } as HomeConfiguration,
  }
})
afterEach(() => {
  Object.assign(appState, {
    remoteConfig: null,
    timeStampServer: null,
    dieciEmarboStreamingActive: false,
    marboStreamingActive: false,
  })
  ZEVO_STORE.COUNTDOWN_FREQUENTE.timeSecondCountDown = null
})

async function openHome(onUpdate?: (component: string) => void) {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: {} }],
  })
  // As a global mixin this hook runs in every component below the home and reports the name that
  // Vue derives from the component's file.
  const countUpdates = {
    updated(this: { $options: { __name?: string } }) {
      onUpdate?.(this.$options.__name ?? '')
    },
  }
  const home = mount(Home, {
    props: { isShown: true },
    global: { plugins: [router], mixins: [countUpdates], stubs: { MarboTableExtraction: true } },
  })
  // Two of the cards get their component only after a pause behind the first screen, so flushing
  // promises would not be enough.
  await vi.waitFor(() => expect(home.findAll('.draw-card')).toHaveLength(3))
  const find = (name: string) => home.get(`[data-name="${name}"]`)
  // An open card is known by its button to reduce it; a closed one offers 'Apri' instead.
  const openCards = () => CARDS.filter((name) => find(name).find('[aria-label^="Riduci"]').exists())
  const press = async (name: string, label: string) => {
    await find(name).get(`[aria-label^="${label}"]`).trigger('click')
    await flushPromises()
  }
  return { home, find, openCards, press }
}

it('keeps only the listed sections while it is hidden, and builds the others anew', async () => {
  const { home, find } = await openHome()
  // The DOM elements are held on to, since only their identity tells a kept section from one built
  // anew with the same content.
  const [kept, card] = [find('fastAccess').element, find('estrazioneDR').element]

  await home.setProps({ isShown: false })
  expect(home.findAll('[data-name]').map(({ element }) => element)).toEqual([kept])

  await home.setProps({ isShown: true })
  expect(home.findAll('[data-name]')).toHaveLength(4)
  expect(find('fastAccess').element).toBe(kept)
  expect(find('estrazioneDR').element).not.toBe(card)
})

describe('the one open card', () => {
  const stored = () => localStorage.getItem(ZEVO_CONFIGURATIONS.homeCardsKey)

  it('is the one opened last, also after a restart', async () => {
    const { press, openCards } = await openHome()
    expect(openCards()).toEqual([])

    await press('estrazioneDR', 'Apri')
    await press('estrazioneMarbo', 'Apri')
    expect(openCards()).toEqual(['estrazioneMarbo'])
    // A second home is mounted beside the first and can know the choice only from `localStorage`.
    expect((await openHome()).openCards()).toEqual(['estrazioneMarbo'])

    await press('estrazioneMarbo', 'Riduci')
    expect(openCards()).toEqual([])
    expect(stored()).toBe('[]')
  })

  it('is that of a live draw which began before the home came', async () => {
    // The flag is set before mounting, so a watcher that waited for a change would miss it.
    appState.dieciEmarboStreamingActive = true
    expect((await openHome()).openCards()).toEqual(['estrazione10emarbo'])
  })

  it('follows the live draws, which change nothing that is stored', async () => {
    // Text that yields no list counts as no open card. It also serves as a marker: any write by a
    // live draw would replace it.
    localStorage.setItem(ZEVO_CONFIGURATIONS.homeCardsKey, 'unreadable')
    const { home, openCards } = await openHome()

    appState.dieciEmarboStreamingActive = true
    await flushPromises()
    expect(openCards()).toEqual(['estrazione10emarbo'])

    appState.dieciEmarboStreamingActive = false
    appState.marboStreamingActive = true
    await flushPromises()
    // The 10eMarbo card stays open after its draw has ended, and while it is open the Marbo draw
    // does not push it aside.
    expect(openCards()).toEqual(['estrazione10emarbo'])

    // Hiding and showing the home lifts that restraint, so the draw still live now opens its card.
    await home.setProps({ isShown: false })
    await home.setProps({ isShown: true })
    expect(openCards()).toEqual(['estrazioneMarbo'])
    expect(stored()).toBe('unreadable')
  })
})

it('redraws one card for a tick of its countdown, and nothing for a server time', async () => {
  const updated = new Set<string>()
  await openHome((component) => updated.add(component))
  await flushPromises()

  // Drops the updates that belong to mounting, so that the set holds just what the next change
  // causes.
  updated.clear()
  appState.timeStampServer = toDateTime('2025-12-04T12:00:00')
  await flushPromises()
  expect([...updated]).toEqual([])

  ZEVO_STORE.COUNTDOWN_FREQUENTE.timeSecondCountDown = 157
  await flushPromises()
  // A set of names tells which kinds of component redrew, not how often: here the card and the
  // section around it, while the other two draw sections stay out.
  expect([...updated].sort()).toEqual(['DrawCard', 'EstrazioniDiecieMarbo'])
})
