import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import { isBoxOpen } from '@/core/focus/openBoxes'
import { isWaiting } from '@/core/waiting'
import type { RouteName } from '@/router/routeNames'

/** The first screens of the tabs, but for the camera and the login form: there something is under way. */
const RESTING_PLACES: readonly RouteName[] = ['home', 'store', 'newsinfo', 'homelogged']

/**
 * A reload would take nothing from the player. Whatever costs or brings money runs and ends elsewhere:
 * the games in the layer over the screens, cart and checks on screens below a tab. What goes on after
 * its screen was left still waits, or has a message to be read.
 */
export function isAtRest({ currentRoute }: Router): boolean {
  const isInPlace = RESTING_PLACES.some((name) => name === currentRoute.value.name)
  return isInPlace && appState.routingLayer === LAYERS.MAIN && !isWaiting() && !isBoxOpen()
}
