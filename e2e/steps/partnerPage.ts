import type { Frame, Page } from '@playwright/test'
import { expect } from './app'

/** The frames of the sections above the screens. */
export const frames = (page: Page) => page.locator('.stack-navigation iframe')

/** What the partner's page shows in the section that is open. */
export const partnerPage = (page: Page) =>
  page.frameLocator('.stack-navigation iframe').locator('body')

/** Opens a section by its deep link, as banners and pages do. */
export async function openLink(page: Page, key: string) {
  await page.waitForFunction(() => window.brivana)
  await page.evaluate((link) => window.brivana!.BUS.emit('OPEN-DEEP-LINK', link), key)
}

/** The phone's own back button. */
export const pressBack = (page: Page) => page.evaluate(() => window.brivana!.standIns.pressBack())

/** Lets a page speak to the app, and answers what it hears back. */
export async function askApp(page: Page, asking: Frame, message: object) {
  await asking.evaluate(() => {
    const heard: unknown[] = []
    Object.assign(window, { heard })
    addEventListener('message', ({ data }) => heard.push(data))
  })
  const isHandled = page.evaluate(
    () => new Promise((resolve) => addEventListener('message', () => setTimeout(resolve))),
  )
  await asking.evaluate((said) => parent.postMessage(said, '*'), message)
  await isHandled
  return asking.evaluate(() => (window as unknown as { heard: unknown[] }).heard)
}

/** A page in the app that it has not opened. */
export async function addFrame(page: Page, url: string): Promise<Frame> {
  await page.evaluate(
    (src) => document.body.append(Object.assign(document.createElement('iframe'), { src })),
    url,
  )
  await expect.poll(() => page.frame({ url })).toBeTruthy()
  return page.frame({ url })!
}
