/*
 * Drives the real route table through a memory history and checks where addresses and names end
 * up. No app is mounted, so the frames' setup, which applies the guards, never runs: redirects and
 * `beforeEnter` alone shape the results, and "/store/myArchive/online" stays at `online` whatever
 * the login state.
 */
import { createMemoryHistory, createRouter } from 'vue-router'
import { describe, expect, it, vi } from 'vitest'
import { toRoute } from '@/services/navigation/navigate'
import type { RouteName } from './routeNames'
import { AppRoutes } from './routes'

// Vitest hoists this above the imports, so the table is built from the mock and loads no views.
vi.mock('@/router/screens')

const createTestRouter = () => createRouter({ history: createMemoryHistory(), routes: AppRoutes })

describe('addresses', () => {
  // Where the third value is undefined the path must equal the address. "/10eMarbo" takes two
  // redirects: the catch-all to "/", then "/home".
  it.each([
    ['/', 'home', '/home'],
    ['/10eMarbo', 'home', '/home'],
    ['/home/nivarra/', 'nivarra', '/home/nivarra/'],
    ['/generic/estrazioneFrequente', 'generic', '/generic/estrazioneFrequente'],
    ['/verify/verifyVZEVO/verifyVZEVODetails', 'home', '/home'], // it begins at the camera
    ['/NivarraVV', 'NivarraVV', undefined],
    ['/profile', 'auth', '/profile'],
    ['/profile/logged', 'homelogged', '/profile/logged/mainPageLogged'],
    ['/profile/settings/notificationsettings', 'notificationsettings', undefined],
    ['/newsinfo/pages/giochi/marbo', 'pages', undefined],
    ['/newsinfo/pages/giochi/marbo/regole', 'pages', undefined],
    ['/store', 'store', '/store'],
    ['/store/playCart/17', 'playCart', undefined],
    [
      '/store/myArchive',
      'ArchivioGiochiMarboPDV',
      '/store/myArchive/puntoVendita/ArchivioGiochiMarboPDV',
    ],
    ['/store/myArchive/online', 'online', undefined],
    ['/store/myArchive/scanTickets', 'TicketsScans', undefined],
  ])('%s shows %s', async (address, name, path = address) => {
    // A fresh router starts from a location without a name, which is why the camera rule refuses a
    // direct visit.
    const router = createTestRouter()
    await router.push(address)
    expect(router.currentRoute.value).toMatchObject({ name, path })
  })
})

describe('names', () => {
  // The slash in "x/y" must be encoded, or it would split one parameter into two segments.
  it.each<[RouteName, Record<string, string>, string]>([
    ['store', {}, '/store'],
    ['profile', {}, '/profile'],
    ['logged', {}, '/profile/logged/mainPageLogged'],
    ['myArchive', {}, '/store/myArchive/puntoVendita/ArchivioGiochiMarboPDV'],
    ['ArchivioGiochiMarbo', {}, '/store/myArchive/online/ArchivioGiochiMarbo'],
    ['pages', { section: 'a', sub: 'b' }, '/newsinfo/pages/a/b'],
    [
      'qrScanResult',
      { qrCode: 'x/y', type: 'QRCODE', error: 'false' },
      '/store/myArchive/scanTickets/myArchive/ScanTickets/qrScanResult/x%2Fy/QRCODE/false',
    ],
  ])('%s leads to its address', async (name, params, path) => {
    const router = createTestRouter()
    await router.push(toRoute(name, { params }))
    expect(router.currentRoute.value.path).toBe(path)
  })
})
