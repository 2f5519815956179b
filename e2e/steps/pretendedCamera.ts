import { rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { writeCode, type PrintedCode } from '../../operator/samples/writeCode'

const WIDTH = 1280
const HEIGHT = 720
const WHITE = 255

/** Each worker has its own browser, and so its own picture. */
const picture = join(tmpdir(), `brivana-camera-${process.pid}.y4m`)

/** For `test.use`, at the top of a file: a browser whose camera sees what `showCodes` has drawn. */
export const PRETENDED_CAMERA = {
  permissions: ['camera'],
  launchOptions: {
    executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium',
    args: [
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${picture}`,
      '--use-fake-ui-for-media-stream', // a browser without windows cannot ask for the permission
    ],
  },
}

type ShownCode = PrintedCode & { askewDeg?: number }

/** Side by side on white paper. The camera sees them from its next opening on. */
export async function showCodes(...codes: ShownCode[]) {
  const grey = Buffer.alloc(WIDTH * HEIGHT, WHITE)
  const place = Math.floor(WIDTH / Math.max(codes.length, 1))
  for (const [index, code] of codes.entries()) {
    await draw(grey, code, index * place, place)
  }
  const colour = Buffer.alloc((WIDTH * HEIGHT) / 2, 128)
  const head = `YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\nFRAME\n`
  await writeFile(picture, Buffer.concat([Buffer.from(head), grey, colour]))
}

export const removePicture = () => rm(picture, { force: true })

async function draw(grey: Buffer, code: ShownCode, left: number, place: number) {
  const { data, width, height } = (await writeCode(code)).symbol
  const size = Math.min(8, Math.floor((place * 0.8) / width))
  const angle = ((code.askewDeg ?? 0) * Math.PI) / 180
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
  for (let y = 0; y < HEIGHT; y += 1) {
    for (let x = 0; x < place; x += 1) {
      const [fromMiddle, fromCentre] = [x + 0.5 - place / 2, y + 0.5 - HEIGHT / 2]
      const column = Math.floor((fromMiddle * cos + fromCentre * sin) / size + width / 2)
      const row = Math.floor((fromCentre * cos - fromMiddle * sin) / size + height / 2)
      const isOnCode = column >= 0 && column < width && row >= 0 && row < height
      if (isOnCode) grey[y * WIDTH + left + x] = data[row * width + column]!
    }
  }
}
