/*
 * Drives HistoryNavigation by bus events, router steps and both kinds of back button, against
 * history entries that only record their calls. Results are read from three places: those calls,
 * the arguments collected from NEW-VIEW-SECTION, and the router's current route. Timers are fake
 * because a return to home is announced with a delay, so a test that expects one has to advance
 * the clock first. Each test gets a new instance, but the router, the bus and appState are shared
 * and have to be put back afterwards.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { Component } from 'vue'
import { appState, showLayer } from '@/appState'
import FullPanel from '@/components/shared/games/result/FullPanel.vue'
import type { SectionName } from '@/core/sections'
import { BUS } from '@/core/events/viewBus'
import { platform } from '@/platform'
import { router } from '@/router'
import BottomSheetTemp from '@/Templates/BottomSheetTemp.vue'
import { stubService } from '@/testing/stubService'
import { HistoryNavigation } from './HistoryNavigation'

vi.mock('@/router/screens')

/**
 * Nothing here moves the real history. A test sees which step was asked for, and has to bring
 * about the effect of a step itself.
 */
const createEntries = () => ({
  pushSection: vi.fn<(section: string, mark: number) => void>(),
  replaceSection: vi.fn<(section: string) => void>(),
  goBack: vi.fn<() => void>(),
  goToRoute: vi.fn<() => void>(),
  // The condition is dropped, so a pressed step reaches the listener even while something covers
  // the screen, and the listener has to hold back by itself.
  refuseStepsWhile: () => {},
  onStepBack(listener: () => void) {
    // Keeps the listener of the instance under test, so that calling pressBrowserBack acts as a
    // step back of the browser.
    pressBrowserBack = listener
    return () => {}
  },
})

let pressBrowserBack: () => void
let entries: ReturnType<typeof createEntries>
/**
 * One entry per announcement: the new section, the one before it, the reset value and the part
 * after a colon. 'cinqueEmarbo:PLURIMA' with true, opened at home, gives ['cinqueEmarbo', 'home',
 * true, 'PLURIMA'].
 */
let announced: unknown[][]
let stop: () => void
const collect = (...change: unknown[]) => announced.push(change)

beforeEach(async () => {
  vi.useFakeTimers()
  // The route is settled before anything listens, so a test starts with no announcement from this
  // step.
  await router.push('/home')
  entries = createEntries()
  announced = []
  BUS.on('NEW-VIEW-SECTION', collect)
  stop = new HistoryNavigation(router, entries).start()
})

afterEach(() => {
  stop()
  showLayer('main')
  appState.forceFullScreen = false
  BUS.off('NEW-VIEW-SECTION', collect)
  // A listener left behind by stop() or by a test fails here, instead of disturbing the next test.
  // The afterEach hooks of the inner groups run before this one, so theirs are off by now.
  expect(BUS.size).toBe(0)
})

const pushed = () => entries.pushSection.mock.calls
/** The steps to the section below, and those to the screen below all of them. */
const wentBack = () => [entries.goBack.mock.calls.length, entries.goToRoute.mock.calls.length]

