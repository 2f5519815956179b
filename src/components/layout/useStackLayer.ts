import {
  computed,
  markRaw,
  nextTick,
  onScopeDispose,
  reactive,
  shallowReactive,
  type Component,
  type InjectionKey,
} from 'vue'
import type { Router } from 'vue-router'
import { appState, showLayer } from '@/appState'
import type { ModuleLoader, StackModuleName } from '@/asyncModules'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { LAYERS } from '@/core/constants'
import { findService } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { setting, type DeepLinkEntry } from '@/core/configuration/remoteConfiguration'
import {
  isModuleSection,
  isScreenSection,
  type ModuleSection,
  type SectionName,
} from '@/core/sections'
import { BUS, useBus } from '@/core/events/viewBus'
import { sectionHistory } from '@/router'
import { dropWaitingPlays } from '@/services/games/root/dropWaitingPlays'
import { isRouteName, navigate, pathOf, toRoute } from '@/services/navigation/navigate'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    'stack-navigation-componentLoaded': [name: StackModuleName, hasFailed?: boolean]
  }
}

interface StackEntry {
  name: StackModuleName
  onDemand: boolean
  /** Its code is here; it never goes again. */
  loaded: boolean
  /** Its view exists. */
  active: boolean
}

/** The names as they stand at this moment: the modules enter and leave by events, between updates. */
export const stackNames: InjectionKey<
  Readonly<{
    currentContainerName: ModuleSection | ''
    lastCurrentContainerName: ModuleSection | ''
  }>
> = Symbol('stack layer')

const SELECT_DELAY_MS = 200
const DEACTIVATE_DELAY_MS = 500

const sectionsWithLiveVideo: readonly SectionName[] = [
  'dieciEmarbo',
  'cinqueEmarbo',
  'marbo',
  'vetrinaSF',
  'vetrinaBigliettiSF',
  'nowGame',
]

/** A page in a frame knows the player: it must not run on where nobody sees it. */
const FRAMED_MODULES: readonly StackModuleName[] = [
  'vetrinaSF',
  'vetrinaBigliettiSF',
  'vetrinaNivarra',
  'storeLocator',
  'iframeWrapper',
]

const isFramed = (name: StackModuleName | null) => name !== null && FRAMED_MODULES.includes(name)

const isStep = (section: string) => section.includes('-')
const moduleOf = (section: SectionName) => (section === 'marboPiu' ? 'marbo' : section)

