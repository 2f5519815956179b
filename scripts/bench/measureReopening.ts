/*
 * Opens each section that a deep link can reach, over and over, and counts the listeners, timers
 * and detached nodes that the page holds before and after. The sections are measured at the same
 * time, and a first opening outside the count takes in what is made once. The caller gets the bare
 * counts, with no limit applied to them.
 */
import { fileURLToPath } from 'node:url'
import type { Browser, CDPSession, Page } from '@playwright/test'
import { DEEP_LINKS } from '../../operator/resources/deepLinks'
import { openPage } from './openPage'

declare global {
  function countTimers(): number
}

const COUNT_TIMERS = fileURLToPath(new URL('./countTimers.js', import.meta.url))
/** Time for late answers and for the app's own clocks to come to rest. */
const REST_MS = 2000

/** Whatever a configured link can open inside the app. */
const SECTIONS = Object.keys(DEEP_LINKS).filter((name) => {
  const { target, name: route, disabled } = DEEP_LINKS[name] ?? {}
  return target !== 'EXTERNAL_LINK' && route !== 'home' && !disabled
})

/** Each section has a page of its own, so that a leak shows where it belongs. */
export function measureReopening(browser: Browser, origin: string, times: number) {
  return Promise.all(
    SECTIONS.map(async (section) => {
      const { page, devtools } = await openPage(browser)
      // Has to precede `goto`: an init script runs before the page's own scripts, so it is in
      // place when the app sets its first timer.
      await page.addInitScript({ path: COUNT_TIMERS })
      await page.goto(origin)
      await page.waitForFunction(() => window.brivana)

      await openAndLeave(page, section, 1)
      const before = await count(page, devtools)
      await openAndLeave(page, section, times)
      const after = await count(page, devtools)
      await page.context().close()
      return { section, before, after }
    }),
  )
}

function openAndLeave(page: Page, section: string, times: number) {
  return page.evaluate(
    async ([section, times]) => {
      for (let time = 0; time < times; time++) {
        for (const link of [section, 'home']) {
          window.brivana!.BUS.emit('OPEN-DEEP-LINK', link)
          // `emit` does not tell when the screen has changed, so each link gets a fixed tenth of a
          // second.
          await new Promise((resolve) => setTimeout(resolve, 100))
        }
      }
    },
    [section, times] as const,
  )
}

async function count(page: Page, devtools: CDPSession) {
  await page.waitForTimeout(REST_MS)
  // Without this sweep, nodes and listeners that nothing refers to any more would count as held.
  await devtools.send('HeapProfiler.collectGarbage')
  await devtools.send('Performance.enable')
  const { metrics } = await devtools.send('Performance.getMetrics')
  const { detachedNodes } = await devtools.send('DOM.getDetachedDomNodes')
  return {
    listeners: metrics.find(({ name }) => name === 'JSEventListeners')?.value,
    timers: await page.evaluate(() => countTimers()),
    detached: detachedNodes.length,
  }
}