describe('sections', () => {
  it('mirrors steps on the platform history and returns to the root in one go', () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'cinqueEmarbo:PLURIMA', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'cinqueEmarbo-options')
    BUS.emit('CHANGE-VIEW-SECTION', 'cinqueEmarbo-options-prevalidation_0')
    // The part after the colon stays out of the history entry.
    expect(pushed()).toEqual([
      ['cinqueEmarbo', 1],
      ['cinqueEmarbo-options', 3],
      ['cinqueEmarbo-options-prevalidation_0', 4],
    ])

    BUS.emit('MENU-BACK')
    expect(wentBack()).toEqual([1, 0])
    // Home lies two sections below, yet it takes a single goToRoute and no further goBack. Only
    // four announcements are there so far, three steps forward and one back, because the one for
    // home is still waiting for its delay.
    BUS.emit('CHANGE-VIEW-SECTION', 'home')
    expect(wentBack()).toEqual([1, 1])
    expect(announced).toHaveLength(4)

    vi.advanceTimersByTime(100)
    expect(announced).toEqual([
      ['cinqueEmarbo', 'home', true, 'PLURIMA'],
      ['cinqueEmarbo-options', 'cinqueEmarbo', undefined, null],
      ['cinqueEmarbo-options-prevalidation_0', 'cinqueEmarbo-options', undefined, null],
      ['cinqueEmarbo-options', 'cinqueEmarbo-options-prevalidation_0', false, null],
      ['home', '', undefined, null],
    ])
  })

  it('ignores the section shown unless a reset value is passed', () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo')
    expect(announced).toHaveLength(1)
    // False counts as a passed reset value as well. Only leaving it out makes the repeated section
    // a no-op.
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', false)
    expect(announced).toHaveLength(2)
  })

  it('leaves a result for home, and a first screen for the screen below', async () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'dieciEmarbo', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'dieciEmarbo-detail_1')
    // From a detail section the way back skips 'dieciEmarbo', although that was the section
    // before.
    BUS.emit('MENU-BACK')
    vi.advanceTimersByTime(100)
    expect(announced.at(-1)).toEqual(['home', '', undefined, null])

    await router.push('/generic/archiveMarbo')
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', true)
    // The clock is not advanced here: the return to a screen other than home is announced at once,
    // under the name of its route.
    BUS.emit('MENU-BACK')
    expect(announced.at(-1)).toEqual(['generic', 'marbo', false, null])
  })

  it('does not announce a return late, over the game opened since', () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'home')
    // Opening the game drops the announcement of home that is still pending. Since home was never
    // announced, 'marbo' is given as the section before.
    BUS.emit('CHANGE-VIEW-SECTION', 'nowGame', true)
    vi.advanceTimersByTime(1000)
    expect(announced.slice(1)).toEqual([['nowGame', 'marbo', true, null]])
  })
})

describe('the back button', () => {
  // The device's button arrives as an event on the document, whereas the browser's comes through
  // the history entries.
  const press = () => document.dispatchEvent(new Event('backbutton'))
  // One spy listens to both events, so a count alone does not tell them apart. Only the full
  // screen event is checked by its argument, false.
  const emitted = vi.fn()
  let moveAway: ReturnType<typeof vi.spyOn>

  beforeEach(() => {
    stubService('ActionsService', { $router: router })
    moveAway = vi.spyOn(platform.backButton, 'moveAppToBackground').mockReturnValue(true)
    emitted.mockClear()
    BUS.on('BACK-FROM-ANDROID-EXCEPTION', emitted)
    BUS.on('FORCE-TOGGLE-FULLSCREEN', emitted)
  })
  afterEach(() => {
    BUS.off('BACK-FROM-ANDROID-EXCEPTION', emitted)
    BUS.off('FORCE-TOGGLE-FULLSCREEN', emitted)
  })

  // The layer matters as much as the section: on the main layer a press is no longer left to the
  // section.
  const openSection = (section: SectionName, forceFullScreen = false) => {
    BUS.emit('CHANGE-VIEW-SECTION', section, true)
    showLayer('stack')
    appState.forceFullScreen = forceFullScreen
  }

  it('sends the app to the background at home, unless something covers the screen', () => {
    const covers = [
      'IN_PROGRESS',
      'APP-SHOW-TUTORIAL',
      'GLOBAL-POPUP-VISIBLE',
      'POPUP-VISIBLE',
    ] as const
    for (const cover of covers) {
      BUS.emit(cover, true)
      press()
      // Each cover is lifted before the next, so that every press meets just one of them, and the
      // last press below meets none.
      BUS.emit(cover, false)
    }
    expect(moveAway).not.toHaveBeenCalled()
    press()
    expect(moveAway).toHaveBeenCalledOnce()
    expect(wentBack()).toEqual([0, 0])
  })

  it.each([BottomSheetTemp, FullPanel])(
    'closes the box in front, and then leaves the screen',
    async (box) => {
      const back = vi.spyOn(router, 'back').mockReturnValue()
      await router.push('/newsinfo')
      // Does what a parent component would do on the close event. Without it the box would stay
      // open and catch the second press, too.
      const close = vi.fn(() => sheet.setProps({ visible: false }))
      const sheet = mount(box as Component, {
        props: { visible: true, title: 'Le tue giocate', onClose: close },
      })
      await flushPromises()
      press()
      await flushPromises()
      // The first press may close the box but not leave the screen as well; the second leaves the
      // screen without another close.
      expect([close.mock.calls.length, back.mock.calls.length]).toEqual([1, 0])
      press()
      expect([close.mock.calls.length, back.mock.calls.length]).toEqual([1, 1])
      sheet.unmount()
      vi.runAllTimers()
    },
  )

  it('goes back one screen on the main layer', async () => {
    const back = vi.spyOn(router, 'back').mockReturnValue()
    await router.push('/newsinfo')
    press()
    expect(back).toHaveBeenCalledOnce()
  })

  it.each<SectionName>(['dieciEmarbo-options', 'storeLocator'])(
    'is left to %s while it shows',
    (section) => {
      openSection(section)
      press()
      expect(emitted).toHaveBeenCalledOnce()

      // The section is still the current one, but its layer is no longer in front, so the second
      // press must not add to the count.
      showLayer('main')
      press()
      expect(emitted).toHaveBeenCalledOnce()
    },
  )

  it('leaves full screen first, then the showcase', () => {
    openSection('vetrinaSF', true)
    press()
    expect(emitted).toHaveBeenCalledWith(false)
    expect(announced).toHaveLength(1)
    // The press only asks for the end of full screen, and no component is mounted here to carry it
    // out. Without this line the second press would ask again instead of leaving the showcase.
    appState.forceFullScreen = false
    press()
    vi.advanceTimersByTime(100)
    expect(emitted).toHaveBeenCalledOnce()
    expect(announced.at(-1)).toEqual(['home', '', false, null])
  })
})

