import { watch } from 'vue'
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { appState } from '@/appState'
import { focusInPage } from '@/core/focus/openBoxes'

/**
 * All screens scroll in one container, so each new path starts at its top. The focus goes to the
 * layer that is shown then: the way back from an info page may lead to a module.
 */
export function useScreenStart(
  route: RouteLocationNormalizedLoaded,
  shownLayer: () => HTMLElement | null | undefined,
): void {
  watch(
    [() => route.path, () => appState.routingLayer],
    ([path], [previousPath]) => {
      if (path !== previousPath) appState.newAppContainer?.scrollTo({ top: 0 })
      const layer = shownLayer()
      if (layer) focusInPage(layer)
    },
    { flush: 'post' },
  )
}
