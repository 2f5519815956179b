/*
 * Checks how the profile screen moves between its login and logged-in routes. Each test mounts the
 * app's own routes in a memory router, with a bare button in place of the login form, then changes
 * CLIENT.endLogIn or the shown layer and reads the route name. The service stubs are renewed
 * before every test, and the login state is put back after it.
 */
import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { showLayer } from '@/appState'
import { instanceServices } from '@/core/instanceServices'
import { CLIENT, type PlatformSession } from '@/core/store'
import { biometricAuthService } from '@/services/account/BiometricAuthService'
import { LoadingService } from '@/services/LoadingService'
import { stubService } from '@/testing/stubService'
import Profile from './Profile.vue'

vi.mock('@/router/screens')

const getBills = vi.fn()
const startActivityStatusChecker = vi.fn()

beforeEach(() => {
  // A Response body can be read only once, so every call gets a new one.
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('{"login":{}}')))
  stubService('AuthService', { getBills })
  stubService('LoadingService', new LoadingService())
  stubService('OnlineTicketsService', { startActivityStatusChecker })
  // The two mocks above live as long as the module, so calls counted in one test would otherwise
  // show up in the next.
  vi.clearAllMocks()
})
afterEach(() => {
  // Unmounting comes first, so that the reset below does not set off the navigation of a view that
  // is still mounted.
  view.unmount()
  Object.assign(CLIENT, { endLogIn: false, stateClient: null })
  showLayer('main')
})

let view: VueWrapper
async function openProfile() {
  const login = { template: "<button @click=\"$emit('change-view', 'REGISTER')\" />" }
  const { AppRoutes } = await import('@/router/routes')
  const routes = AppRoutes.map((route) =>
    route.name === 'profile'
      ? {
          ...route,
          component: Profile,
          children: route.children?.map((child) =>
            child.name === 'auth' ? { ...child, component: login } : child,
          ),
        }
      : route,
  )
  const router = createRouter({ history: createMemoryHistory(), routes: routes as never })
  await router.push('/profile')
  view = mount(RouterView, { global: { plugins: [router] } })
  await flushPromises()
  return { shown: () => router.currentRoute.value.name }
}

it('follows the login state, with the work that each change brings', async () => {
  const { shown } = await openProfile()
  expect(shown()).toBe('auth')
  expect(view.text()).toBe('Impostazioni')
  await view.find('button').trigger('click')
  expect(view.text()).toBe('')

  Object.assign(CLIENT, { endLogIn: true, stateClient: {} as PlatformSession })
  await flushPromises()
  expect(shown()).toBe('homelogged')
  expect(startActivityStatusChecker).toHaveBeenLastCalledWith(true)

  CLIENT.endLogIn = false
  await flushPromises()
  expect(shown()).toBe('auth')
  expect(view.text()).toBe('Impostazioni')
  expect(startActivityStatusChecker).toHaveBeenLastCalledWith(false)
  expect(getBills).not.toHaveBeenCalled()
})

it('stays where it is while a game covers it', async () => {
  const { shown } = await openProfile()
  showLayer('stack')
  CLIENT.endLogIn = true
  await flushPromises()
  expect(shown()).toBe('auth')
  showLayer('main')
  await flushPromises()
  expect(shown()).toBe('homelogged')
})

// Here the login is already there when the screen opens. In the first test it comes later, and
// getBills is not called.
it('refreshes the balances of a player who is logged in', async () => {
  CLIENT.endLogIn = true
  await openProfile()
  expect(getBills).toHaveBeenCalledOnce()
})

it('releases the screen when the biometric offer fails', async () => {
  const biometric = biometricAuthService()
  // Without this, finishLogin would return before it touches the loading screen, and the rejection
  // below would not be reached.
  vi.spyOn(biometric, 'getServiceStatus').mockReturnValue(true)
  vi.spyOn(biometric, 'checkBiometricAfterLoggedIn').mockRejectedValue(new Error('cancelled'))
  const loading = vi.spyOn(instanceServices.LoadingService!, 'Loading')
  await openProfile()
  CLIENT.endLogIn = true
  await flushPromises()
  // The second call comes from the finally block of finishLogin, which runs although the offer was
  // rejected.
  expect(loading.mock.calls).toEqual([[true], [false]])
})
