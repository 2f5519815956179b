import type { Router } from 'vue-router'

/** Behind the screen that the app started with lies another site: from there the way back leads home. */
export function goBackOrHome(router: Router): void {
  const entry = (history.state ?? {}) as { position?: number; routePosition?: number }
  if (entry.routePosition ?? entry.position) router.back()
  else void router.replace('/')
}
