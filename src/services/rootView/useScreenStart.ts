import { watch } from 'vue'
import { START_LOCATION, type Router } from 'vue-router'
import { appState } from '@/appState'
import { focusInPage } from '@/core/focus/openBoxes'
import { shownRoute } from '@/services/navigation/shownRoute'

/** So long a screen may take to draw again what reaches down to the place. */
const LONGEST_RETURN_MS = 3000
/** From then on the player decides where the screen stands. */
const TOUCHES = ['pointerdown', 'wheel', 'keydown'] as const

interface Place {
  path: string
  /** Which of the screen's containers is scrolled, and how far. */
  container: number
  top: number
  /** Of all that it held. */
  height: number
}

/**
 * A step back finds a screen where it was left; a tab or a link opens it at its top. The focus goes
 * to the layer that is shown then: the way back from an info page may lead to a module.
 */
export function useScreenStart(
  router: Router,
  shownLayer: () => HTMLElement | null | undefined,
): void {
  const { currentRoute, options } = router
  /** By the position of each route on the platform history. */
  const places = new Map<number, Place>()
  let shown = shownRoute().position
  let steppedTo: number | undefined
  let returnPlace: Place | undefined
  let stopReturn = () => {}

  options.history.listen(() => (steppedTo = shownRoute().position))
  router.afterEach((to, from, failure) => {
    if (failure) return
    // The screen that is left still stands in the container.
    if (to.path !== from.path && from !== START_LOCATION) {
      stopReturn()
      places.set(shown, readPlace(from.path))
    }
    shown = shownRoute().position
    const place = steppedTo === shown ? places.get(shown) : undefined
    returnPlace = place?.path === to.path ? place : undefined
    steppedTo = undefined
  })

  /** A screen draws its parts over some frames, or once they have come from the network. */
  function returnTo({ container, top, height }: Place) {
    const endMs = performance.now() + LONGEST_RETURN_MS
    let frame = 0
    const stop = () => {
      cancelAnimationFrame(frame)
      for (const touch of TOUCHES) window.removeEventListener(touch, stop, true)
    }
    const scroll = () => {
      const element = containers()[container]
      element?.scrollTo({ top })
      const isThere = element && element.scrollHeight >= height
      if (isThere || performance.now() > endMs) stop()
      else frame = requestAnimationFrame(scroll)
    }
    for (const touch of TOUCHES) window.addEventListener(touch, stop, true)
    stopReturn = stop
    scroll()
  }

  watch(
    [() => currentRoute.value.path, () => appState.routingLayer],
    ([path], [previousPath]) => {
      const layer = shownLayer()
      if (layer) focusInPage(layer) // first: before iOS 15 a focus also scrolls
      if (path === previousPath) return
      appState.newAppContainer?.scrollTo({ top: 0 })
      if (returnPlace?.top) returnTo(returnPlace)
    },
    { flush: 'post' },
  )
}

/** All screens scroll in one container; a few have one of their own in it. */
function containers(): HTMLElement[] {
  const outer = appState.newAppContainer
  if (!outer) return []
  const inner = [...outer.querySelectorAll<HTMLElement>('.scroll')]
  return [outer, ...inner.filter(({ offsetHeight }) => offsetHeight > 0)]
}

function readPlace(path: string): Place {
  const all = containers()
  const container = Math.max(
    all.findIndex(({ scrollTop }) => scrollTop > 0),
    0,
  )
  const { scrollTop: top = 0, scrollHeight: height = 0 } = all[container] ?? {}
  return { path, container, top, height }
}
