import type { RouterHistory } from 'vue-router'
import type { SectionName } from '@/core/sections'

type Listener = Parameters<RouterHistory['listen']>[0]
type PopInformation = Parameters<Listener>[2]

/** What an entry of the platform history carries. Only the entry of a section names one. */
interface EntryState {
  position: number
  /** Where the route began: what its sections leave behind lies above, also once they have gone. */
  routePosition?: number
  state?: SectionName
}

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
  let { position = 0, routePosition = position } = readEntry(history.state)
  let handedOver: NonNullable<RouterHistory['state']> = {}
  let isTakingBack = false
  const listeners = new Set<Listener>()

  function write(address: string, newPosition: number, isNew: boolean, state?: SectionName) {
    position = newPosition
    const isAboveRoute = routePosition < position
    const entry = { position, ...(isAboveRoute && { routePosition }), ...(state && { state }) }
    if (isNew) history.pushState(entry, '', `#${address}`)
    else history.replaceState(entry, '', `#${address}`)
  }

  function followPop(pop: PopStateEvent) {
    const left = { address: shownAddress, position }
    // An address typed by hand, or a plain link, is a new entry without a position.
    const entry = readEntry(pop.state)
    position = entry.position ?? left.position + 1
    routePosition = entry.routePosition ?? position
    if (entry.position === undefined) history.replaceState({ position }, '')
    shownAddress = routeAddress()

    if (isTakingBack) isTakingBack = false
    else if (shownAddress !== left.address) {
      handedOver = {}
      const delta = position - left.position
      const information = { type: 'pop', direction: delta < 0 ? 'back' : 'forward', delta }
      for (const listener of listeners) {
        listener(shownAddress, left.address, information as PopInformation)
      }
    }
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
      // The platform has gone there already when this overtakes a step back to the same place.
      const isNew = address !== shownAddress
      shownAddress = address
      if (isNew) routePosition = position + 1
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
      const isWayBack = triggerListeners && delta < 0
      history.go(isWayBack ? delta - (position - routePosition) : delta)
    },
    listen(listener) {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
    createHref: (address) => `#${address}`,
    destroy() {
      listeners.clear()
      removeEventListener('popstate', followPop)
    },
  }
  addEventListener('popstate', followPop)

  return {
    routerHistory,
    /** Steps of the sections alone. The browser's own button may have taken some of them before. */
    go(count: number) {
      const reachable = Math.max(count, -position)
      if (reachable !== 0) history.go(reachable)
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
