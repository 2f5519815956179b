import type { Page } from '@playwright/test'

/**
 * From here on no time passes for the app, however slow the test is. Its clock must be installed.
 * The date is held first: a clock that runs on may have passed the moment at which it is to stop.
 */
export async function stopClock(page: Page) {
  const now = await page.evaluate(() => Date.now())
  await page.clock.setFixedTime(now)
  await page.clock.pauseAt(now)
  await page.clock.setSystemTime(now) // from now on the date moves with the clock again
}
