import type { RouteLocationOptions, RouteLocationRaw, Router } from 'vue-router'
import { logInfo } from '@/core/Logger'
import type { RoutePath } from '@/core/sections'
import type { RouteName } from '@/router/routeNames'

/**
 * For callers that do not wait for the screen. Configured targets can be wrong: an unknown name or
 * a missing parameter leaves the player where they are.
 */
export async function navigate(router: Router, to: RouteLocationRaw): Promise<void> {
  try {
    await router.push(to)
  } catch (error) {
    logInfo('[router]', String(error))
  }
}

/** Configured actions and sections name routes as text. */
export function isRouteName(router: Router, name: unknown): name is RouteName {
  return typeof name === 'string' && router.hasRoute(name)
}

/** The router calls a path any text, but each of ours begins with "/". */
export function pathOf(route: { path: string }): RoutePath {
  return route.path as RoutePath
}

interface TargetOptions extends RouteLocationOptions {
  params?: Record<string, unknown>
  query?: Record<string, unknown>
}

/** Where a name leads that only the run decides; the compiler cannot match its parameters then. */
export function toRoute(name: RouteName, options: TargetOptions = {}): RouteLocationRaw {
  return { name, ...options } as RouteLocationRaw
}
