import type { VideoProps } from '@/services/DieciEMarboVideoService'

type PopupEvent = 'GLOBAL-POPUP-VISIBLE' | 'POPUP-VISIBLE'

/**
 * Hides the window and lowers its sound while pop-ups are open. An event tells "shown" again with
 * each further pop-up but "hidden" only once, so a closing can't just take one lowering back.
 */
export function hideUnderPopups(videoProps: VideoProps) {
  const shown: Record<PopupEvent, number> = { 'GLOBAL-POPUP-VISIBLE': 0, 'POPUP-VISIBLE': 0 }
  const countShown = () => shown['GLOBAL-POPUP-VISIBLE'] + shown['POPUP-VISIBLE']
  let volumeBefore = 1

  return (event: PopupEvent, isVisible: boolean) => {
    if (isVisible) {
      if (!videoProps.floatingEnabled) return
      if (countShown() === 0) volumeBefore = videoProps.volumeFloating
      shown[event] += 1
      videoProps.volumeFloating /= 2
      videoProps.floatingVisible = false
      return
    }

    if (shown[event] === 0) return
    shown[event] = 0
    if (countShown() > 0) return
    videoProps.volumeFloating = volumeBefore
    // A screen without the floating player has put its state aside until the player leaves it.
    const state = videoProps.floatingEnabled ? videoProps : videoProps.floatingPrevState
    state.floatingVisible = state.floatingEnabled
  }
}
