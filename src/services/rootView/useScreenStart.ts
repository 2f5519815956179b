import { watch } from 'vue'
import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { focusInPage } from '@/core/focus/openBoxes'

const HOME = '/home'
/** Before the player would scroll on. */
const LONGEST_RETURN_MS = 500

/**
 * All screens scroll in one container, so each new path starts at its top; but a step back to the
 * home, which is long, leads to the place that was left. The focus goes to the layer that is shown
 * then: the way back from an info page may lead to a module.
 */
export function useScreenStart(
  router: Router,
  shownLayer: () => HTMLElement | null | undefined,
): void {
  const { currentRoute, options } = router
  const left = { top: 0, height: 0 }
  let isStepBack = false
  let isReturn = false

  options.history.listen((_to, _from, { delta }) => (isStepBack = delta < 0))
  router.afterEach((to, from, failure) => {
    const container = appState.newAppContainer
    // The screen that is left still stands in the container.
    if (!failure && container && from.path === HOME && to.path !== HOME) {
      left.top = container.scrollTop
      left.height = container.scrollHeight
    }
    if (!failure) isReturn = isStepBack && to.path === HOME
    isStepBack = false
  })

  /** The home draws its sections over some frames, and each pushes down what is below it. */
  function returnHome(endMs = performance.now() + LONGEST_RETURN_MS) {
    const container = appState.newAppContainer
    if (!container || currentRoute.value.path !== HOME) return
    container.scrollTo({ top: left.top })
    const isGrowing = container.scrollHeight < left.height && performance.now() < endMs
    if (isGrowing) requestAnimationFrame(() => returnHome(endMs))
  }

  watch(
    [() => currentRoute.value.path, () => appState.routingLayer],
    ([path], [previousPath]) => {
      if (path !== previousPath) {
        if (isReturn && left.top) returnHome()
        else appState.newAppContainer?.scrollTo({ top: 0 })
      }
      const layer = shownLayer()
      if (layer) focusInPage(layer)
    },
    { flush: 'post' },
  )
}