describe('the browser’s own button', () => {
  const asked = vi.fn()
  const open = (...sections: SectionName[]) => {
    showLayer('stack')
    for (const [index, section] of sections.entries()) {
      // The first section gets true, the later ones undefined. A plain comparison would pass
      // false, which counts as a reset value.
      BUS.emit('CHANGE-VIEW-SECTION', section, index === 0 || undefined)
    }
  }
  const shown = () => {
    // Lets a delayed return to home come in, so that the last announcement is the final one.
    vi.advanceTimersByTime(100)
    return announced.at(-1)![0]
  }

  beforeEach(() => {
    asked.mockClear()
    BUS.on('BACK-FROM-ANDROID-EXCEPTION', asked)
  })
  afterEach(() => BUS.off('BACK-FROM-ANDROID-EXCEPTION', asked))

  it('leads through a game step by step, and asks before the slip is lost', () => {
    open('dieciEmarbo', 'dieciEmarbo-options', 'dieciEmarbo-options-prevalidation_0')
    pressBrowserBack()
    expect(shown()).toBe('dieciEmarbo-options')
    pressBrowserBack()
    expect(shown()).toBe('dieciEmarbo')
    // The third press would leave the game. It only asks, and the section stays as it was.
    pressBrowserBack()
    expect([shown(), asked.mock.calls.length]).toEqual(['dieciEmarbo', 1])
  })

  it.each<SectionName[]>([
    ['dieciEmarbo', 'dieciEmarbo-detail_1'],
    ['cinqueEmarbo', 'cinqueEmarbo-options', 'cinqueEmarbo-detail-booking_1'],
    ['marbo'],
    ['nowGame'],
    ['vetrinaSF'],
  ])('leads home from %s %s %s', (...sections) => {
    // No question is asked from these sections, and a single press leads home even from the third
    // one, past those between.
    open(...sections)
    pressBrowserBack()
    expect([shown(), asked.mock.calls.length]).toEqual(['home', 0])
  })

  it.each(['IN_PROGRESS', 'GLOBAL-POPUP-VISIBLE', 'POPUP-VISIBLE'] as const)(
    'leaves the step alone while %s',
    (cover) => {
      open('marbo', 'marbo-options')
      BUS.emit(cover, true)
      pressBrowserBack()
      expect(shown()).toBe('marbo-options')
    },
  )
})

/** The platform has gone one step back, to another screen. */
function pop(address: string) {
  // The router takes the direction from the difference of the positions: from 3 to 2 is one step
  // back. The address has to be replaced before the event, because the router reads it from the
  // location when the event arrives.
  const { position } = history.state as { position: number }
  const state = { position: position - 1 }
  history.replaceState(state, '', `#${address}`)
  window.dispatchEvent(new PopStateEvent('popstate', { state }))
}

