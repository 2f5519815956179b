import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { readJson } from '@/core/readJson'
import { BUS } from '@/core/events/viewBus'

/** The app versions whose tutorial the player has gone through; null when nothing is stored. */
export function seenVersions(): unknown[] | null {
  const seen = readJson(localStorage.getItem(ZEVO_CONFIGURATIONS.tutorialLocalStorageKey))
  return Array.isArray(seen) ? seen : null
}

/** Shows the tutorial once per app version, and only over the home screen. */
export function checkLocalStorageForTutorial(router: Router): void {
  if (!seenVersions()?.includes(appState.version.trim())) openTutorial(router)
  appState.hasCheckedTutorial = true
}

function openTutorial(router: Router): void {
  if (appState.manutenzione || router.currentRoute.value.name !== 'home') return
  appState.showTutorial = true
  BUS.emit('APP-SHOW-TUTORIAL', true)
}

export function closeTutorial(): void {
  appState.showTutorial = false
  BUS.emit('APP-SHOW-TUTORIAL', false)
}
