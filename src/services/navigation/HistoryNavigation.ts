import { effectScope, nextTick, onScopeDispose } from 'vue'
import type { Router } from 'vue-router'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { LAYERS } from '@/core/constants'
import { closeTopBox } from '@/core/focus/openBoxes'
import { findService } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { splitSection, type SectionName, type SectionRequest } from '@/core/sections'
import { BUS, useBus } from '@/core/events/viewBus'
import { platform } from '@/platform'
import type { SectionHistory } from '@/router/sectionHistory'

const HOME = 'home'
/** The promotions lie over whatever is shown, a screen or a module. */
const OVERLAY = 'promo-manager'

/** No section is spelt "newsInfo": the route `newsinfo` is not a root. */
const rootSections: readonly (SectionName | 'newsInfo')[] = [
  'home',
  'store',
  'favorite',
  'myCart',
  'online',
  'RemoteOnlineDetail',
  'ArchivioGiochiMarbo',
  'ArchivioNivarra',
  'profile',
  'newsInfo',
  'myPlayedCards',
  'movimentiegiocate',
  'homelogged',
]

/** Sections that the list of passed sections never takes up. */
const removeHistoryStack: readonly SectionName[] = [
  'store',
  'myCart',
  'favorite',
  'online',
  'RemoteOnlineDetail',
  'ArchivioGiochiMarbo',
  'ArchivioNivarra',
  'profile',
  'movimentiegiocate',
  'homelogged',
]

/** Sections, with their steps, that answer the back button themselves. */
const blockBackButtonList: readonly SectionName[] = ['storeLocator', 'dieciEmarbo']

const showcases: readonly SectionName[] = ['vetrinaBigliettiSF', 'vetrinaSF', 'vetrinaNivarra']

/** The platform needs a moment to go back before the root section may be announced. */
const SETTLE_MS = 100

/** A return to a root section that is not announced yet, and the section that it leaves. */
interface PendingReturn {
  timer: ReturnType<typeof setTimeout>
  left: SectionName
}

/**
 * The one memory of the sections that the player has passed through. It mirrors them on the platform
 * history, answers the back button, and announces every change of section.
 */
export class HistoryNavigation {
  private currentSection: SectionName = HOME
  private lastSection: SectionName | '' = ''
  private historyViews: SectionName[] = [HOME]
  /** The section entries on the platform history since the last reset; the first counts twice. */
  private counterHash = 0
  private pendingReturn: PendingReturn | undefined

  /** A routed screen that decides itself where a step back from it leads. */
  private layerOpened = false
  private currentLayerOpened = ''
  private inprogress = false
  private maintenance = false
  private showTutorial = false
  private isGlobalPopupVisible = false
  private isPopupVisible = false

  constructor(
    private readonly router: Router,
    private readonly entries: Pick<
      SectionHistory,
      'pushSection' | 'replaceSection' | 'goBack' | 'goToRoute' | 'onStepBack' | 'refuseStepsWhile'
    >,
  ) {}

  /** Listens until the returned function is called; the app never calls it. */
  start(): () => void {
    const scope = effectScope(true)
    scope.run(() => {
      useBus('CHANGE-VIEW-SECTION', (...change) => this.change_section(...change))
      useBus('MENU-BACK', (origin) => {
        logInfo('[history-navigation] MENU-BACK', origin)
        this.menuBack()
      })
      useBus('CURRENT-MODAL-LAYER', (layer) => this.noteModalLayer(layer))
      useBus('IN_PROGRESS', (isInProgress) => (this.inprogress = isInProgress))
      useBus('MAINTENANCE-APP', () => (this.maintenance = true))
      useBus('APP-SHOW-TUTORIAL', (isShown) => (this.showTutorial = isShown))
      useBus('GLOBAL-POPUP-VISIBLE', (isVisible) => (this.isGlobalPopupVisible = isVisible))
      useBus('POPUP-VISIBLE', (isVisible) => (this.isPopupVisible = isVisible))

      onScopeDispose(this.entries.onStepBack(() => this.browserBackButton()))
      // Over a routed screen such a step is for what lies in front of it; a message waits for its answer.
      this.entries.refuseStepsWhile(() => isQuestionOpen() || closeTopBox())
      this.followRoutes()
      onScopeDispose(platform.backButton.onPress(() => this.deviceBackButton()))
      if (ZEVO_CONFIGURATIONS.local) this.followArrowKey()
    })
    return () => scope.stop()
  }

