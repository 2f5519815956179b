import { onMounted, onScopeDispose, watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configurations'
import { setting } from '@/core/remoteConfiguration'
import type { SectionName } from '@/core/sections'
import { CLIENT } from '@/core/store'
import { BUS, useBus, type EmbeddedPageMessage } from '@/core/viewBus'
import { addParameters, keepParameters } from './pageAddress'
import { SESSION_OF, type FramedPlatform } from './playerSession'
import { useFrameChannel } from './useFrameChannel'
import { useFramedPage } from './useFramedPage'

/** What sets a section of the stack layer with a partner's page apart from the others. */
export interface EmbeddedSection {
  name: 'vetrinaSF' | 'vetrinaBigliettiSF' | 'vetrinaNivarra' | 'storeLocator'
  channel: string
  /** A login, a renewal or a logout on this platform opens the page anew. */
  platform: FramedPlatform
  /** Opens the page that was shown, in place of the one that a visit begins with. */
  keepsPage?: true
  ignoresLogout?: true
  /** Names the channels of the app whose players get the pages in the phone's browser. */
  visibility?: 'vrtVisibility' | 'kdvVisibility'
  /** The page to show: what was asked for, if it may be, or the one that a visit begins with. */
  choosePage: (asked?: unknown) => string | undefined
  /** The page's address at this moment, with what the player's session adds. */
  addressOf: (page: string, place: 'frame' | 'browser') => string
  /** The page has asked for the whole screen, or gives it back. */
  onFullScreen?: (isFull: boolean) => void
  onShow?: () => void
  /** The section is left, or taken down. */
  onLeave?: () => void
}

export type EmbeddedSectionFrame = Pick<ReturnType<typeof useEmbeddedSection>, 'page' | 'post'>

/** Shows a partner's pages as long as its section is selected, and talks to the one that is shown. */
export function useEmbeddedSection(
  section: EmbeddedSection,
  onMessage: (message: EmbeddedPageMessage) => void,
) {
  const { name, channel, platform } = section
  const page = useFramedPage()
  const { post, postText } = useFrameChannel(
    channel,
    () => page.element,
    () => page.address,
    onMessage,
  )

  /** The pages of this visit, the last one shown. The session's parameters are added each time. */
  let pages: string[] = []
  /** Only rises, until the player is back at the first page. */
  let lastStep = 0
  let isFull = false

  function enter() {
    leave()
    const first = section.choosePage()
    if (!first) return console.warn(`[frames] ${name} has no address`)
    if (opensOutside()) {
      BUS.emit('LOAD-CONTENT', { link: section.addressOf(first, 'browser'), target: 'external' })
      return BUS.emit('MENU-BACK', name)
    }
    pages = [first]
    show()
  }

  function opensOutside(): boolean {
    if (!section.visibility) return false
    const channels = setting(appState.remoteConfig, section.visibility)?.openOutChannel
    return Array.isArray(channels) && channels.includes(ZEVO_CONFIGURATIONS.channel)
  }

  function leave() {
    pages = []
    lastStep = 0
    page.close()
    if (isFull) setFullScreen(false)
    section.onLeave?.()
  }

  function show(extra = {}) {
    const last = pages.at(-1)
    if (!last) return
    if (isFull) setFullScreen(false)
    page.show(addParameters(section.addressOf(last, 'frame'), extra))
    section.onShow?.()
  }

  /** One step further, from which the way back leads to the page shown now. */
  function openPage(asked?: unknown) {
    const next = section.choosePage(asked)
    if (!next) return
    lastStep += 1
    BUS.emit('CHANGE-VIEW-SECTION', `${name}-${lastStep}` as SectionName)
    pages.push(next)
    show()
  }

  function setFullScreen(isAsked: boolean) {
    isFull = isAsked
    section.onFullScreen?.(isAsked)
  }

  /** The section itself is step 0; other sections are no number. */
  const stepOf = (shown: string) =>
    shown === name ? 0 : Number(shown.startsWith(`${name}-`) ? shown.slice(name.length + 1) : NaN)

  useBus('NEW-VIEW-SECTION', (shown, last, reset) => {
    // With a reset it is a new visit, which is announced by itself.
    const isStepBack = !reset && stepOf(shown) < stepOf(last)
    if (!isStepBack || pages.length < 2) return
    if (shown === name) lastStep = 0
    pages.pop()
    show()
  })
  useBus('CURRENT-SELECTED', (selected) => {
    if (selected === name) enter()
  })
  useBus('EXIT-CURRENT-SELECTED', (left) => {
    if (left === name) leave()
  })
  useBus('FORCE-TOGGLE-FULLSCREEN', () => {
    if (pages.length === 0) return
    setFullScreen(false)
    show({ forceClose: 'true' })
  })
  onMounted(enter)
  onScopeDispose(leave)

  watch(
    // The record itself: a new balance changes only what stands in it.
    () => CLIENT[SESSION_OF[platform]],
    (session, last) => {
      if (pages.length === 0 || (!session && section.ignoresLogout)) return
      const shown = pages.pop()
      const next = section.choosePage(section.keepsPage && shown)
      // What a page knows of its player, such as a receipt's token, is not for the next one.
      const isSamePlayer = session?.idContoGioco === last?.idContoGioco
      if (!section.keepsPage && !isSamePlayer) {
        pages = pages.map((earlier) => (earlier === next ? next : keepParameters(earlier, [])))
      }
      if (next) pages.push(next)
      show()
    },
  )

  return { page, post, postText, openPage, setFullScreen }
}
