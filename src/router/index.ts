import { createRouter } from 'vue-router'
import type { RouteName } from './routeNames'
import { AppRoutes } from './routes'
import { createSectionHistory } from './sectionHistory'

export { toRoute, type RouteName } from './routeNames'

export const sectionHistory = createSectionHistory()

export const router = createRouter({
  history: sectionHistory.routerHistory,
  routes: AppRoutes,
})

/** Configured actions and sections name routes as text. */
export function isRouteName(name: unknown): name is RouteName {
  return typeof name === 'string' && router.hasRoute(name)
}
