import { onMounted, onScopeDispose, ref, type Ref } from 'vue'

/** The browser's own detector; not every browser has one, and the type library doesn't know it. */
interface CodeDetector {
  detect(picture: HTMLVideoElement): Promise<{ format: string; rawValue: string }[]>
}
type CodeDetectorClass = new (options: { formats: string[] }) => CodeDetector

const DETECTOR_FORMATS: Record<string, string> = {
  QRCODE: 'qr_code',
  CODE128: 'code_128',
  ITF: 'itf',
  PDF417: 'pdf417',
}
const LOOK_INTERVAL_MS = 200

/** Looks through the camera for a code of the given formats, as long as its owner lives. */
export function useCodeCamera(
  video: Readonly<Ref<HTMLVideoElement | null>>,
  formats: readonly string[],
  onCode: (format: string, value: string) => void,
) {
  const { BarcodeDetector } = window as { BarcodeDetector?: CodeDetectorClass }
  const { mediaDevices } = navigator as Partial<Navigator>
  const isAble = Boolean(BarcodeDetector && mediaDevices && formats.length)
  const state = ref<'off' | 'starting' | 'looking' | 'refused'>(isAble ? 'starting' : 'off')
  let stream: MediaStream | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let isOver = false

  async function start() {
    if (!BarcodeDetector || !mediaDevices || !isAble) return
    try {
      const detector = new BarcodeDetector({
        formats: formats.map((format) => DETECTOR_FORMATS[format] ?? format),
      })
      stream = await mediaDevices.getUserMedia({
        video: { facingMode: 'environment', width: { ideal: 1280 } },
      })
      if (isOver || !video.value) return stop()
      video.value.srcObject = stream
      state.value = 'looking'
      await video.value.play()
      await look(detector, video.value)
    } catch {
      giveUp()
    }
  }

  /** The player can still type the code. */
  function giveUp() {
    if (!isOver) state.value = 'refused'
    stop()
  }

  async function look(detector: CodeDetector, picture: HTMLVideoElement) {
    const codes = await detector.detect(picture)
    if (isOver) return
    // A receipt bears several codes: the first of our formats is the one that says most.
    for (const format of formats) {
      const code = codes.find((one) => one.format === DETECTOR_FORMATS[format])
      if (code) return onCode(format, code.rawValue)
    }
    timer = setTimeout(() => {
      look(detector, picture).catch(giveUp)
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
