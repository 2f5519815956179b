import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import { navigate } from '@/services/navigation/navigate'

/** By then the platform has gone back to the screen's own entry, or a section has come up. */
const SETTLE_MS = 75

const watchedKeys = new Set<string>()

/**
 * Takes away what a deep link has asked of a section, so that the next visit begins without it. The
 * player may have left by a tab, and then finds the old address again on the way back.
 */
export function dropRouteQuery(router: Router, key: string): void {
  const drop = () => {
    if (key in router.currentRoute.value.query) setTimeout(dropFromScreen, SETTLE_MS, router, key)
  }
  drop()
  if (!watchedKeys.has(key)) router.afterEach(drop)
  watchedKeys.add(key)
}

function dropFromScreen(router: Router, key: string): void {
  const { path, query } = router.currentRoute.value
  if (!(key in query) || appState.routingLayer !== LAYERS.MAIN) return
  const others = { ...query }
  delete others[key]
  void navigate(router, { path, query: others, replace: true })
}
