import { computed } from 'vue'
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { appState } from '@/appState'
import type { SettingName } from '@/core/configuration/configurationNames'
import { LAYERS } from '@/core/constants'
import type { GenericSection } from '@/core/genericSections'
import { setting } from '@/core/configuration/remoteConfiguration'

/** Showcases and the store locator keep the tab bar while a game module takes the whole height. */
const CONTEXTS_WITH_TABS = ['SCF', 'KDV', 'STOLOC']

/** A draw has the screen to itself. */
const DRAW_SHOWS: readonly GenericSection[] = [
  'estrazioneFrequente',
  'estrazioneImmediata',
  'estrazioneCinqueEmarbo',
]

function isListed(value: unknown, list: unknown): boolean {
  return Array.isArray(list) && list.includes(value)
}

/** Which bars stand around the screen that is shown. */
export function useScreenLayout(route: RouteLocationNormalizedLoaded) {
  const list = (key: SettingName): unknown => appState.remoteConfig?.configurations?.[key]
  const isStack = computed(() => appState.routingLayer === LAYERS.STACK)

  const isDrawShown = computed(
    () => !isStack.value && route.name === 'generic' && isListed(route.params.section, DRAW_SHOWS),
  )

  const showHeader = computed(
    () =>
      Boolean(appState.remoteConfig) &&
      !appState.forceFullScreen &&
      (isStack.value || isListed(route.path, list('visibleHeaderPaths'))),
  )
  const showFooter = computed(() => isListed(route.path, list('visibleFooterPaths')))
  const hideTabBar = computed(
    () =>
      appState.forceFullScreen ||
      (isStack.value && !CONTEXTS_WITH_TABS.includes(appState.contextType)) ||
      isListed(route.name, list('hideTabsNamePaths')) ||
      isDrawShown.value ||
      (Boolean(appState.remoteConfig) && 'hideNavBar' in route.query),
  )
  /** Such a route is built anew on every change of its full address. */
  const routingKeyMatch = computed(() => {
    const names = setting(appState.remoteConfig, 'updateRoutingView')?.routingName
    return isListed(route.name, names) ? route.fullPath : ''
  })

  return { showHeader, showFooter, hideTabBar, routingKeyMatch }
}