/** Loads, selects and takes down the modules as the section history announces its sections. */
export function useStackLayer(router: Router, loaders: Record<StackModuleName, ModuleLoader>) {
  const listed = ZEVO_CONFIGURATIONS.components
  const unlisted = (Object.keys(loaders) as StackModuleName[])
    .filter((name) => !listed.some((entry) => entry.name === name))
    .map((name) => ({ name, onDemand: true, loaded: false, active: false }))
  const entries = reactive<StackEntry[]>([...listed, ...unlisted])
  const views = shallowReactive<Partial<Record<StackModuleName, Component>>>({})
  const state = reactive({
    configurationReady: false,
    /** The section last asked for. */
    currentHash: '' as SectionName | '',
    /** The module section asked for now and the one before, as asked: "marboPiu" stays "marboPiu". */
    currentContainerName: '' as ModuleSection | '',
    lastCurrentContainerName: '' as ModuleSection | '',
    currentContainerSelected: null as StackModuleName | null,
    /** The deep-link entry of a partner's framed game. */
    extraData: null as DeepLinkEntry | null,
  })
  /** The position of the module shown, from 1; 0 when none is. */
  const currentIndex = computed(
    () => entries.findIndex((entry) => entry.name === state.currentContainerSelected) + 1,
  )

  /** Counts the announced sections: what was begun for an earlier one comes too late. */
  let latest = 0
  /** Whose code is on its way, and still wanted. */
  let loading: StackModuleName | undefined
  const timers = new Set<ReturnType<typeof setTimeout>>()
  function later(task: () => void, delayMs: number) {
    const timer = setTimeout(() => {
      timers.delete(timer)
      task()
    }, delayMs)
    timers.add(timer)
  }
  onScopeDispose(() => {
    latest += 1
    timers.forEach(clearTimeout)
  })

  function changeSection(
    announced: SectionName,
    lastSection: SectionName | '',
    reset: boolean | undefined,
  ) {
    if (announced === 'iframeWrapper-game' || announced === 'promo-manager') return
    const isPartnerGame = announced === 'My10eMarbo' && state.extraData !== null
    const section: SectionName = isPartnerGame ? 'iframeWrapper' : announced
    const isShownScreen = section === router.currentRoute.value.name
    // The promotions only lay over it.
    const wasCovered = lastSection === 'promo-manager' && !reset
    if (wasCovered && (isShownScreen || section === state.currentHash)) return
    if (!isPartnerGame) state.extraData = null
    if (!isStep(section)) latest += 1

    if (sectionsWithLiveVideo.includes(section)) {
      findService('DieciEMarboVideoService')?.openFloating()
    }
    // The way back leads to whichever screen lies below, also to one that the list does not know.
    const leadsToScreen = isScreenSection(section) || isShownScreen
    if (leadsToScreen) leaveLayer(section, isShownScreen)

    if ((isStep(section) || isStep(lastSection)) && !reset) return
    state.currentHash = leadsToScreen ? 'home' : section
    if (leadsToScreen || !state.configurationReady) return
    const left = state.currentContainerSelected
    // From the result of a play its game begins the next one with what it keeps.
    const playsAgain = isStep(lastSection) && moduleOf(section) === left && !isFramed(left)
    GoTo(section)
    if (left && !playsAgain) exit(left)
  }

  function exit(section: ModuleSection | '') {
    // A showcase may go without giving the header and the tab bar back.
    if (appState.forceFullScreen) BUS.emit('toggle-fullscreen', false)
    BUS.emit('EXIT-CURRENT-SELECTED', section)
  }

  function stopLoading() {
    latest += 1
    if (loading) dropWaitingPlays(loading)
    loading = undefined
  }

  function leaveLayer(section: SectionName, isShownScreen: boolean) {
    exit(state.currentContainerName)
    showLayer(LAYERS.MAIN)
    reset()
    if (isShownScreen) sectionHistory.removeSectionMarks()
    else if (isRouteName(router, section)) void navigate(router, toRoute(section))
    // The header knows such a screen only by its path.
    if (!isScreenSection(section)) {
      BUS.emit('CHANGE-MENU-CONTEXT', pathOf(router.currentRoute.value))
    }
  }

  function reset() {
    stopLoading()
    state.currentContainerSelected = null
    state.extraData = null
    deactivate(() => true)
  }

  function takeDown() {
    if (state.currentContainerSelected) exit(state.currentContainerSelected)
    reset()
  }

  function deactivate(isMeant: (entry: StackEntry) => boolean) {
    for (const entry of entries) if (isMeant(entry)) entry.active = false
  }

  function GoTo(section: SectionName) {
    if (!isModuleSection(section)) return
    state.lastCurrentContainerName = state.currentContainerName
    state.currentContainerName = section
    const entry = entries.find((known) => known.name === moduleOf(section))
    if (!entry) return

    const request = latest
    if (loading && loading !== entry.name) dropWaitingPlays(loading)
    loading = entry.loaded ? undefined : entry.name
    if (loading) {
      state.currentContainerSelected = null
      return void loadComp(entry.name)
    }
    void nextTick(() => {
      if (request === latest) changeSelected(entry.name)
    })
  }

  function changeSelected(name: StackModuleName) {
    state.currentContainerSelected = name
    BUS.emit('CURRENT-SELECTED', name)
    void nextTick(() => {
      for (const entry of entries)
        if (entry.name === name) entry.active = state.currentContainerSelected === name
    })
    later(
      () => deactivate((entry) => entry.name !== state.currentContainerSelected),
      DEACTIVATE_DELAY_MS,
    )
  }

  async function loadComp(name: StackModuleName) {
    const request = latest
    logInfo('loadRemoteComponents', setting(appState.remoteConfig, 'loadRemoteComponents')?.value)
    try {
      const { default: view } = await loaders[name]()
      views[name] = markRaw(view)
    } catch (error) {
      logInfo('ERROR IMPORTING:  ', String(error))
      if (request === latest) BUS.emit('stack-navigation-componentLoaded', name, true)
      return
    }
    later(() => {
      markLoaded(name)
      if (request !== latest) return
      loading = undefined
      changeSelected(name)
    }, SELECT_DELAY_MS)
  }

  function markLoaded(name: StackModuleName) {
    for (const entry of entries) if (entry.name === name) entry.loaded = true
  }

  useBus('NEW-VIEW-SECTION', changeSection)
  useBus('NEW-VIEW-SECTION-EXTRA-DATA', (entry) => {
    state.extraData = entry
    showLayer(LAYERS.STACK)
    BUS.emit('CHANGE-VIEW-SECTION', entry.game, true)
  })
  useBus('RESET-STACKNAV', takeDown)
  useBus(PUBLIC_EVENTS_ZEVO.MAIN_VIEW.viewEmit_configurationsLoaded, () => {
    state.configurationReady = true
    if (state.currentHash) GoTo(state.currentHash)
  })
  useBus('stack-navigation-componentLoaded', (name, hasFailed) => {
    if (hasFailed) {
      showMessage(ZEVO_MESSAGES.PAGINA_NON_DIPONIBILE, { buttons: true })
      BUS.emit('CHANGE-VIEW-SECTION', 'home')
    } else {
      markLoaded(name)
      changeSelected(name)
    }
  })

  onScopeDispose(
    router.afterEach((to, _from, failure) => {
      const leadsBack = to.query.layerFrom === LAYERS.STACK
      if (failure || leadsBack || appState.routingLayer !== LAYERS.MAIN) return
      stopLoading() // it would open under the screen
      if (isFramed(state.currentContainerSelected)) takeDown()
    }),
  )

  return { entries, views, state, currentIndex }
}
