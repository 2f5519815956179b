import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'
import type { PrintedSample } from './PrintedSample'

export type PrintedCode = PrintedSample['codes'][number]

const FORMATS = { QRCODE: 'QRCode', CODE128: 'Code128', ITF: 'ITF', PDF417: 'PDF417' } as const

let writer: Promise<unknown> | undefined

/** The code as an SVG picture, and its modules as one grey byte each. */
export async function writeCode({ format, text }: PrintedCode) {
  await (writer ??= prepareWriter())
  const { svg, symbol, error } = await writeBarcode(text, { format: FORMATS[format] })
  if (error) throw new Error(`${format}: ${error}`)
  return { svg, symbol }
}

/** Left to itself the library fetches its code from the network. */
async function prepareWriter() {
  const file = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')
  const wasmBinary = new Uint8Array(await readFile(file)).buffer
  return prepareZXingModule({ overrides: { wasmBinary }, fireImmediately: true })
}
