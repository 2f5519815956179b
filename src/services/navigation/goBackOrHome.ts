import type { Router } from 'vue-router'
import { navigate } from './navigate'
import { shownRoute } from './shownRoute'

const LONGEST_STEP_MS = 1000

/** The screen that the player is just leaving, and since when. */
let left: { screen: object; sinceMs: number } | undefined

/**
 * Behind the screen that the app started with lies another site: from there the way back leads home.
 * A double tap goes back once.
 */
export function goBackOrHome(router: Router): void {
  const screen = router.currentRoute.value
  if (left?.screen === screen && Date.now() - left.sinceMs < LONGEST_STEP_MS) return
  left = { screen, sinceMs: Date.now() }

  if (shownRoute().position) router.back()
  else void router.replace('/')
}

/** The home that lies below is found where the player left it; from elsewhere it opens anew. */
export function goBackToHome(router: Router): void {
  if (shownRoute().below === '/home') goBackOrHome(router)
  else void navigate(router, '/')
}
