/*
 * Opens routes of the app's own route table on a memory history and checks at which route the
 * guards let each navigation end. A case writes login fields into the shared CLIENT record, then
 * openAt visits the home and the wanted route, mounts the router's view and waits for the guards.
 * The result is read from the router's current route, and CLIENT is put back after each test
 * because all tests share it.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { CLIENT, type ClientRecord, type PlatformSession } from '@/core/store'
import { toRoute } from '@/services/navigation/navigate'
import type { RouteName } from './routeNames'
import { AppRoutes } from './routes'

vi.mock('@/router/screens')

const session = { vendorId: '1000' } as PlatformSession
const nobody = { logged: false, loggedKDV: false, endLogIn: false, stateClient: null }

// Object.assign resets just these four fields; a case that sets another one would leak it into the
// next test.
afterEach(() => Object.assign(CLIENT, nobody))

async function openAt(name: RouteName) {
  const history = createMemoryHistory()
  const router = createRouter({ history, routes: AppRoutes })
  // The home goes in first, so that a step back has an unguarded entry to end at.
  await router.push('/home')
  await router.push(toRoute(name))
  const view = mount(RouterView, { global: { plugins: [router] } })
  // Both pushes ran before any component could register the guard hook. The refusal comes from the
  // check that starts with the mount, and its redirect is awaited here.
  await flushPromises()
  return { router, view }
}

describe('guarded routes', () => {
  it.each<[RouteName, Partial<ClientRecord>, RouteName]>([
    ['profile', {}, 'auth'],
    ['profile', { endLogIn: true }, 'homelogged'],
    ['homelogged', {}, 'auth'],
    ['movimentiegiocate', { endLogIn: true }, 'movimentiegiocate'],
    ['online', {}, 'online'],
    ['online', { logged: true, stateClient: session }, 'ArchivioGiochiMarbo'],
    ['online', { endLogIn: true, stateClient: session }, 'ArchivioGiochiMarbo'],
    ['online', { loggedKDV: true, endLogIn: true }, 'ArchivioNivarra'],
    ['online', { endLogIn: true }, 'ArchivioGiochiMarboPDV'],
    ['ArchivioGiochiMarbo', {}, 'online'],
    ['ArchivioNivarra', {}, 'online'],
  ])('%s with %o shows %s', async (name, client, shown) => {
    Object.assign(CLIENT, client)
    const { router, view } = await openAt(name)
    expect(router.currentRoute.value.name).toBe(shown)
    // Disposes the scope of the guards with their watcher, so the reset of CLIENT does not set off
    // another check.
    view.unmount()
  })

  it('follows the login while the profile is open, and going back does not end at a refusal', async () => {
    Object.assign(CLIENT, { endLogIn: true })
    // The refused profile is replaced by homelogged, which leaves the entries home and homelogged.
    const { router, view } = await openAt('profile')
    await router.push({ name: 'movimentiegiocate' })

    CLIENT.endLogIn = false
    await flushPromises()
    expect(router.currentRoute.value.name).toBe('auth')

    router.back() // past the other screen of the account, which would be the same login again
    await vi.waitFor(() => expect(router.currentRoute.value.name).toBe('home'))
    view.unmount()
  })
})
