import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { SectionName } from '@/core/sections'
import { BUS } from '@/core/viewBus'
import { platform } from '@/platform'
import { router } from '@/router'
import { stubService } from '@/testing/stubService'
import { HistoryNavigation } from './HistoryNavigation'

vi.mock('@/router/screens')

const createEntries = () => ({
  pushSection: vi.fn<(section: string, mark: number) => void>(),
  go: vi.fn<(count: number) => void>(),
})

let entries: ReturnType<typeof createEntries>
let announced: unknown[][]
let stop: () => void
const collect = (...change: unknown[]) => announced.push(change)

beforeEach(async () => {
  vi.useFakeTimers()
  await router.push('/home')
  entries = createEntries()
  announced = []
  BUS.on('NEW-VIEW-SECTION', collect)
  stop = new HistoryNavigation(router, entries).start()
})

afterEach(() => {
  stop()
  BUS.off('NEW-VIEW-SECTION', collect)
  expect(BUS.size).toBe(0)
})

const pushed = () => entries.pushSection.mock.calls
const wentBack = () => entries.go.mock.calls.flat()

describe('sections', () => {
  it('mirrors steps on the platform history and returns to the root in one go', () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'cinqueEmarbo:PLURIMA', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'cinqueEmarbo-options')
    BUS.emit('CHANGE-VIEW-SECTION', 'cinqueEmarbo-options-prevalidation_0')
    expect(pushed()).toEqual([
      ['cinqueEmarbo', 1],
      ['cinqueEmarbo-options', 3],
      ['cinqueEmarbo-options-prevalidation_0', 4],
    ])

    BUS.emit('MENU-BACK')
    expect(wentBack()).toEqual([-1])
    BUS.emit('CHANGE-VIEW-SECTION', 'home')
    expect(wentBack()).toEqual([-1, -2])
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

  it('never goes back by nothing, which would reload the page', () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'store')
    vi.advanceTimersByTime(100)
    expect(entries.go).not.toHaveBeenCalled()
    expect(announced).toEqual([['store', '', undefined, null]])
  })

  it('ignores the section shown unless a reset value is passed', () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo')
    expect(announced).toHaveLength(1)
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', false)
    expect(announced).toHaveLength(2)
  })

  it('leaves a result for home, and a first screen for the screen below', async () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'dieciEmarbo', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'dieciEmarbo-detail_1')
    BUS.emit('MENU-BACK')
    vi.advanceTimersByTime(100)
    expect(announced.at(-1)).toEqual(['home', '', undefined, null])

    await router.push('/generic/archiveMarbo')
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', true)
    BUS.emit('MENU-BACK')
    expect(announced.at(-1)).toEqual(['generic', 'marbo', false, null])
  })

  it('does not announce a return late, over the game opened since', () => {
    BUS.emit('CHANGE-VIEW-SECTION', 'marbo', true)
    BUS.emit('CHANGE-VIEW-SECTION', 'home')
    BUS.emit('CHANGE-VIEW-SECTION', 'nowGame', true)
    vi.advanceTimersByTime(1000)
    expect(announced.slice(1)).toEqual([['nowGame', 'marbo', true, null]])
  })
})

describe('the back button', () => {
  const press = () => document.dispatchEvent(new Event('backbutton'))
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

  const openSection = (section: SectionName, forceFullScreen = false) => {
    BUS.emit('CHANGE-VIEW-SECTION', section, true)
    BUS.emit('ROUTINGLAYER-CHANGE', { layer: 'stack', forceFullScreen })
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
      BUS.emit(cover, false)
    }
    expect(moveAway).not.toHaveBeenCalled()
    press()
    expect(moveAway).toHaveBeenCalledOnce()
    expect(entries.go).not.toHaveBeenCalled()
  })

  it('goes back one screen on the main layer', async () => {
    await router.push('/newsinfo')
    press()
    expect(wentBack()).toEqual([-1])
  })

  it.each<SectionName>(['dieciEmarbo-options', 'storeLocator'])(
    'is left to %s while it shows',
    (section) => {
      openSection(section)
      press()
      expect(emitted).toHaveBeenCalledOnce()

      BUS.emit('ROUTINGLAYER-CHANGE', { layer: 'main', forceFullScreen: false })
      press()
      expect(emitted).toHaveBeenCalledOnce()
    },
  )

  it('leaves full screen first, then the showcase', () => {
    openSection('vetrinaSF', true)
    press()
    expect(emitted).toHaveBeenCalledWith(false)
    expect(announced).toHaveLength(1)
    press()
    vi.advanceTimersByTime(100)
    expect(announced.at(-1)).toEqual(['home', '', false, null])
  })

  it('leaves a showcase at once that has left full screen by itself', () => {
    openSection('vetrinaSF', true)
    BUS.emit('toggle-fullscreen', false)
    press()
    vi.advanceTimersByTime(100)
    expect(emitted).not.toHaveBeenCalled()
    expect(announced.at(-1)).toEqual(['home', '', false, null])
  })
})

describe('a pop of the platform history', () => {
  const pop = (state: object) => window.dispatchEvent(new PopStateEvent('popstate', { state }))

  it('closes an open modal layer and nothing else', () => {
    const closed = vi.fn()
    BUS.on('BACK-FOR-CURRENT-MODAL-LAYER', closed)
    BUS.emit('CHANGE-VIEW-SECTION', 'vetrinaSF', true)
    BUS.emit('ROUTINGLAYER-CHANGE', { layer: 'stack', forceFullScreen: false })
    BUS.emit('CURRENT-MODAL-LAYER', { open: true, name: 'regole' })

    pop({ position: 0 })
    expect(closed).toHaveBeenCalledWith({ opened: false, name: 'regole' })
    expect(announced).toHaveLength(1)

    pop({ position: 0 })
    vi.advanceTimersByTime(100)
    expect(announced.at(-1)).toEqual(['home', '', true, null])
    expect(entries.go).not.toHaveBeenCalled()
    BUS.off('BACK-FOR-CURRENT-MODAL-LAYER', closed)
  })
})
