import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createSectionHistory, type SectionHistory } from './sectionHistory'

let sections: SectionHistory
const routeChanged = vi.fn()

/** The platform moves first, and tells the page afterwards. */
function pop(address: string, state: object | null) {
  history.replaceState(state, '', address)
  window.dispatchEvent(new PopStateEvent('popstate', { state }))
}

beforeEach(() => {
  history.replaceState(null, '', '#/home')
  routeChanged.mockClear()
  sections = createSectionHistory()
  sections.routerHistory.listen(routeChanged)
})
afterEach(() => sections.routerHistory.destroy())

it('keeps the route while sections come and go on top of it', () => {
  sections.pushSection('marbo', 1)
  sections.pushSection('marbo-options', 3)
  expect(location.hash).toBe('#/home#1#3')
  expect(history.state).toEqual({ position: 2, state: 'marbo-options' })

  pop('#/home#1', { position: 1, state: 'marbo' })
  expect(sections.routerHistory.location).toBe('/home')
  expect(routeChanged).not.toHaveBeenCalled()

  sections.removeSectionMarks()
  expect(location.hash).toBe('#/home')
  expect(history.state).toEqual({ position: 1 })
})

it('tells the router how far a pop has gone, and counts a typed address as a new entry', () => {
  sections.routerHistory.push('/store', { card: 'in memory' })
  sections.routerHistory.push('/newsinfo')
  pop('#/home', { position: 0 })
  pop('#/verify', null)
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
  expect(history.state).toEqual({ position: 0 })
  expect(history).toHaveLength(length)
})

it('never asks the platform to go nowhere, which would reload the page', () => {
  const go = vi.spyOn(history, 'go').mockReturnValue()
  sections.go(0)
  expect(go).not.toHaveBeenCalled()
})