  /** Without a device, the left arrow stands in for its back button. */
  private followArrowKey(): void {
    const release = ({ key }: KeyboardEvent) => {
      if (key === 'ArrowLeft') this.deviceBackButton()
    }
    window.addEventListener('keyup', release)
    onScopeDispose(() => window.removeEventListener('keyup', release))
  }

  private followRoutes(): void {
    const { options, afterEach } = this.router
    const stopListening = options.history.listen((_to, _from, { delta }) => {
      // At once would be too early: the router has yet to set out for the popped address, and the
      // screen's own wish must come after that. With the platform's event the screen is gone.
      if (delta < 0) queueMicrotask(() => this.leaveModalLayer())
    })
    onScopeDispose(stopListening)
    onScopeDispose(
      afterEach((to, from, failure) => {
        const isCovered = this.currentSection === OVERLAY && to.path !== from.path
        if (isCovered && !failure) this.change_section(to.name ?? HOME, false, true, true)
        // The way back may have led to the entry of a section that a tab had left.
        void nextTick(() => {
          const isSectionGone =
            appState.routingLayer === LAYERS.MAIN && this.currentSection !== OVERLAY
          if (isSectionGone) this.entries.goToRoute()
        })
      }),
    )
  }

  private noteModalLayer({ open, name }: { open: boolean; name: string }): void {
    // The next screen may have come before the last one says that it has gone.
    if (!open && name !== this.currentLayerOpened) return
    this.layerOpened = open
    this.currentLayerOpened = name
  }

  private leaveModalLayer(): void {
    if (!this.layerOpened) return
    this.layerOpened = false
    BUS.emit('BACK-FOR-CURRENT-MODAL-LAYER', { opened: false, name: this.currentLayerOpened })
  }

  change_section(name: SectionRequest, reset?: boolean, back = false, noHistory = false): void {
    const [section, extra] = splitSection(name)
    if (section === this.currentSection && reset === undefined) return

    // The late word of a return would take away what the player has opened since.
    const left = this.pendingReturn?.left ?? this.currentSection
    clearTimeout(this.pendingReturn?.timer)
    this.pendingReturn = undefined

    // Over a screen, the modules that the player has passed through before are no way back.
    const isOverScreen = section === OVERLAY && appState.routingLayer === LAYERS.MAIN
    if (reset || isOverScreen) this.startList(rootSections.includes(section) ? section : HOME)
    this.lastSection = left
    this.currentSection = section

    const isFirstEntry = this.counterHash === 0
    if (isFirstEntry && !noHistory && !rootSections.includes(section)) this.pushEntry(section)

    const announce = () => {
      this.pendingReturn = undefined
      BUS.emit('NEW-VIEW-SECTION', section, this.lastSection, reset, extra)
    }
    const hasReturnedToRoot = this.handleHistory(section, isFirstEntry, back, noHistory)
    if (hasReturnedToRoot) this.pendingReturn = { timer: setTimeout(announce, SETTLE_MS), left }
    else announce()
  }

