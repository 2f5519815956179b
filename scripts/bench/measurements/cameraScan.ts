/*
 * Shows printed codes to a pretended camera and measures how the app reads them. Straight codes
 * are judged by time, askew tickets by the number of pictures looked at, and an empty view by the
 * processor time spent on each picture. This needs a browser launched with the camera's own
 * options, which is closed at the end even if a scan fails. The counter of looks goes in before
 * the app opens and is shared by the scans and the last measurement.
 */
import type { Browser, Page } from '@playwright/test'
import { PRETENDED_CAMERA, removePicture, showCodes } from '../../../e2e/steps/pretendedCamera'
import type { PrintedCode } from '../../../operator/samples/writeCode'
import { goHome, openAddress, openApp } from '../appSteps'
import type { Figure } from '../results'
import { withPhone, type Phone } from '../withPhone'

const LIMIT_MS = 1000
const PATIENCE_MS = 30_000
const LOOKING_MS = 5000

const TICKET: PrintedCode = { format: 'PDF417', text: 'SCF-VINCE' }
const CODES: readonly PrintedCode[] = [
  { format: 'QRCODE', text: 'BRIVANA-MARBO-VINCE' },
  { format: 'CODE128', text: '1234567890123456' },
  { format: 'ITF', text: '1234567890123456' },
  TICKET,
]

/**
 * From the camera's first picture until its code is read. The first time the decoder has yet to come. A
 * ticket held askew is found in one of the pictures that the app turns.
 */
export async function measure(browser: Browser): Promise<Figure[]> {
  const withCamera = await browser.browserType().launch(PRETENDED_CAMERA.launchOptions)
  try {
    return await withPhone(withCamera, {}, async (phone) => {
      const { page } = phone
      await page.context().grantPermissions(PRETENDED_CAMERA.permissions)
      await countLooks(page)
      await openApp(page)
      const figures: Figure[] = []
      // Scans the QR code twice: the first pass also pays for the decoder's arrival, the second is
      // reported under the format's own name.
      for (const code of [CODES[0]!, ...CODES]) {
        await showCodes(code)
        const { ms } = await scan(page)
        const name = figures.length ? code.format : 'the first code, with its decoder'
        figures.push({ name, value: ms, unit: 'ms', limit: LIMIT_MS })
        await goHome(page)
      }
      for (const [askewDeg, limit] of [
        [-10, 3],
        [17, 3],
        [28, 6],
      ] as const) {
        await showCodes({ ...TICKET, askewDeg })
        const { looks, ms } = await scan(page)
        const name = `${TICKET.format}, ${askewDeg}° askew: pictures looked at`
        figures.push({ name, value: looks, unit: 'count', limit, detail: `${ms} ms` })
        await goHome(page)
      }
      return [...figures, await measureLook(phone)]
    })
  } finally {
    await withCamera.close()
    await removePicture()
  }
}

declare global {
  interface Window {
    looks: number
  }
}

/** The decoder asks once for the pixels of each picture. */
const countLooks = (page: Page) =>
  page.addInitScript(() => {
    window.looks = 0
    // Covers canvases in the document as well as offscreen ones, but only on the page's thread: a
    // worker has prototypes of its own.
    for (const { prototype } of [CanvasRenderingContext2D, OffscreenCanvasRenderingContext2D]) {
      const { getImageData } = prototype
      prototype.getImageData = function (...area) {
        window.looks += 1
        return getImageData.apply(this, area)
      }
    }
  })

/** A code that is never read breaks the measurement. */
const scan = (page: Page) =>
  page.evaluate(async (patienceMs) => {
    let inViewAtMs = 0
    // `playing` does not bubble, so the document hears it only in the capture phase. The listener
    // must be set before the address changes, or the first picture could be missed.
    document.addEventListener('playing', () => (inViewAtMs = performance.now()), {
      capture: true,
      once: true,
    })
    window.looks = 0
    location.hash = '#/verify'
    return new Promise<{ ms: number; looks: number }>((resolve) => {
      const observer = new MutationObserver(() => {
        // A missing video means a read code only after one has played; before that, the scanner
        // has simply not opened yet.
        if (!inViewAtMs || document.querySelector('video')) return
        observer.disconnect()
        resolve({ ms: Math.round(performance.now() - inViewAtMs), looks: window.looks })
      })
      // Without `subtree`, only children added to or removed from the body itself wake the check,
      // so the video's leaving must show there.
      observer.observe(document.body, { childList: true })
      // After a successful read this does nothing, as a promise settles only once. Otherwise both
      // figures become NaN.
      setTimeout(() => resolve({ ms: NaN, looks: NaN }), patienceMs)
    })
  }, PATIENCE_MS)

/** What the app's thread computes for each picture, as long as there is no code in view. */
async function measureLook({ page, devtools }: Phone): Promise<Figure> {
  await showCodes()
  await openAddress(page, '#/verify', 'video')
  // With `threadTicks` the durations count the time the thread really ran, not the time it waited
  // for its turn.
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })
  const count = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    const busySeconds = metrics.find(({ name }) => name === 'TaskDuration')!.value
    return { busyMs: busySeconds * 1000, looks: await page.evaluate(() => window.looks) }
  }
  const before = await count()
  await page.waitForTimeout(LOOKING_MS)
  const after = await count()
  const looks = after.looks - before.looks
  // `TaskDuration` only adds up, so the difference leaves out the opening of the camera: 4000 ms
  // more over 100 looks make 40 ms for each.
  const value = (after.busyMs - before.busyMs) / looks
  const detail = `${looks} pictures in ${LOOKING_MS / 1000} s`
  return { name: 'processor for each picture', value, unit: 'ms', limit: 80, detail }
}
