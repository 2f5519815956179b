import type { Router } from 'vue-router'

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

  const entry = (history.state ?? {}) as { position?: number; routePosition?: number }
  if (entry.routePosition ?? entry.position) router.back()
  else void router.replace('/')
}
