/*
 * Drives a router with the app's routes through the installed hooks, and reads the outcome from
 * the shared appState, the spied bus and the final address. Each case starts on one address and
 * pushes another, since the hooks judge a navigation by both its ends.
 */
import { createMemoryHistory, createRouter } from 'vue-router'
import { flushPromises } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest'
import { appState, showLayer } from '@/appState'
import { BUS } from '@/core/events/viewBus'
import { AppRoutes } from '@/router/routes'
import { installNavigationHooks } from './navigationHooks'

vi.mock('@/router/screens')

let emit: MockInstance<typeof BUS.emit>

beforeEach(() => {
  // The spy still passes events on, so the hooks' own listeners hear what a test emits.
  emit = vi.spyOn(BUS, 'emit')
})
afterEach(() => Object.assign(appState, { routingLayer: 'main', currentContext: 'home' }))

/**
 * The hooks go in after the first push, so that only the navigation under test passes through
 * them. The layer "stack" and the context "marbo" are set last, to show whether a hook has changed
 * or kept them.
 */
async function openAt(address: string) {
  const router = createRouter({ history: createMemoryHistory(), routes: AppRoutes })
  await router.push(address)
  installNavigationHooks(router)
  showLayer('stack')
  appState.currentContext = 'marbo'
  return router
}

describe('leaving a screen', () => {
  // Each row has the start, the target, the final layer and the exact events in order. With
  // "forceMainLayer" the main layer wins over "layerFrom=stack". The last row keeps its path, so
  // the layer stays as openAt left it.
  it.each([
    ['/home', '/store', 'main', [['CHANGE-MENU-CONTEXT', '/store']]],
    ['/newsinfo/pages/a/b?layerFrom=stack', '/home', 'stack', [['CHANGE-MENU-CONTEXT', 'marbo']]],
    [
      '/newsinfo/pages/a/b?layerFrom=stack',
      '/home?forceMainLayer=true',
      'main',
      [['CHANGE-MENU-CONTEXT', '/home']],
    ],
    [
      '/newsinfo?actionFrom=OPEN-MODAL',
      '/home',
      'main',
      [['CHANGE-MENU-CONTEXT', '/home'], ['client:viewEmit:Login_Modal']],
    ],
    [
      '/home',
      '/home?forceMainLayer=true',
      'main',
      [
        ['CHANGE-MENU-CONTEXT', '/home'],
        ['RESET-STACKNAV', null],
      ],
    ],
    ['/home?tutorial=true', '/home', 'stack', [['APP-SHOW-TUTORIAL', false]]],
  ])('%s for %s ends on the layer %s', async (from, to, layer, events) => {
    const router = await openAt(from)
    await router.push(to)
    expect(appState.routingLayer).toBe(layer)
    expect(emit.mock.calls).toEqual(events)
  })

  it.each([
    ['is gone', [], 'main'],
    ['has been opened again', ['marbo'], 'stack'],
  ] as const)('whose module %s', async (_what, opened, layer) => {
    // The exit event marks the module as gone, which overrules "layerFrom"; a later selection
    // clears the mark.
    const router = await openAt('/newsinfo/pages/a/b?layerFrom=stack')
    BUS.emit('EXIT-CURRENT-SELECTED', 'marbo')
    for (const name of opened) BUS.emit('CURRENT-SELECTED', name)
    await router.push('/home')
    expect(appState.routingLayer).toBe(layer)
  })

  it('takes only the layer key out of the address', async () => {
    const router = await openAt('/home')
    await router.push('/newsinfo/pages/a/b?forceMainLayer=true&from=menu')
    expect(appState.cmsOpen).toBe(true)
    // The push doesn't wait for the second navigation that removes the key.
    await flushPromises()
    expect(router.currentRoute.value.fullPath).toBe('/newsinfo/pages/a/b?from=menu')
  })
})

it('forgets at the start what a link has asked of a section before', async () => {
  vi.useFakeTimers()
  const router = createRouter({ history: createMemoryHistory(), routes: AppRoutes })
  await router.push('/home?myTickets=true&tab=2')
  installNavigationHooks(router)
  await vi.runAllTimersAsync()
  expect(router.currentRoute.value.fullPath).toBe('/home?tab=2')
})
