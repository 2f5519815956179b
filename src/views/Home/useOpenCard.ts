import { ref, watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { findService } from '@/core/instanceServices'
import { readJson } from '@/core/readJson'

const TEN_MARBO_CARD = 'estrazione10emarbo'
const MARBO_CARD = 'estrazioneMarbo'

export type OpenCard = ReturnType<typeof useOpenCard>

/** At most one card of the home is open. The player's choice is stored, the live draws' is not. */
export function useOpenCard() {
  const homeCardsOpened = ref(readStoredCards())
  const videoProps = () => findService('DieciEMarboVideoService')?.videoProps

  const isCollapsed = (name: string) => homeCardsOpened.value[0] !== name

  function toggleCardCollapse(name: string, collapsed: boolean) {
    homeCardsOpened.value = collapsed ? [] : [name]
    localStorage.setItem(ZEVO_CONFIGURATIONS.homeCardsKey, JSON.stringify(homeCardsOpened.value))
    const video = videoProps()
    if (!video || !isCollapsed(TEN_MARBO_CARD)) return
    video.volume = 1
    video.play = false
  }

  /** The live Marbo draw opens its card, yet takes no live 10eMarbo draw away from who watches it. */
  function checkToggleMarboStreaming(isActive: boolean, isForced: boolean) {
    if (!isActive || appState.dieciEmarboStreamingActive) return
    if (!isForced && !isCollapsed(TEN_MARBO_CARD)) return
    homeCardsOpened.value = [MARBO_CARD]
    const video = videoProps()
    if (video?.floatingEnabled) video.floatingEnabled = false
  }

  watch(
    () => appState.dieciEmarboStreamingActive,
    (isActive) => {
      if (isActive) homeCardsOpened.value = [TEN_MARBO_CARD]
    },
    { immediate: true }, // the home's code can arrive after the draw has gone live
  )
  watch(
    () => appState.marboStreamingActive,
    (isActive) => checkToggleMarboStreaming(isActive, false),
  )

  return { isCollapsed, toggleCardCollapse, checkToggleMarboStreaming }
}

function readStoredCards(): string[] {
  const stored = readJson(localStorage.getItem(ZEVO_CONFIGURATIONS.homeCardsKey))
  return Array.isArray(stored) ? stored.filter((name) => typeof name === 'string') : []
}
