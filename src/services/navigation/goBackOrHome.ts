import type { Router } from 'vue-router'

/** Behind the screen that the app started with lies another site: from there the way back leads home. */
export function goBackOrHome(router: Router): void {
  const { position = 0 } = (history.state ?? {}) as { position?: number }
  if (position > 0) router.back()
  else void router.replace('/')
}
