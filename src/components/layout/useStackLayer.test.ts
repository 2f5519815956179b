/*
 * Drives useStackLayer through the bus and the router, with fake timers and module loaders that
 * succeed, fail or wait. Sections are announced with go, and the selections and exits that follow
 * are collected in heard in the order they occur. Each test starts from /home with the
 * configuration ready and no module loaded or active. The expected times come from the two delays
 * of the layer: 200 ms before a newly loaded module is selected, and 500 ms more before the others
 * are deactivated.
 */
import { effectScope, nextTick, type EffectScope } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { appState, showLayer } from '@/appState'
import { ASYNC_MODULES, type ModuleLoader, type StackModuleName } from '@/asyncModules'
import { subscribe } from '@/core/events/broadcast'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_MESSAGES } from '@/core/messages'
import { splitSection, type SectionName, type SectionRequest } from '@/core/sections'
import { BUS } from '@/core/events/viewBus'
import { router } from '@/router'
import { CARD_SESSION_KEYS } from '@/services/cart/savedCard'
import { useStackLayer } from './useStackLayer'

// Vitest moves this above the imports, so the router is built with the replaced screens.
vi.mock('@/router/screens')

type Layer = ReturnType<typeof useStackLayer>

const view: ModuleLoader = () => Promise.resolve({ default: {} })
const missing: ModuleLoader = () => Promise.reject(new Error('gone'))
/** Counts as a slow network: the module arrives when the test says so. */
let arrive: () => void
/**
 * Each call replaces arrive, which therefore completes the load begun last.
 */
const slow: ModuleLoader = () =>
  new Promise((resolve) => {
    arrive = () => resolve({ default: {} })
  })

/**
 * Replaces the loaders of the modules opened here; nowGame is the one that fails.
 */
const loaders: Record<StackModuleName, ModuleLoader> = {
  ...ASYNC_MODULES,
  dieciEmarbo: view,
  marbo: view,
  cinqueEmarbo: slow,
  vetrinaNivarra: view,
  storeLocator: view,
  vetrinaBigliettiSF: view,
  vetrinaSF: view,
  nowGame: missing,
  iframeWrapper: view,
}

let scope: EffectScope
let layer: Layer
let heard: string[]

/**
 * Writes "+ marbo" for a selection and "- marbo" for an exit. The two listeners are kept in
 * constants because BUS.off needs the same function as BUS.on.
 */
const hear = (event: string) => (name: string) => heard.push(`${event} ${name}`)
const select = hear('+')
const exit = hear('-')
/**
 * Without reset, a section that is a step or comes from one changes no module.
 */
const go = (section: SectionName, last: SectionName | '' = '', reset?: boolean) =>
  BUS.emit('NEW-VIEW-SECTION', section, last, reset, null)
const activeModules = () =>
  layer.entries.filter(({ active }) => active).map(({ name }) => name as string)

beforeEach(async () => {
  // Has to come before the layer is created, so that its delays run on the fake clock.
  vi.useFakeTimers()
  await router.push('/home')
  // The layer works on these shared objects themselves, so a module loaded in one test would still
  // count as loaded in the next.
  for (const entry of ZEVO_CONFIGURATIONS.components) entry.loaded = entry.active = false
  heard = []
  BUS.on('CURRENT-SELECTED', select)
  BUS.on('EXIT-CURRENT-SELECTED', exit)
  scope = effectScope()
  layer = scope.run(() => useStackLayer(router, loaders))!
  // Until this event the layer only notes the section asked for and opens nothing.
  BUS.emit('main:viewEmit:configurationsLoaded', {})
})

afterEach(() => {
  scope.stop()
  BUS.off('CURRENT-SELECTED', select)
  BUS.off('EXIT-CURRENT-SELECTED', exit)
  // Stopping the scope has to remove the layer's own listeners; a test that adds others must take
  // them off itself.
  expect(BUS.size).toBe(0)
})

