import { onMounted, onScopeDispose, watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { setting } from '@/core/configuration/remoteConfiguration'
import type { SectionName } from '@/core/sections'
import { CLIENT } from '@/core/store'
import { BUS, useBus, type EmbeddedPageMessage } from '@/core/events/viewBus'
import { addParameters, keepParameters } from './pageAddress'
import { SESSION_OF, type FramedPlatform } from './playerSession'
import { useFrameChannel } from './useFrameChannel'
import { useFramedPage } from './useFramedPage'

/** What sets a section of the stack layer with a partner's page apart from the others. */
export interface EmbeddedSection {
  name: 'vetrinaSF' | 'vetrinaBigliettiSF' | 'vetrinaNivarra' | 'storeLocator'
  channelMessage: string
  /** A login, a renewal or a logout on this platform opens the page anew. */
  platform: FramedPlatform
  /** Opens the page that was shown, in place of the one that a visit begins with. */
  keepsPage?: true
  ignoresLogout?: true
  /** Names the channels of the app whose players get the pages in the phone's browser. */
  visibility?: 'vrtVisibility' | 'kdvVisibility'
  /** The page to show: what was asked for, if it may be, or the one that a visit begins with. */
  choosePage: (initUrl?: unknown) => string | undefined
  /** The page's address at this moment, with what the player's session adds. */
  addressOf: (page: string, place: 'frame' | 'browser') => string
  /** The page has asked for the whole screen, or gives it back. */
  onFullScreen?: (isFull: boolean) => void
  onShow?: () => void
  /** The section is left, or taken down. */
  onLeave?: () => void
}

export type EmbeddedSectionFrame = Pick<
  ReturnType<typeof useEmbeddedSection>,
  'page' | 'sendMessage'
>

/** Shows a partner's pages as long as its section is selected, and talks to the one that is shown. */
export function useEmbeddedSection(
  section: EmbeddedSection,
  onMessage: (message: EmbeddedPageMessage) => void,
) {
  const { name, channelMessage, platform } = section
  const page = useFramedPage()
  const { sendMessage, postText } = useFrameChannel(
    channelMessage,
    () => page.element,
    () => page.srcUrl,
    onMessage,
  )

  /** The pages of this visit, the last one shown. The session's parameters are added each time. */
  let history: string[] = []
  /** The number of the last step. It only rises, until the player is back at the first page. */
  let pageHistory = 0
  let fullScreen = false

  function enterSection(selected: string) {
    if (selected !== name) return
    exitSection(name)
    const first = section.choosePage()
    if (!first) return console.warn(`[frames] ${name} has no address`)
    if (checkPermissionChannel()) {
      BUS.emit('LOAD-CONTENT', { link: section.addressOf(first, 'browser'), target: 'external' })
      return BUS.emit('MENU-BACK', name)
    }
    history = [first]
    openUrl()
  }

  /** Whether the operator sends this channel's players to the phone's browser. */
  function checkPermissionChannel(): boolean {
    if (!section.visibility) return false
    const channels = setting(appState.remoteConfig, section.visibility)?.openOutChannel
    return Array.isArray(channels) && channels.includes(ZEVO_CONFIGURATIONS.channel)
  }

  function exitSection(left: string) {
    if (left !== name) return
    history = []
    pageHistory = 0
    page.close()
    if (fullScreen) toggleFullScreen(false)
    section.onLeave?.()
  }

  function openUrl(extra = {}) {
    const last = history.at(-1)
    if (!last) return
    if (fullScreen) toggleFullScreen(false)
    page.show(addParameters(section.addressOf(last, 'frame'), extra))
    section.onShow?.()
  }

  /** One step further, from which the way back leads to the page shown now. */
  function changeView(url?: unknown) {
    const next = section.choosePage(url)
    if (!next) return
    pageHistory += 1
    BUS.emit('CHANGE-VIEW-SECTION', `${name}-${pageHistory}` as SectionName)
    history.push(next)
    openUrl()
  }

  function toggleFullScreen(isFull: boolean) {
    fullScreen = isFull
    section.onFullScreen?.(isFull)
  }

  /** The phone's back button ends the full screen; the page learns of it by its address. */
  function forceToggleFullScreen() {
    if (history.length === 0) return
    toggleFullScreen(false)
    openUrl({ forceClose: 'true' })
  }

  /** The section itself is step 0; other sections are no number. */
  const stepOf = (shown: string) =>
    shown === name ? 0 : Number(shown.startsWith(`${name}-`) ? shown.slice(name.length + 1) : NaN)

  function newViewSection(shown: string, last: string, reset: boolean | undefined) {
    // With a reset it is a new visit, which is announced by itself.
    const isStepBack = !reset && stepOf(shown) < stepOf(last)
    if (!isStepBack || history.length < 2) return
    if (shown === name) pageHistory = 0
    history.pop()
    openUrl()
  }

  // A page that has led itself away no longer gives the screen back, and an iPhone has no back button.
  watch(
    () => page.element,
    (frame, _last, onCleanup) => {
      if (!frame) return
      let hasLoaded = false
      const followLoad = () => {
        if (hasLoaded && fullScreen) toggleFullScreen(false)
        hasLoaded = true
      }
      frame.addEventListener('load', followLoad)
      onCleanup(() => frame.removeEventListener('load', followLoad))
    },
    { flush: 'sync' },
  )

  useBus('CURRENT-SELECTED', enterSection)
  useBus('EXIT-CURRENT-SELECTED', exitSection)
  useBus('NEW-VIEW-SECTION', newViewSection)
  useBus('FORCE-TOGGLE-FULLSCREEN', forceToggleFullScreen)
  onMounted(() => enterSection(name))
  onScopeDispose(() => exitSection(name))

  watch(
    // The record itself: a new balance changes only what stands in it.
    () => CLIENT[SESSION_OF[platform]],
    (session, last) => {
      if (history.length === 0 || (!session && section.ignoresLogout)) return
      const shown = history.pop()
      const next = section.choosePage(section.keepsPage && shown)
      // What a page knows of its player, such as a receipt's token, is not for the next one.
      const isSamePlayer = session?.idContoGioco === last?.idContoGioco
      if (!section.keepsPage && !isSamePlayer) {
        history = history.map((earlier) => (earlier === next ? next : keepParameters(earlier, [])))
      }
      if (next) history.push(next)
      openUrl()
    },
  )

  return {
    page,
    sendMessage,
    postText,
    changeView,
    toggleFullScreen,
    /** Shows the same page with what is known of the player by now. */
    reopen: () => openUrl(),
  }
}
