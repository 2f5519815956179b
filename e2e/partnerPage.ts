import type { Page } from '@playwright/test'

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
