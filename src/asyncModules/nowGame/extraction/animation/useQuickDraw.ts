import { onScopeDispose, reactive, readonly, ref, watch } from 'vue'
import { appState } from '@/appState'
import { preloadAudio, sendAudio, stopAudio } from '@/components/shared/draws/timeline/drawSounds'
import { Timeline } from '@/components/shared/draws/timeline/Timeline'
import { LAYERS } from '@/core/constants'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { BUS } from '@/core/events/viewBus'
import { beginWaiting } from '@/core/waiting'
import type { PreparedDraw } from '@/services/draws/immediate/prepareDraws'
import { trackEvent } from '../../trackNow'
import { awaitedSounds, drawCues, MAIN_THEME, type PlayedSound } from './drawCues'
import { newScene } from './drawScene'

const SPEEDS = [1, 1.5, 2] as const
/** A new speed is reached in small steps. */
const RAMP_STEPS = 5
const RAMP_STEP_MS = 50

const isOnTop = () => appState.routingLayer === LAYERS.STACK

export const track = (name: string) => trackEvent('la tua giocata', name)

/** Runs the draw with its sounds, as soon as the first of them are there, and what the player does to it. */
export function useQuickDraw(
  giocata: PreparedDraw,
  remoteConfig: () => RemoteConfiguration | null,
  stage: () => HTMLElement | null,
) {
  const scene = reactive(newScene())
  const speed = ref<(typeof SPEEDS)[number]>(1)
  /** What the speed has come to; it goes for the falling balls, too. */
  const rate = ref(1)
  const isPaused = ref(false)
  const leaving = new AbortController()
  const endWaiting = beginWaiting()
  let timeline: Timeline | undefined
  let ramp: ReturnType<typeof setInterval> | undefined

  const request = ({ volume, loop, ...sound }: PlayedSound) =>
    sendAudio(remoteConfig(), sound, { volume, loop })
  /** In a hurried draw the sounds would tread on each other's heels. */
  const play = (sound: PlayedSound) => speed.value === 1 && request(sound)
  const click = () => play({ type: 'fastGame', file: 'SFX_Button_Click' })

  const { cues, esitoMs } = drawCues({
    giocata,
    scene,
    play,
    onOutcome() {
      track('fine estrazione')
      if (giocata.esitoGiocata === 'VINCENTE') BUS.emit('VIBRATE')
    },
  })

  async function init() {
    if (!giocata.estrazioneFinita) {
      const { numeriDaEstrarre } = giocata
      const sounds = awaitedSounds(giocata)
      await preloadAudio(remoteConfig(), sounds, numeriDaEstrarre.length, leaving.signal)
    }
    if (leaving.signal.aborted) return
    timeline = new Timeline(cues, stage)
    endWaiting()
    follow()
    if (isOnTop()) request(MAIN_THEME)
  }

  /** Nobody would see the draw under a screen, or with the app in the background. */
  function follow() {
    if (isOnTop() && appState.visibilityState && !isPaused.value) timeline?.play()
    else timeline?.pause()
  }

  function setSpeed(next: (typeof SPEEDS)[number]) {
    speed.value = next
    clearInterval(ramp)
    const from = rate.value
    let step = 0
    ramp = setInterval(() => {
      step += 1
      rate.value = step < RAMP_STEPS ? from + ((next - from) * step) / RAMP_STEPS : next
      timeline?.setPace(rate.value)
      if (step === RAMP_STEPS) clearInterval(ramp)
    }, RAMP_STEP_MS)
  }

  function togglePlay() {
    isPaused.value = !isPaused.value
    follow()
    click()
  }

  function toggleSpeed() {
    setSpeed(SPEEDS[(SPEEDS.indexOf(speed.value) + 1) % SPEEDS.length]!)
    click()
  }

  function saltaEstrazione() {
    track('salta estrazione')
    setSpeed(1)
    isPaused.value = false
    timeline?.jumpTo(esitoMs)
    follow()
    click()
  }

  watch(isPaused, (isPaused) => track(`${isPaused ? 'pausa' : 'play'} estrazione`))
  watch(speed, (speed) => track(`riproduzione estrazione ${speed}x`))
  watch(() => appState.visibilityState, follow)
  watch(isOnTop, (isOnTop) => {
    follow()
    if (!isOnTop) stopAudio()
    else if (timeline) request(MAIN_THEME)
  })
  onScopeDispose(() => {
    leaving.abort()
    endWaiting()
    timeline?.stop()
    clearInterval(ramp)
    stopAudio()
  })

  track('avvio estrazione')
  void init()
  return {
    scene: readonly(scene),
    speed: readonly(speed),
    rate: readonly(rate),
    isPaused: readonly(isPaused),
    togglePlay,
    toggleSpeed,
    saltaEstrazione,
    click,
  }
}
