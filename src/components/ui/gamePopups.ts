import { computed, inject, provide, watch, type InjectionKey } from 'vue'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import { BUS } from '@/core/events/viewBus'

/** What a game's pop-ups, which stand at the end of the page, cannot inherit from its root. */
interface Game {
  /** Such as "is-10emarbo". */
  colourClass: string
  isEnabled: () => boolean
}

const game: InjectionKey<Game> = Symbol('game')

/** Of all games together: the shell keeps one flag, and two games overlap while one slides out. */
let shownCount = 0

/** For the root view of a game: every sheet, alert, banner and panel in it becomes the game's. */
export function provideGame(root: Game): void {
  provide(game, root)
}

/**
 * For whatever lies over a game. It holds the device's back button for just as long as it is in
 * sight, waits for a game that is not enabled yet, and is closed when the game is left or disabled.
 * Outside a game it is shown whenever it is open, until a game comes over its screen.
 */
export function useGamePopup(isOpen: () => boolean, close: () => void) {
  const root = inject(game, undefined)
  if (!root) {
    closeUnderGame(() => isOpen() && close())
    return { isShown: computed(isOpen), colourClass: undefined }
  }

  const isInFront = () => appState.routingLayer === LAYERS.STACK
  const isShown = computed(() => isOpen() && isInFront() && root.isEnabled())

  watch(
    isShown,
    (shown, _before, onCleanup) => {
      if (shown) onCleanup(holdBackButton())
    },
    { immediate: true },
  )
  watch(
    () => isOpen() && !isInFront(),
    (isLeftBehind) => {
      if (isLeftBehind) close()
    },
    { immediate: true },
  )
  watch(root.isEnabled, (isEnabled) => {
    if (!isEnabled && isOpen()) close()
  })

  return { isShown, colourClass: root.colourClass }
}

/** A link or a push message can open a game at any time; a screen's box would stay in front of it. */
export function closeUnderGame(close: () => void): void {
  watch(
    () => appState.routingLayer,
    (layer) => {
      if (layer === LAYERS.STACK) close()
    },
  )
}

function holdBackButton(): () => void {
  shownCount += 1
  if (shownCount === 1) BUS.emit('POPUP-VISIBLE', true)
  return () => {
    shownCount -= 1
    if (shownCount === 0) BUS.emit('POPUP-VISIBLE', false)
  }
}
