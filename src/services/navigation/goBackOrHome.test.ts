/*
 * Runs the back action against a stub router; the position in the history state decides between a
 * step back and the home path.
 */
import { expect, it, vi } from 'vitest'
import { shallowRef } from 'vue'
import type { Router } from 'vue-router'
import { goBackOrHome } from './goBackOrHome'

it('goes back once for a double tap, and again from the next screen', () => {
  const router = { currentRoute: shallowRef({}), back: vi.fn(), replace: vi.fn() }
  const goBack = () => goBackOrHome(router as unknown as Router)
  history.replaceState({ position: 2 }, '')
  goBack()
  goBack()
  expect(router.back).toHaveBeenCalledOnce()

  // A new object counts as another screen: the guard compares identity, so the second's wait
  // doesn't hold here.
  router.currentRoute.value = {}
  goBack()
  expect(router.back).toHaveBeenCalledTimes(2)

  router.currentRoute.value = {}
  history.replaceState(null, '')
  goBack()
  expect(router.replace).toHaveBeenCalledWith('/')
})
