import { watch } from 'vue'
import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import { navigate } from '@/services/navigation/navigate'

/** By then the platform has gone back to the screen's own entry, or a section has come up. */
const SETTLE_MS = 75

const watchedKeys = new Set<string>()
/** On the way to a screen, a change of the address would keep the player on the last one. */
let isOnTheWay = false

/**
 * Takes away what a deep link has asked of a section, so that the next visit begins without it. The
 * player may have left by a tab, and then finds the old address again on the way back.
 */
export function dropRouteQuery(router: Router, key: string): void {
  const drop = () => {
    if (key in router.currentRoute.value.query) setTimeout(dropFromScreen, SETTLE_MS, router, key)
  }
  drop()
  if (watchedKeys.has(key)) return
  watchedKeys.add(key)
  router.beforeEach(() => void (isOnTheWay = true))
  router.onError(() => (isOnTheWay = false))
  router.afterEach(() => {
    isOnTheWay = false
    drop()
  })
  // The next section may lie over the same screen, and uncover it only when it is left.
  watch(() => appState.routingLayer, drop)
}

function dropFromScreen(router: Router, key: string): void {
  const { path, query } = router.currentRoute.value
  if (!(key in query) || isOnTheWay || appState.routingLayer !== LAYERS.MAIN) return
  const others = { ...query }
  delete others[key]
  void navigate(router, { path, query: others, replace: true })
}
