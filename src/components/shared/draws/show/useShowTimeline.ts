import { onScopeDispose, watch } from 'vue'
import { appState } from '@/appState'
import { LAYERS } from '@/core/constants'
import { stopAudio } from '../timeline/drawSounds'
import { Timeline, type Cue } from '../timeline/Timeline'

/** False while a game lies over the routed screens, or the app is in the background. */
export function isShowSeen(): boolean {
  return appState.visibilityState && appState.routingLayer === LAYERS.MAIN
}

/**
 * The one timeline of a draw show. It stands still, and so keeps silent, while nobody sees the show;
 * with its owner all its sounds end.
 */
export function useShowTimeline(stage: () => HTMLElement | null) {
  let timeline: Timeline | undefined
  let isHeld = false

  const follow = () => (isShowSeen() && !isHeld ? timeline?.play() : timeline?.pause())
  watch(isShowSeen, follow)
  onScopeDispose(() => {
    timeline?.stop()
    stopAudio()
  })

  return {
    /** Ends the timeline before it. */
    start(cues: readonly Cue[]) {
      timeline?.stop()
      isHeld = false
      timeline = new Timeline(cues, stage)
      follow()
    },
    stop: () => timeline?.stop(),
    play() {
      isHeld = false
      follow()
    },
    pause() {
      isHeld = true
      follow()
    },
  }
}
