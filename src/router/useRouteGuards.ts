import { onScopeDispose, watch } from 'vue'
import { useRouter, type RouteLocationNormalized, type Router } from 'vue-router'
import { CLIENT } from '@/core/store'
import { navigate, toRoute } from '@/services/navigation/navigate'
import type { GuardContext, Verdict } from './guards'

/** Only the route shown at last is guarded: a parent's guard does not run for its children. */
async function judge(
  route: RouteLocationNormalized,
  context: Omit<GuardContext, 'auth'>,
): Promise<Verdict> {
  const Guard = route.matched.at(-1)?.meta.guard
  return Guard ? new Guard({ ...context, auth: CLIENT }).check() : { status: true }
}

/** Where a step back would end at the screen that the player has just left, it goes on. */
function skipSameScreen(router: Router): void {
  const stopListening = router.afterEach((to, from) => {
    stopListening()
    if (to.path === from.path) router.back()
  })
}

/** Runs the guards of the routes while the frame that holds them lives. */
export function useRouteGuards({ checkAgainOn }: { checkAgainOn?: () => unknown } = {}): void {
  const router = useRouter()

  async function checkCurrentRoute() {
    const current = router.currentRoute.value
    const verdict = await judge(current, { router, current })
    const hasMovedOn = router.currentRoute.value !== current
    if (!verdict.status && verdict.name !== current.name && !hasMovedOn) {
      // In place of the refused entry: going back would only meet the refusal again.
      await navigate(router, toRoute(verdict.name, { replace: true }))
    }
  }

  const removeHook = router.beforeEach(async (to, from) => {
    const current = router.currentRoute.value
    const verdict = await judge(to, { router, current, to, from })
    if (verdict.status) return true

    // The back button has already gone there. Its entry is written over, or the next press would
    // meet the same refusal, and so on for ever.
    const isGoingBack = router.options.history.location === to.fullPath
    if (isGoingBack) {
      skipSameScreen(router)
      return toRoute(verdict.name, { replace: true })
    }
    return verdict.name !== current.name && toRoute(verdict.name)
  })
  onScopeDispose(removeHook)

  void checkCurrentRoute()
  if (checkAgainOn) watch(checkAgainOn, checkCurrentRoute)
}