describe('opening modules', () => {
  it('selects a new module 200 ms after its code has come, and a known one at once', async () => {
    go('marboPiu', 'home', true)
    await vi.advanceTimersByTimeAsync(199)
    expect(layer.currentIndex.value).toBe(0)
    await vi.advanceTimersByTimeAsync(1)
    // Positions count from 1, and 0 means that no module is shown. "marboPiu" is opened by the
    // module "marbo", while the container name stays as it was asked for.
    expect(layer.currentIndex.value).toBe(2)
    expect(layer.state.currentContainerName).toBe('marboPiu')
    expect(activeModules()).toEqual(['marbo'])

    go('home')
    expect(layer.currentIndex.value).toBe(0)
    expect(activeModules()).toEqual([])

    go('marbo', 'home', true)
    // The code is already here, so the selection waits for the next tick and not for the 200 ms.
    await nextTick()
    expect(layer.currentIndex.value).toBe(2)
    expect(heard).toEqual(['+ marbo', '- marboPiu', '+ marbo'])
  })

  it('keeps the module that is left until 500 ms after the next has come, however late', async () => {
    go('marbo', 'home', true)
    await vi.advanceTimersByTimeAsync(1000)
    go('cinqueEmarbo', 'marbo-options', true)
    // Nothing is selected while the new code loads, although the old module's view still exists.
    expect(layer.currentIndex.value).toBe(0)
    await vi.advanceTimersByTimeAsync(5000)
    arrive()
    // 200 ms until the selection and 500 ms until the old view goes make 700; at 699 both are
    // still active.
    await vi.advanceTimersByTimeAsync(699)
    expect(activeModules()).toEqual(['marbo', 'cinqueEmarbo'])
    await vi.advanceTimersByTimeAsync(1)
    expect(activeModules()).toEqual(['cinqueEmarbo'])
    expect(heard).toEqual(['+ marbo', '- marbo', '+ cinqueEmarbo'])
  })

  it('does not enter a step of the module shown', async () => {
    go('dieciEmarbo', 'home', true)
    await vi.advanceTimersByTimeAsync(1000)

    // A step announced without reset returns before the current section is changed.
    go('dieciEmarbo-options', 'dieciEmarbo')
    expect(layer.state.currentHash).toBe('dieciEmarbo')
  })

  it('lets a game keep what it needs to play again from its result', async () => {
    go('marboPiu', 'home', true)
    await vi.advanceTimersByTimeAsync(1000)
    go('marboPiu', 'marbo-detail_1', true)
    await nextTick()
    // Coming from a step of the same module counts as playing again, so no exit is announced
    // between the two selections.
    expect(heard).toEqual(['+ marbo', '+ marbo'])
  })

  it.each<SectionName>(['home', 'marbo'])(
    'drops the card of a game that is left for %s while it loads, and no other',
    (next) => {
      const { CINQUEEMARBO, MARBO } = CARD_SESSION_KEYS
      sessionStorage.setItem(CINQUEEMARBO.replay, 'card')
      sessionStorage.setItem(MARBO.replay, 'card')
      // This module never arrives here, so it is still loading when the player leaves. Going home
      // and opening another module drop its card by different ways, hence the two cases.
      go('cinqueEmarbo', 'home', true)
      expect(sessionStorage.getItem(CINQUEEMARBO.replay)).toBe('card')
      go(next, 'cinqueEmarbo', true)
      expect(sessionStorage.getItem(CINQUEEMARBO.replay)).toBeNull()
      expect(sessionStorage.getItem(MARBO.replay)).toBe('card')
    },
  )

  it('does not select a module that arrives after the player has gone', async () => {
    go('cinqueEmarbo', 'home', true)
    go('home')
    arrive()
    await vi.advanceTimersByTimeAsync(1000)
    // Late code is still marked as loaded, so the next visit need not fetch it, but the view stays
    // inactive.
    expect(layer.entries[2]).toMatchObject({ loaded: true, active: false })
    expect(heard).toEqual(['- cinqueEmarbo'])
  })

  it('says that a module is unavailable and returns home', async () => {
    const shown = vi.fn()
    const stop = subscribe('alert:emit:toModule', shown)
    const change = vi.fn()
    BUS.on('CHANGE-VIEW-SECTION', change)
    go('nowGame', 'home', true)
    await vi.advanceTimersByTimeAsync(1000)
    expect(shown.mock.calls).toEqual([
      [{ message: ZEVO_MESSAGES.PAGINA_NON_DIPONIBILE, buttons: true }, undefined],
    ])
    // The layer only asks for the way home; it does not change the section itself.
    expect(change).toHaveBeenCalledWith('home')
    BUS.off('CHANGE-VIEW-SECTION', change)
    stop()
  })

  it('shows a partner game while it holds its deep-link entry', async () => {
    // Turns the request for a section into its announcement, without which the partner game would
    // not open.
    const follow = (request: SectionRequest, reset?: boolean) =>
      go(splitSection(request)[0], 'home', reset)
    BUS.on('CHANGE-VIEW-SECTION', follow)
    const entry = { game: 'My10eMarbo', link: 'https://partner.example.test/' } as const
    BUS.emit('NEW-VIEW-SECTION-EXTRA-DATA', entry)
    await vi.advanceTimersByTimeAsync(200)
    // The layer ignores this step, so the deep-link entry must still be there.
    go('iframeWrapper-game', 'My10eMarbo')
    expect(appState.routingLayer).toBe('stack')
    expect(layer.state.extraData).toEqual(entry)
    expect(activeModules()).toEqual(['iframeWrapper'])

    go('marbo', 'iframeWrapper-game', true)
    expect(layer.state.extraData).toBeNull()
    // Only the exit has been heard, as the code of "marbo" still has to load.
    expect(heard).toEqual(['+ iframeWrapper', '- iframeWrapper'])
    BUS.off('CHANGE-VIEW-SECTION', follow)
  })

  it('leaves nothing behind, however often a module is opened', async () => {
    const listeners = BUS.size
    for (let visit = 0; visit < 100; visit++) {
      go('marbo', 'home', true)
      // 1000 ms outlast both delays (700 ms), so no timer of one visit reaches into the next.
      await vi.advanceTimersByTimeAsync(1000)
      go('home')
      await vi.advanceTimersByTimeAsync(1000)
    }
    expect(BUS.size).toBe(listeners)
    expect(vi.getTimerCount()).toBe(0)
  })
})

