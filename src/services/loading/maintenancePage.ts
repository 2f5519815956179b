import type { Router } from 'vue-router'
import { appState } from '@/appState'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { textOf } from '@/core/http/readXml'
import { infoPageRoute } from '@/services/navigation/ActionsService'
import { navigate } from '@/services/navigation/navigate'

/** Where the operator names no page. The screen has words of its own if this one is missing, too. */
const USUAL_PAGE = 'pages/generiche/manutenzione.html'

export function maintenanceLink({ check_version }: RemoteConfiguration): string {
  const link = textOf(check_version?.link)
  return infoPageRoute(link) ? link : USUAL_PAGE
}

/** The browser's own buttons lead to other screens, which have nothing to show in maintenance. */
export function stayInMaintenance(router: Router, link: string): void {
  const path = pagePath(router, link)
  router.beforeEach((to) => to.path === path || { path, replace: true })
}

/** The address still names the page when the player has reloaded it, and the works are over. */
export async function leaveMaintenance(router: Router, link: string): Promise<void> {
  if (router.currentRoute.value.path !== pagePath(router, link)) return
  await navigate(router, { name: 'home', replace: true })
  appState.hasCheckedTutorial = false // it waits for the home
}

function pagePath(router: Router, link: string): string {
  return router.resolve({ ...infoPageRoute(link) }).path
}
