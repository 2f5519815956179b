import type { Browser, Page } from '@playwright/test'
import { PRETENDED_CAMERA, removePicture, showCodes } from '../../../e2e/steps/pretendedCamera'
import type { PrintedCode } from '../../../operator/samples/writeCode'
import { goHome, openApp } from '../appSteps'
import type { Figure } from '../results'
import { withPhone } from '../withPhone'

const LIMIT_MS = 1000

const CODES: readonly PrintedCode[] = [
  { format: 'QRCODE', text: 'BRIVANA-MARBO-VINCE' },
  { format: 'CODE128', text: '1234567890123456' },
  { format: 'ITF', text: '1234567890123456' },
  { format: 'PDF417', text: 'SCF-VINCE' },
]

/** From the camera's first picture until its code is read. The first time the decoder has yet to come. */
export async function measure(browser: Browser): Promise<Figure[]> {
  const withCamera = await browser.browserType().launch(PRETENDED_CAMERA.launchOptions)
  try {
    return await withPhone(withCamera, {}, async ({ page }) => {
      await page.context().grantPermissions(PRETENDED_CAMERA.permissions)
      await openApp(page)
      const figures: Figure[] = []
      for (const code of [CODES[0]!, ...CODES]) {
        await showCodes(code)
        const value = await scan(page)
        const name = figures.length ? code.format : 'the first code, with its decoder'
        figures.push({ name, value, unit: 'ms', limit: LIMIT_MS })
        await goHome(page)
      }
      return figures
    })
  } finally {
    await withCamera.close()
    await removePicture()
  }
}

const scan = (page: Page) =>
  page.evaluate(async () => {
    let inViewAtMs = 0
    document.addEventListener('playing', () => (inViewAtMs = performance.now()), {
      capture: true,
      once: true,
    })
    location.hash = '#/verify'
    return new Promise<number>((resolve) => {
      const observer = new MutationObserver(() => {
        if (!inViewAtMs || document.querySelector('video')) return
        observer.disconnect()
        resolve(Math.round(performance.now() - inViewAtMs))
      })
      observer.observe(document.body, { childList: true })
    })
  })
