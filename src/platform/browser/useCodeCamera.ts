import { onMounted, onScopeDispose, ref, type Ref } from 'vue'
import type { CodeFormat, openCodeDetector, ReadCode } from './codeDetector'

const LOOK_INTERVAL_MS = 150

/** Looks through the camera for a code of the given formats, as long as its owner lives. */
export function useCodeCamera(
  video: Readonly<Ref<HTMLVideoElement | null>>,
  formats: readonly CodeFormat[],
  onCode: (code: ReadCode) => void,
) {
  const state = ref<'off' | 'starting' | 'looking' | 'refused' | 'blind'>(
    formats.length ? 'starting' : 'off',
  )
  let stream: MediaStream | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let isOver = false

  async function start() {
    if (!formats.length) return
    try {
      // There is no `mediaDevices` where the page has come neither by HTTPS nor from this computer.
      stream = await navigator.mediaDevices.getUserMedia({
        video: { facingMode: 'environment', width: { ideal: 1280 } },
      })
      if (isOver || !video.value) return stop()
      // Pulled out, taken by another program, or forbidden meanwhile: the last picture would stay.
      for (const track of stream.getTracks()) track.onended = () => giveUp('refused')
      video.value.srcObject = stream
      state.value = 'looking'
      const [decoder] = await Promise.all([import('./codeDetector'), video.value.play()])
      if (!isOver) await look(decoder.openCodeDetector(formats), video.value)
    } catch {
      giveUp(state.value === 'starting' ? 'refused' : 'blind')
    }
  }

  /** The player can still type the code. */
  function giveUp(reason: 'refused' | 'blind') {
    if (!isOver) state.value = reason
    stop()
  }

  async function look(detector: ReturnType<typeof openCodeDetector>, picture: HTMLVideoElement) {
    const code = await detector.read(picture)
    if (isOver) return
    if (code) return onCode(code)
    timer = setTimeout(() => {
      look(detector, picture).catch(() => giveUp('blind'))
    }, LOOK_INTERVAL_MS)
  }

  function stop() {
    isOver = true
    clearTimeout(timer)
    for (const track of stream?.getTracks() ?? []) track.stop()
  }

  onMounted(start)
  onScopeDispose(stop)

  return state
}
