import type { Browser } from '@playwright/test'

/** A phone that has never loaded the app, but whose player knows the tutorial that covers the home. */
export async function openPage(browser: Browser) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'it-IT',
    timezoneId: 'Europe/Rome',
  })
  context.setDefaultTimeout(120_000) // the computer may be busy with other things
  await context.addInitScript(() => {
    if (window === window.top) localStorage.setItem('tutorial', '["9.2"]')
    // Log lines cost time only while somebody reads them, as this program does.
    console.info = () => {}
  })
  const page = await context.newPage()
  return { page, devtools: await context.newCDPSession(page) }
}