  /** True when the platform goes back to the root section, which takes a moment. */
  private handleHistory(
    section: SectionName,
    isFirstEntry: boolean,
    back: boolean,
    noHistory: boolean,
  ): boolean {
    const isListed = this.historyViews.includes(section) || removeHistoryStack.includes(section)
    if (!isListed && (back || noHistory)) {
      // Only a routed screen is below the first section, and there the next one begins a new list.
      if (!noHistory) this.entries.goToRoute()
      this.startList(HOME)
      return false
    }
    if (!isListed && this.historyViews.at(-1) === OVERLAY) {
      // It opens beneath the promotions, which then are no way back from it.
      this.historyViews.splice(-1, 1, section)
      this.entries.replaceSection(section)
      return false
    }
    if (!isListed) {
      this.historyViews.push(section)
      if (isFirstEntry) this.counterHash += 1
      else this.pushEntry(section)
      return false
    }

    if (rootSections.includes(section)) {
      if (!noHistory) this.entries.goToRoute()
      this.startList(HOME)
      this.lastSection = ''
      return true
    }

    if (this.historyViews.length > 1) this.historyViews.pop()
    this.counterHash -= 1
    if (!noHistory) this.entries.goBack()
    return false
  }

  private pushEntry(section: SectionName): void {
    this.counterHash += 1
    this.entries.pushSection(section, this.counterHash)
  }

  private startList(root: SectionName): void {
    this.historyViews = [root]
    this.counterHash = 0
  }

  menuBack(): void {
    // The result of a play leads home, not back into the play.
    if (this.currentSection.includes('_1')) return this.change_section(HOME)
    this.change_section(this.sectionBelow, false, true)
  }

  private get sectionBelow(): SectionName {
    const target = this.historyViews.at(-2) ?? this.historyViews.at(-1) ?? HOME
    return rootSections.includes(target) ? (this.router.currentRoute.value.name ?? HOME) : target
  }

  deviceBackButton(): void {
    if (this.isBusy) return
    // One that the player has asked to see again closes; the first one wants to be read.
    if (this.showTutorial) return void closeTopBox()
    if (this.isCovered) return

    findService('AppDialog')?.clearDialog()
    if (!findService('ActionsService')) return // still loading: nothing to go back from

    if (this.currentSection === OVERLAY) return this.menuBack()
    if (closeTopBox()) return
    const route = this.router.currentRoute.value
    const isStack = appState.routingLayer === LAYERS.STACK
    const answersItself = blockBackButtonList.some((name) => this.shownSection.includes(name))
    if (answersItself || 'stopBackAndroid' in route.query) {
      BUS.emit('BACK-FROM-ANDROID-EXCEPTION')
      return
    }

    const isAtHome = isStack ? this.currentSection === HOME : route.name === HOME
    if (isAtHome && platform.backButton.moveAppToBackground()) return

    if (isStack) this.leaveStep()
    else this.router.back()
  }

  /** The browser's own button, or an iPhone's swipe, over a section: the router hears of all others. */
  private browserBackButton(): void {
    if (this.currentSection === OVERLAY) return this.menuBack()
    if (!this.shownSection) return this.entries.goToRoute()
    if (this.isBusy) return
    if (isQuestionOpen()) return // a double press must not answer it
    if (closeTopBox() || this.isCovered) return
    // It asks before the slip is lost.
    if (this.currentSection === 'dieciEmarbo') BUS.emit('BACK-FROM-ANDROID-EXCEPTION')
    else this.leaveStep()
  }

  private leaveStep(): void {
    const isShowcase = showcases.some((name) => this.currentSection.includes(name))
    if (isShowcase && appState.forceFullScreen) BUS.emit('FORCE-TOGGLE-FULLSCREEN', false)
    else this.menuBack()
  }

  private get isBusy(): boolean {
    const isLoading = findService('LoadingService')?.isLoading() ?? false
    return this.inprogress || isLoading || this.maintenance
  }

  private get isCovered(): boolean {
    return this.showTutorial || this.isGlobalPopupVisible || this.isPopupVisible
  }

  /** The tab bar leaves a section without a word to us; what lies hidden answers no back button. */
  private get shownSection(): SectionName | '' {
    return appState.routingLayer === LAYERS.STACK ? this.currentSection : ''
  }
}

/** The box in front holds the focus. */
function isQuestionOpen(): boolean {
  return Boolean(document.activeElement?.closest('[role="alertdialog"]'))
}
