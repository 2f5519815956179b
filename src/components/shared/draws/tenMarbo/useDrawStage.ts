/*
 * Keeps one scene up to date while its host goes through waiting, drawing and finished draws. A
 * watcher picks the state: wait() sets a still scene, begin() builds the cues, preloads sounds and
 * starts the timeline, and a finished draw goes straight to the summary. Every accepted change
 * first calls leave(), so an earlier draw cannot go on beneath the next.
 */
import { onScopeDispose, reactive, readonly, watch } from 'vue'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { isShowSeen, useShowTimeline } from '../show/useShowTimeline'
import { preloadAudio, sendAudio, stopAudio, type DrawSound } from '../timeline/drawSounds'
import { drawCues, fixDelayNumber } from './drawCues'
import type { DrawPace } from './drawPaces'
import { newScene } from './drawScene'
import type { DrawOptions, DrawProgress, ShownDraw } from './shownDraw'

/**
 * Getters, so that each is read when needed. Only draw, isAwaited and isFinished are watched; new
 * options, progress or pace count from the next begin().
 */
interface DrawRun {
  draw: () => ShownDraw
  progress: () => DrawProgress
  options: () => DrawOptions
  pace: () => DrawPace
  isAwaited: () => boolean
  isFinished: () => boolean
  remoteConfig: () => RemoteConfiguration | null
  stage: () => HTMLElement | null
  onEnd: () => void
}

/** Stages one draw after another, each as soon as its first sounds are there. */
export function useDrawStage(run: DrawRun) {
  const scene = reactive(newScene())
  const timeline = useShowTimeline(run.stage)
  let preparation: AbortController | undefined

  const play = (sound: DrawSound) => sendAudio(run.remoteConfig(), sound)

  function leave() {
    preparation?.abort()
    timeline.stop()
  }

  function wait() {
    // Filled in place, because the cues and the component hold this same object.
    Object.assign(scene, newScene(), {
      title: { text: "L'estrazione sta per cominciare", inMs: 0 },
      ball: { number: null, look: 'drawn' },
      spoken: "L'estrazione sta per cominciare",
    })
    if (isShowSeen()) play({ type: 'speeches', file: 'speech_start_estrazione' })
  }

  async function begin(wasAwaited: boolean) {
    // Until the first sounds are there the words of the wait stay.
    if (!wasAwaited) Object.assign(scene, newScene())
    preparation = new AbortController()
    // Kept locally, as preparation belongs to the next draw once another begin() has run.
    const { signal } = preparation
    const draw = run.draw()
    const { cues, sounds } = drawCues({
      draw,
      options: run.options(),
      pace: run.pace(),
      scene,
      progress: run.progress(),
      play,
      onEnd: run.onEnd,
    })
    const awaited = sounds.map((sound) => ({ ...sound, counter: true }))
    await preloadAudio(run.remoteConfig(), awaited, fixDelayNumber(draw).length, signal)
    // The draw may have been replaced or left during the loading; its cues must then not start.
    if (!signal.aborted) timeline.start(cues)
  }

  watch(
    () => [run.draw(), run.isAwaited(), run.isFinished()] as const,
    ([draw, isAwaited, isFinished], last) => {
      const [lastDraw, wasAwaited = false] = last ?? []
      if (isAwaited && wasAwaited) return // another placeholder
      leave()
      if (isFinished) {
        const isShown = draw === lastDraw && scene.view === 'summary'
        if (isShown) return
        stopAudio()
        Object.assign(scene, newScene(), { view: 'summary' })
      } else if (isAwaited) {
        wait()
      } else {
        // After a wait nothing is stopped, so the opening speech can finish; a draw that replaces
        // another silences it.
        if (lastDraw && !wasAwaited) stopAudio()
        void begin(wasAwaited)
      }
    },
    { immediate: true },
  )
  onScopeDispose(() => preparation?.abort())

  return { scene: readonly(scene), play: timeline.play, pause: timeline.pause }
}
