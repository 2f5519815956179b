/*
 * Measures growth on the home while one showcase is opened and closed and another is told of a
 * changed favourite, 100 times over.
 */
import type { Browser } from '@playwright/test'
import { openApp } from '../appSteps'
import { measureGrowth } from '../measureGrowth'
import { withPhone } from '../withPhone'

/** The partner's pages on the home: one loads anew whenever a game is marked, a counter comes and goes. */
export function measure(browser: Browser) {
  return withPhone(browser, {}, async (phone) => {
    const { page } = phone
    const card = page.locator('[data-name="scfClassic"]')
    const spinner = page.locator('.home [role="status"]')
    await openApp(page)
    // Brings the second showcase's frame in before the first count, so that its first loading is
    // not taken for growth.
    await page.locator('[data-name="scfOnline"]').scrollIntoViewIfNeeded()
    await page.locator('[data-name="scfOnline"] iframe').waitFor()

    return measureGrowth(phone, 'showcases of the home', 100, async () => {
      await card.getByRole('button', { name: 'Apri' }).click()
      await card.getByRole('img', { name: / €$/ }).waitFor()
      await page.evaluate(() => window.brivana!.BUS.emit('FAVORITE-DEV-CHANGE'))
      await card.getByRole('button', { name: 'Chiudi' }).click()
      // The round may end only when no spinner is left, or its nodes could slip into the count.
      await spinner.waitFor({ state: 'detached' })
    })
  })
}
