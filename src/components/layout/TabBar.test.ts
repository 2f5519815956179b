/*
 * Mounts the tab bar with a router in memory and checks which tab is current, where a tap leads,
 * when new results are marked and what a long press shows. The two ticket services are replaced by
 * reactive models, which the tests change while the bar is mounted.
 */
import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { nextTick, reactive } from 'vue'
import { createMemoryHistory, createRouter, type Router } from 'vue-router'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { CLIENT, type PlatformSession } from '@/core/store'
import { platform } from '@/platform'
import { AppDialog } from '@/services/AppDialog'
import type { GamingAccount } from '@/services/tickets/online/onlineTicket'
import { stubService } from '@/testing/stubService'
import TabBar from './TabBar.vue'

const component = { render: () => null }

let router: Router
let bar: VueWrapper
/**
 * These models outlive a single test, so what a test sets here stays until it is set back.
 */
const scanned = reactive({ new: false })
const online = reactive({ new: [] as GamingAccount[] })

beforeEach(async () => {
  stubService('ScanTicketsService', { model: scanned })
  stubService('OnlineTicketsService', { model: online })
  router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { name: 'pages', path: '/newsinfo/pages/:section/:sub', component },
      { name: 'NivarraVV', path: '/NivarraVV', component },
      { path: '/:screen(.*)', component },
    ],
  })
  // The address is set before the mount, so the bar starts on the home.
  await router.push('/home')
  bar = mount(TabBar, { global: { plugins: [router] } })
})

afterEach(() => bar.unmount())

// The same path can belong to two tabs: for NivarraVV the query decides.
it.each([
  ['/home/nivarra', 'Home'],
  ['/generic/estrazioneFrequente', 'Home'],
  ['/newsinfo/pages/home/regole', 'News&info'],
  ['/store/favorite', 'Giocate'],
  ['/NivarraVV?from=archive', 'Giocate'],
  ['/NivarraVV?from=camera', 'Verifica vincite'],
  ['/verifyKDV', 'Verifica vincite'],
  ['/profile/logged', 'Conto Gioco'],
])('%s belongs to the tab %s', async (address, label) => {
  await router.push(address)
  // Comparing the whole list also fails when a second tab is marked.
  expect(bar.findAll('[aria-current]').map((tab) => tab.text())).toEqual([label])
})

it('leads back to the main layer', async () => {
  await bar.findAll('button')[1]!.trigger('click')
  await flushPromises()
  expect(router.currentRoute.value.fullPath).toBe('/store?forceMainLayer=true')
})

it('marks new results of scanned tickets and of the account that is logged in', async () => {
  const isMarked = async () => {
    await nextTick()
    return bar.find('.tab__new').exists()
  }
  // An online result counts only while logged in, and only if both the account and the vendor
  // match: account 7 at vendor 2000 is not account 7 at vendor 1000.
  online.new = [{ contoGioco: '7', idRivenditore: '1000' }]
  expect(await isMarked()).toBe(false)
  CLIENT.logged = true
  CLIENT.stateClient = { idContoGioco: '7', vendorId: '2000' } as PlatformSession
  expect(await isMarked()).toBe(false)
  CLIENT.stateClient = { idContoGioco: '7', vendorId: '1000' } as PlatformSession
  expect(await isMarked()).toBe(true)
  CLIENT.logged = false // a failed logout leaves its session behind
  expect(await isMarked()).toBe(false)
  CLIENT.stateClient = null
  // Scanned tickets need no login, so the mark comes back without a session.
  scanned.new = true
  expect(await isMarked()).toBe(true)
  scanned.new = false
})

it('tells about the system after one long press', async () => {
  vi.useFakeTimers()
  const dialogs = stubService('AppDialog', new AppDialog())
  const copy = vi.spyOn(platform.clipboard, 'copy').mockResolvedValue()
  localStorage.setItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID, 'ZEVO_<b>')

  await bar.trigger('touchstart')
  // The first touch ends after 2000 ms and must leave nothing running: the second has to last its
  // own 2500 ms, with no dialog at 2499.
  vi.advanceTimersByTime(2000)
  await bar.trigger('touchend')
  await bar.trigger('touchstart')
  vi.advanceTimersByTime(2499)
  expect(dialogs.model).toHaveLength(0)
  vi.advanceTimersByTime(1)

  const dialog = dialogs.model[0]!
  // The device id is escaped for the dialog's markup, while the clipboard gets it as it was
  // stored.
  expect(dialog.description).toMatch(/^App v:.* - .* - ZEVO_&lt;b&gt;$/)
  dialog.handler(dialog.btn[0]!, dialog)
  await flushPromises()
  expect(copy).toHaveBeenCalledWith(expect.stringMatching(/ - ZEVO_<b>$/))
})
