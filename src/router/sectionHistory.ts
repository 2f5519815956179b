import type { RouterHistory } from 'vue-router'
import type { SectionName } from '@/core/sections'

type Listener = Parameters<RouterHistory['listen']>[0]
type PopInformation = Parameters<Listener>[2]

/** What an entry of the platform history carries. Only the entry of a section names one. */
interface EntryState {
  position: number
  /** Where the route began: what its sections leave behind lies above, also once they have gone. */
  routePosition?: number
  /** The path of the screen from which the route was opened. */
  below?: string
  state?: SectionName
}

/** A second press of the player can cut off a step of ours, which then tells nothing. */
const LONGEST_STEP_MS = 1000

/** "#/home#1#3" is the route "/home" under two sections. */
function routeAddress(): string {
  const [route] = location.hash.slice(1).split('#')
  return route?.startsWith('/') ? route : `/${route ?? ''}`
}

const pathOf = (address: string) => address.replace(/\?.*/, '')

const readEntry = (state: unknown) => (state ?? {}) as Partial<EntryState>

/**
 * The platform history as the router and the section history share it: routes are its entries, and
 * sections are entries on top of them that keep the route.
 */
export function createSectionHistory() {
  let shownAddress = routeAddress()
  let { position = 0, routePosition = position, below } = readEntry(history.state)
  /** The entry of what the app shows. After a reload the sections are gone. */
  let place = routePosition
  /** While the platform is on its way there. */
  let arrival: ReturnType<typeof setTimeout> | undefined
  let handedOver: NonNullable<RouterHistory['state']> = {}
  let isTakingBack = false
  /** The app itself goes to another screen, not the player by the browser. */
  let isOwnStep = false
  const listeners = new Set<Listener>()
  const stepBackListeners = new Set<() => void>()
  let refusesStep = () => false

  function write(address: string, newPosition: number, isNew: boolean, state?: SectionName) {
    position = newPosition
    if (isNew) place = position
    const isAboveRoute = routePosition < position
    const entry = {
      position,
      ...(isAboveRoute && { routePosition }),
      ...(below && { below }),
      ...(state && { state }),
    }
    if (isNew) history.pushState(entry, '', `#${address}`)
    else history.replaceState(entry, '', `#${address}`)
  }

  /** One step at a time: platforms differ in what they make of a second one. */
  function goToPlace(isLastAttempt = false) {
    if (arrival !== undefined || position === place) return
    history.go(place - position)
    arrival = setTimeout(() => {
      arrival = undefined
      if (isLastAttempt) place = position
      else goToPlace(true)
    }, LONGEST_STEP_MS)
  }

  function followPop(pop: PopStateEvent) {
    const isOurStep = arrival !== undefined
    clearTimeout(arrival)
    arrival = undefined

    const left = { address: shownAddress, position, routePosition }
    // An address typed by hand, or a plain link, is a new entry without a position.
    const entry = readEntry(pop.state)
    position = entry.position ?? left.position + 1
    routePosition = entry.routePosition ?? position
    below = entry.below
    if (entry.position === undefined) history.replaceState({ position }, '')
    if (isOurStep && position !== place) return goToPlace()
    const isPlayersStep = !isOwnStep && !isTakingBack && entry.position !== undefined
    isOwnStep = false
    if (isPlayersStep && routeAddress() !== left.address && refusesStep()) return goToPlace()
    shownAddress = routeAddress()

    if (shownAddress === left.address && !isTakingBack) return followSections(left.routePosition)
    place = position
    if (isTakingBack) {
      isTakingBack = false
      return
    }
    handedOver = {}
    const delta = position - left.position
    const information = { type: 'pop', direction: delta < 0 ? 'back' : 'forward', delta }
    for (const listener of listeners) {
      listener(shownAddress, left.address, information as PopInformation)
    }
  }

  /** A section that was left is gone: no step forward leads to it. */
  function followSections(lastRoutePosition: number) {
    if (position < place) for (const listener of stepBackListeners) listener()
    else if (routePosition !== lastRoutePosition) place = position
    goToPlace()
  }

  const routerHistory: RouterHistory = {
    base: '',
    get location() {
      return shownAddress
    },
    /** What the last navigation handed to its screen; it lives in memory and ends with the visit. */
    get state() {
      return handedOver
    },
    push(address, data) {
      handedOver = data ?? {}
      // The platform has gone there already when this overtakes a step back to the same place. And
      // another query alone, as of the tab that is open, makes no screen to step back to.
      const isShownScreen = pathOf(address) === pathOf(shownAddress) && position === routePosition
      const isNew = address !== shownAddress && !isShownScreen
      if (isNew) {
        below = pathOf(shownAddress)
        routePosition = position + 1
      }
      shownAddress = address
      write(address, isNew ? position + 1 : position, isNew)
    },
    replace(address, data) {
      handedOver = data ?? {}
      if (pathOf(address) !== pathOf(shownAddress)) routePosition = position
      shownAddress = address
      write(address, position, false)
    },
    go(delta, triggerListeners = true) {
      if (delta === 0) return // The platform would reload the page.
      isTakingBack = !triggerListeners
      isOwnStep = true
      const isWayBack = triggerListeners && delta < 0
      history.go(isWayBack ? delta - (position - routePosition) : delta)
    },
    listen(listener) {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
    createHref: (address) => `#${address}`,
    destroy() {
      clearTimeout(arrival)
      listeners.clear()
      removeEventListener('popstate', followPop)
    },
  }
  addEventListener('popstate', followPop)
  goToPlace()

  return {
    routerHistory,
    /**
     * The player has stepped back within the route, by the browser. The platform then goes to where
     * the app is: a listener that does not `goBack` has refused the step.
     */
    onStepBack(listener: () => void): () => void {
      stepBackListeners.add(listener)
      return () => stepBackListeners.delete(listener)
    },

    /** Asked before the browser's buttons lead to another screen. */
    refuseStepsWhile(refuses: () => boolean): void {
      refusesStep = refuses
    },

    /** From a section to the one below it. */
    goBack() {
      place = Math.max(place - 1, routePosition)
      goToPlace()
    },

    /** From all sections to the screen below them. */
    goToRoute() {
      place = routePosition
      goToPlace()
    },

    /** Puts a section on top of the shown route; the mark sets its address apart. */
    pushSection(section: SectionName, mark: number) {
      const fragment = location.hash.slice(1)
      write(`${fragment}#${mark}`, position + 1, true, section)
    },

    /** The section on top gives its entry to another one. */
    replaceSection(section: SectionName) {
      write(location.hash.slice(1), position, false, section)
    },

    /** The present entry belongs to the route again, without a section on top. */
    removeSectionMarks() {
      write(location.hash.slice(1).replace(/#[a-z\d]?\d?\d/gi, ''), position, false)
    },
  }
}

export type SectionHistory = ReturnType<typeof createSectionHistory>
