import { BarcodeDetector, prepareZXingModule, purgeZXingModule } from 'barcode-detector/ponyfill'
import binary from 'zxing-wasm/reader/zxing_reader.wasm?url'

/** By itself the library would fetch its binary from a public host. */
const OWN_BINARY = { locateFile: () => binary }

const DETECTOR_FORMATS = {
  QRCODE: 'qr_code',
  CODE128: 'code_128',
  ITF: 'itf',
  PDF417: 'pdf417',
} as const

export type CodeFormat = keyof typeof DETECTOR_FORMATS

export interface ReadCode {
  format: CodeFormat
  value: string
}

/**
 * The decoder finds a PDF417 only up to 7° askew, and a bar code up to 18°: each look turns its picture
 * by the next of these angles.
 */
const TURNS_DEG = [0, 12, -12, 0, 24, -24]

/** Reads codes in the same way in every browser: many have no detector of their own. */
export function openCodeDetector(formats: readonly CodeFormat[]) {
  prepareZXingModule({ overrides: OWN_BINARY })
  const detector = new BarcodeDetector({ formats: formats.map((one) => DETECTOR_FORMATS[one]) })
  const canvas = document.createElement('canvas')
  let looks = 0

  return {
    /** A receipt bears several codes: the first of the formats is the one that says most. */
    async read(video: HTMLVideoElement): Promise<ReadCode | undefined> {
      drawTurned(video, TURNS_DEG[looks++ % TURNS_DEG.length]!, canvas)
      const codes = await detector.detect(canvas).catch((error: unknown) => {
        purgeZXingModule() // else a binary that has once failed to come would never be asked for again
        throw error
      })
      for (const format of formats) {
        const code = codes.find((one) => one.format === DETECTOR_FORMATS[format] && one.rawValue)
        if (code) return { format, value: code.rawValue }
      }
      return undefined
    },
  }
}

function drawTurned(video: HTMLVideoElement, degrees: number, canvas: HTMLCanvasElement) {
  const { videoWidth: width, videoHeight: height } = video
  Object.assign(canvas, { width, height }) // which also clears it
  // Without the hint every picture would have to come back from the graphics processor.
  const context = canvas.getContext('2d', { willReadFrequently: true })
  context?.translate(width / 2, height / 2)
  context?.rotate((degrees * Math.PI) / 180)
  context?.drawImage(video, -width / 2, -height / 2)
}
