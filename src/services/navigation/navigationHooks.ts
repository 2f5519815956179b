import type { LocationQuery, Router } from 'vue-router'
import { appState, showLayer } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ACTION_TYPES, LAYERS } from '@/core/constants'
import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS } from '@/core/events/viewBus'
import { dropRouteQuery } from '@/services/frames/dropRouteQuery'
import { closeTutorial } from '@/services/rootView/tutorialCheck'
import { navigate, pathOf } from './navigate'

const { CLIENT_VIEW } = PUBLIC_EVENTS_ZEVO

/** What deep links ask of the lottery's showcase and of the shop finder. */
const SECTION_QUERIES = ['myTickets', 'filters']

const isForcedToMainLayer = (query: LocationQuery) => 'forceMainLayer' in query

/** Lets each navigation bring up the layer that it belongs to. */
export function installNavigationHooks(router: Router): void {
  /** A page can outlive the module that opened it: the way back would end on an empty layer. */
  let isModuleGone = false
  BUS.on('CURRENT-SELECTED', () => (isModuleGone = false))
  BUS.on('EXIT-CURRENT-SELECTED', () => (isModuleGone = true))
  BUS.on('RESET-STACKNAV', () => (isModuleGone = true))

  router.beforeEach((to, from) => {
    appState.cmsOpen = to.name === 'pages'

    if (to.path !== from.path) {
      const goesBackToLayer =
        from.query.layerFrom && !isForcedToMainLayer(to.query) && !isModuleGone
      if (goesBackToLayer) {
        showLayer(from.query.layerFrom === LAYERS.STACK ? LAYERS.STACK : LAYERS.MAIN)
        BUS.emit('CHANGE-MENU-CONTEXT', appState.currentContext)
      } else {
        showLayer(LAYERS.MAIN)
        BUS.emit('CHANGE-MENU-CONTEXT', pathOf(to))
      }
      if (from.query.actionFrom === ACTION_TYPES.OPENMODAL && !isForcedToMainLayer(to.query)) {
        BUS.emit(CLIENT_VIEW.viewEmit_Login_Modal)
      }
    } else if (isForcedToMainLayer(to.query)) {
      showLayer(LAYERS.MAIN)
      BUS.emit('CHANGE-MENU-CONTEXT', pathOf(to))
      BUS.emit('RESET-STACKNAV', null)
    }

    if (ZEVO_CONFIGURATIONS.tutorialLocalStorageKey in from.query) closeTutorial()
  })

  router.afterEach((to, _from, failure) => {
    if (failure || !isForcedToMainLayer(to.query)) return
    const query = { ...to.query }
    delete query.forceMainLayer
    const { state } = router.options.history
    void navigate(router, { path: to.path, query, state, replace: true })
  })

  // The page may have been reloaded under such a section, which is gone now.
  for (const key of SECTION_QUERIES) dropRouteQuery(router, key)

  // The code of a screen has not come, mostly for want of a network. Some web views don't ask for a
  // missed file again, so only a new start is sure to bring it.
  router.onError((error) => {
    logInfo('[router]', String(error))
    showMessage(ZEVO_MESSAGES.PAGINA_NON_DIPONIBILE, {
      buttons: [
        { properties: 'Riprova', action: CLIENT_VIEW.viewEmit_RELOAD_ALL },
        { properties: 'Chiudi', action: 'CLOSE-ALERT' },
      ],
    })
  })
}