describe('a framed page', () => {
  const exits = () => heard.filter((line) => line.startsWith('-'))

  async function openShowcase() {
    // The router hook leaves the modules alone unless the main layer is up, so the layer is set
    // here and in openScreen.
    showLayer('stack')
    go('vetrinaSF', 'home', true)
    await vi.advanceTimersByTimeAsync(1000)
    go('vetrinaSF-1', 'vetrinaSF')
  }
  /** What the router's hooks do for every screen. */
  async function openScreen(address: string) {
    // Must come before the push: the hook that runs after it reads the layer.
    showLayer('main')
    await router.push(address)
  }

  it('ends with its section when a screen comes up, unless that leads back to it', async () => {
    await openShowcase()
    // The query marks a screen that leads back to the stack, so the showcase stays; "/store" has
    // no such mark and ends it.
    await openScreen('/newsinfo?layerFrom=stack')
    expect(activeModules()).toEqual(['vetrinaSF'])
    await openScreen('/store')
    expect(activeModules()).toEqual([])
    expect(exits()).toEqual(['- vetrinaSF'])
  })

  it('does not open under the screen that the player has gone on to', async () => {
    showLayer('stack')
    go('vetrinaSF', 'home', true)
    await openScreen('/store')
    await vi.advanceTimersByTimeAsync(1000)
    // The showcase was never selected, so there is no exit to announce either.
    expect(heard).toEqual([])
    expect(activeModules()).toEqual([])
  })

  it('gives the bars back when it is left or opened anew in full screen', async () => {
    const setFullScreen = (isFull: boolean) => (appState.forceFullScreen = isFull)
    BUS.on('toggle-fullscreen', setFullScreen)
    await openShowcase()
    // A framed page opened anew from its own step is exited first, unlike a game that plays again.
    for (const leave of [
      () => go('vetrinaSF', 'vetrinaSF-1', true),
      () => BUS.emit('RESET-STACKNAV', null),
    ]) {
      appState.forceFullScreen = true
      leave()
      expect(appState.forceFullScreen).toBe(false)
      // Lets the showcase be selected again, since RESET-STACKNAV announces an exit only for a
      // selected module.
      await vi.advanceTimersByTimeAsync(1000)
    }
    BUS.off('toggle-fullscreen', setFullScreen)
    expect(exits()).toEqual(['- vetrinaSF', '- vetrinaSF'])
  })

  it('stays as it is while the promotions lie over it', async () => {
    const entry = { game: 'My10eMarbo', link: 'https://partner.example.test/' } as const
    layer.state.extraData = entry
    go('My10eMarbo', 'home', true)
    await vi.advanceTimersByTimeAsync(1000)
    go('promo-manager', 'My10eMarbo')
    // With the entry still held, the name stands for "iframeWrapper", which is already the current
    // section, so nothing is reloaded.
    go('My10eMarbo', 'promo-manager', false)
    await vi.advanceTimersByTimeAsync(1000)
    expect(layer.state.extraData).toEqual(entry)
    expect(heard).toEqual(['+ iframeWrapper'])
  })
})

describe('main-layer sections', () => {
  // The last column holds the expected menu contexts: a path is sent only for a screen that the
  // section list does not know.
  it.each<[string, SectionName, string, string[][]]>([
    ['/home', 'store', 'store', []],
    ['/newsinfo', 'newsinfo', 'newsinfo', []],
    ['/verifyKDV', 'verifyKDV', 'verifyKDV', [['/verifyKDV']]],
  ])('from %s, %s brings up the screen %s', async (address, section, name, contexts) => {
    const changeContext = vi.fn()
    BUS.on('CHANGE-MENU-CONTEXT', changeContext)
    await router.push(address)
    showLayer('stack')
    go(section)
    await vi.advanceTimersByTimeAsync(500)
    BUS.off('CHANGE-MENU-CONTEXT', changeContext)
    expect(appState.routingLayer).toBe('main')
    expect(router.currentRoute.value.name).toBe(name)
    expect(changeContext.mock.calls).toEqual(contexts)
  })
})

it('opens a section asked for during the start once the configuration is there', async () => {
  // The layer from beforeEach has its configuration already; a new one starts without it.
  scope.stop()
  scope = effectScope()
  layer = scope.run(() => useStackLayer(router, loaders))!
  go('marbo', 'home', true)
  await vi.advanceTimersByTimeAsync(1000)
  expect(heard).toEqual([])
  BUS.emit('main:viewEmit:configurationsLoaded', {})
  // The section was remembered, so it opens now without being announced again.
  await vi.advanceTimersByTimeAsync(200)
  expect(heard).toEqual(['+ marbo'])
})