describe('a screen that is open as a layer', () => {
  const show = (open: boolean) => BUS.emit('CURRENT-MODAL-LAYER', { open, name: 'show' })
  // Plays the owner of the layer, which answers a step back with a way of its own.
  const leadHome = vi.fn(() => void router.push('/home'))

  beforeEach(async () => {
    leadHome.mockClear()
    BUS.on('BACK-FOR-CURRENT-MODAL-LAYER', leadHome)
    // Two screens are pushed, so that the step back has a screen of the app to lead to.
    await router.push('/generic/archiveMarbo')
    await router.push('/generic/estrazioneFrequente')
    show(true)
  })
  afterEach(() => BUS.off('BACK-FOR-CURRENT-MODAL-LAYER', leadHome))

  it('decides where a step back leads', async () => {
    // A screen left earlier may report its closing late. Its name differs from that of the open
    // layer, so 'show' has to stay open.
    BUS.emit('CURRENT-MODAL-LAYER', { open: false, name: 'the screen before' })
    pop('/generic/archiveMarbo')
    await flushPromises()
    expect(leadHome).toHaveBeenCalledExactlyOnceWith({ opened: false, name: 'show' })
    expect(router.currentRoute.value.path).toBe('/home')
  })

  it('is not asked about its own step back', async () => {
    // The layer reports its closing before the step, so the step goes through to the screen below.
    show(false)
    pop('/generic/archiveMarbo')
    await flushPromises()
    expect(leadHome).not.toHaveBeenCalled()
    expect(router.currentRoute.value.path).toBe('/generic/archiveMarbo')
  })
})

describe('the promotions', () => {
  const open = () => BUS.emit('CHANGE-VIEW-SECTION', 'promo-manager')
  const names = () => announced.map(([name]) => name)

  it.each<[string, () => void]>([
    ['their own control', () => BUS.emit('MENU-BACK', 'promo-manager')],
    ['the back button', () => document.dispatchEvent(new Event('backbutton'))],
    ['the browser’s button', () => pressBrowserBack()],
  ])('go by %s, and can come again', async (_way, close) => {
    stubService('ActionsService', {})
    BUS.emit('CHANGE-VIEW-SECTION', 'vetrinaSF', true) // and left by a tab, without a word to us
    await router.push('/newsinfo')
    // The second round shows that closing has also cleared the current section. Otherwise opening
    // the promotions again would be ignored as the section already shown.
    for (let time = 0; time < 2; time++) {
      open()
      close()
    }
    // The way back leads to the route on screen, not to 'vetrinaSF', which was opened before but
    // left through the router. The three pushes are that showcase and the promotions twice.
    expect(names().slice(1)).toEqual(['promo-manager', 'newsinfo', 'promo-manager', 'newsinfo'])
    expect(pushed()).toHaveLength(3)
  })

  it('give way to the next screen', async () => {
    await router.push('/newsinfo')
    open()
    // With the promotions open, the change of route is announced by itself. The push before they
    // opened has announced nothing.
    await router.push('/verifyKDV')
    expect(names()).toEqual(['promo-manager', 'verifyKDV'])
  })

  it('are no way back from a step that opens beneath them', () => {
    showLayer('stack')
    BUS.emit('CHANGE-VIEW-SECTION', 'verificaVincite', true)
    open()
    BUS.emit('CHANGE-VIEW-SECTION', 'verificaVincite-Detail')
    // The step takes over the history entry of the promotions instead of adding one. So one goBack
    // from it reaches 'verificaVincite', and the promotions do not come up again.
    expect(entries.replaceSection.mock.calls).toEqual([['verificaVincite-Detail']])
    BUS.emit('MENU-BACK')
    expect(names().at(-1)).toBe('verificaVincite')
    expect(wentBack()).toEqual([1, 0])
  })

  it('lead back to the step of a game that they lie over', () => {
    showLayer('stack')
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo-options')
    open()
    pressBrowserBack()
    expect(names().at(-1)).toBe('marbo-options')
    BUS.emit('MENU-BACK')
    expect(names().at(-1)).toBe('marbo')
    // One goBack for each of the two closings. The browser's press counts too, as its listener
    // answers with a goBack of its own.
    expect(wentBack()).toEqual([2, 0])
  })
})
