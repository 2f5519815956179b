/*
 * Checks the section history against the page's own `history` and hash. Where `go` is a spy,
 * nothing moves by itself: the test reads the requested distance and then plays the arrival with
 * `pop`. Positions are counted from the "#/home" entry, which is 0 at the start of each test.
 */
import { afterEach, beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest'
import { createSectionHistory, type SectionHistory } from './sectionHistory'

let sections: SectionHistory
const routeChanged = vi.fn()

/** The platform moves first, and tells the page afterwards. */
function pop(address: string, state: object | null) {
  // The entry must be in place before the event, since the handler reads the address from
  // `location` and only the position from the event.
  history.replaceState(state, '', address)
  window.dispatchEvent(new PopStateEvent('popstate', { state }))
}

beforeEach(() => {
  // Must come before the creation, which reads the address and the state once; null counts as
  // position 0.
  history.replaceState(null, '', '#/home')
  routeChanged.mockClear()
  sections = createSectionHistory()
  sections.routerHistory.listen(routeChanged)
})
afterEach(() => {
  // Removes the popstate handler and a pending timer, or this history would also answer the pops
  // of the next test.
  sections.routerHistory.destroy()
  vi.restoreAllMocks()
})

it('keeps the route while sections come and go on top of it', () => {
  sections.pushSection('marbo', 1)
  sections.pushSection('marbo-options', 3)
  expect(location.hash).toBe('#/home#1#3')
  // Each section adds one to `position`, while `routePosition` stays at the entry of the route.
  expect(history.state).toEqual({ position: 2, routePosition: 0, state: 'marbo-options' })

  sections.goBack()
  pop('#/home#1', { position: 1, routePosition: 0, state: 'marbo' })
  expect(sections.routerHistory.location).toBe('/home')
  expect(routeChanged).not.toHaveBeenCalled()

  sections.removeSectionMarks()
  expect(location.hash).toBe('#/home')
  // The position stays 1: the mark and the name go, but the entry still lies above the route's
  // own.
  expect(history.state).toEqual({ position: 1, routePosition: 0 })
})

it('leads from a screen to the one before, past the sections that were left by a tab', () => {
  const go = vi.spyOn(history, 'go').mockReturnValue()
  const { routerHistory } = sections
  routerHistory.push('/newsinfo')
  sections.pushSection('vetrinaSF', 1)
  sections.pushSection('vetrinaSF-1', 3)
  const left = history.state as object
  routerHistory.push('/store')
  routerHistory.go(-1)
  pop('#/newsinfo#1#3', left)
  routerHistory.replace('/newsinfo?tab=2')
  routerHistory.go(-1)
  // "/newsinfo" is at 1, its sections at 2 and 3, "/store" at 4. The first step is -1; from 3 the
  // second is -1 - (3 - 1) = -3, which reaches "/home" at 0.
  expect(go.mock.calls).toEqual([[-1], [-3]])
})

it('keeps the screen while the browser’s step is for what lies in front of it', () => {
  const go = vi.spyOn(history, 'go').mockReturnValue()
  const { routerHistory } = sections
  let isCovered = true
  sections.refuseStepsWhile(() => isCovered)
  routerHistory.push('/store')
  const shown = history.state as object
  pop('#/home', { position: 0 })
  // Shown is position 1 and the pop went to 0, so the way back is 1 - 0 = 1.
  expect(go.mock.calls).toEqual([[1]])
  pop('#/store', shown)
  expect([routerHistory.location, routeChanged.mock.calls]).toEqual(['/store', []])

  // Still covered, but `go` marks the step as the app's own, so the refusal is not asked.
  routerHistory.go(-1) // the app's own
  pop('#/home', { position: 0 })
  expect(routeChanged).toHaveBeenCalledOnce()
  isCovered = false
  pop('#/store', shown)
  expect(routeChanged).toHaveBeenCalledTimes(2)
})

it('tells the router how far a pop has gone, and counts a typed address as a new entry', () => {
  sections.routerHistory.push('/store', { card: 'in memory' })
  sections.routerHistory.push('/newsinfo')
  pop('#/home', { position: 0 })
  pop('#/verify', null)
  // From position 2 to 0 gives -2. The null state has no position, so it counts as 0 + 1, and that
  // number is written into the entry.
  expect(routeChanged.mock.calls).toEqual([
    ['/home', '/newsinfo', { type: 'pop', direction: 'back', delta: -2 }],
    ['/verify', '/home', { type: 'pop', direction: 'forward', delta: 1 }],
  ])
  expect(history.state).toEqual({ position: 1 })
})

it('adds no second entry when a navigation overtakes a step back to the same place', () => {
  sections.routerHistory.push('/store')
  const { length } = history
  pop('#/home', { position: 0 })
  sections.routerHistory.push('/home')
  // The address is already the shown one, so the push rewrites entry 0 instead of adding another.
  expect(history.state).toEqual({ position: 0 })
  expect(history).toHaveLength(length)
})

describe('a step of the player among the sections', () => {
  const options = { position: 2, routePosition: 0 }
  const numbers = { position: 1, routePosition: 0 }
  const screen = { position: 0 }
  let go: MockInstance<History['go']>

  beforeEach(() => {
    go = vi.spyOn(history, 'go').mockReturnValue()
    sections.pushSection('marbo', 1)
    sections.pushSection('marbo-options', 3)
  })

  it('is followed, or taken back', () => {
    let isRefused = false
    sections.onStepBack(() => isRefused || sections.goBack())
    pop('#/home#1', numbers)
    // The listener's `goBack` lowers the target from 2 to 1, where the platform already is.
    expect(go).not.toHaveBeenCalled()

    isRefused = true
    pop('#/home', screen)
    expect(go.mock.calls).toEqual([[1]])
    pop('#/home#1', numbers)
    pop('#/home#1#3', options) // forward, where nothing is any more
    // Refusing leaves the target at 1, so a pop to 0 is answered with 1, and a pop to 2 with -1.
    expect(go.mock.calls).toEqual([[1], [-1]])
  })

  it('does not keep the app from where it goes itself', () => {
    const stepBack = vi.fn()
    sections.onStepBack(stepBack)
    sections.goBack()
    sections.goToRoute()
    sections.goBack() // never out of the screen
    pop('#/home#1', numbers)
    pop('#/home', screen)
    // The target falls to 0 while the first step is under way, so the second -1 waits for the
    // arrival at 1.
    expect(go.mock.calls).toEqual([[-1], [-1]])
    expect(stepBack).not.toHaveBeenCalled()
  })

  it('begins at the screen after a reload, which no section survives', () => {
    sections.routerHistory.destroy()
    sections = createSectionHistory()
    // The surviving entry says position 2 above a route at 0, hence 0 - 2.
    expect(go.mock.calls).toEqual([[-2]])
  })
})
