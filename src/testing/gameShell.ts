/*
 * Mounts a game under a router whose one route leads to it, with stubbed services and a version
 * check that is answered with OK at once. HistoryNavigation is the real one, but the history
 * entries beneath it are a small fake. The stubs, the bus listener, the navigation and the mounted
 * game are taken away when the test has finished.
 */
import { mount } from '@vue/test-utils'
import { onTestFinished, vi } from 'vitest'
import { reactive, type Component } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import { BUS } from '@/core/events/viewBus'
import { HistoryNavigation } from '@/services/navigation/HistoryNavigation'
import ButtonsTemp from '@/Templates/ButtonsTemp.vue'
import { stubService } from './stubService'

/** Mounts a game with the real section history; the version check passes, the services are stand-ins. */
export function mountInShell(game: Component) {
  const favorites = stubService('LOCALCARDS', reactive<string[]>([]))
  const { getBill } = stubService('AuthService', { getBill: vi.fn() })
  const { saveOnlineDetail } = stubService('OnlineTicketsService', {
    expectSlip: () => Promise.resolve(),
    checkPushNotificationPopup: () => Promise.resolve(),
    saveOnlineDetail: vi.fn(() => Promise.resolve({ esito: 'OK' })),
  })
  stubService('QRCODECARDS', [])

  const passCheck = (screen: string) => BUS.emit(`RESPONSE-CHECK-VERSION-UPDATE-${screen}`, 'OK')
  BUS.on('REQUEST-CHECK-VERSION-UPDATE', passCheck)
  onTestFinished(() => BUS.off('REQUEST-CHECK-VERSION-UPDATE', passCheck))

  const routes = [{ path: '/:any(.*)', component: game }]
  const router = createRouter({ history: createMemoryHistory(), routes })
  const ignore = () => {}
  // The popstate comes in a later task, so the caller has returned before its listeners run. Under
  // fake timers it comes only when the clock is advanced, as settle does.
  const go = () => void setTimeout(() => dispatchEvent(new PopStateEvent('popstate')))
  const entries = {
    pushSection: ignore,
    replaceSection: ignore,
    goBack: go,
    goToRoute: go,
    refuseStepsWhile: ignore,
    onStepBack: () => ignore,
  }
  onTestFinished(new HistoryNavigation(router, entries).start())
  showLayer(LAYERS.STACK)
  const global = { plugins: [router], components: { ButtonsTemp } }
  // Attached to the page because button() in gameScreens searches the document, not this wrapper.
  const host = mount(game, { attachTo: document.body, global })
  onTestFinished(() => host.unmount())
  return { host, favorites, getBill, saveOnlineDetail }
}
