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

/** Reads codes in the same way in every browser: many have no detector of their own. */
export function openCodeDetector(formats: readonly CodeFormat[]) {
  prepareZXingModule({ overrides: OWN_BINARY })
  const detector = new BarcodeDetector({ formats: formats.map((one) => DETECTOR_FORMATS[one]) })

  return {
    /** A receipt bears several codes: the first of the formats is the one that says most. */
    async read(picture: HTMLVideoElement): Promise<ReadCode | undefined> {
      const codes = await detector.detect(picture).catch((error: unknown) => {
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
