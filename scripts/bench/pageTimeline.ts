import type { Page } from '@playwright/test'

/** The scripts that have arrived, with their size on the line. Times count from the page's start. */
export function loadedScripts(page: Page) {
  return page.evaluate(() =>
    (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
      .filter(({ name }) => /\.js(\?|$)/.test(name))
      .map(({ name, responseEnd, encodedBodySize }) => ({
        address: name,
        arrivedMs: responseEnd,
        sizeKB: encodedBodySize / 1000,
      })),
  )
}

/** 0 when no task took the 50 ms from which the browser notes them. */
export function longestTaskMs(page: Page, sinceMs = 0) {
  return page.evaluate((sinceMs) => {
    const observer = new PerformanceObserver(() => {})
    observer.observe({ type: 'longtask', buffered: true })
    const tasks = observer.takeRecords().filter((task) => task.startTime + task.duration > sinceMs)
    observer.disconnect()
    return Math.max(0, ...tasks.map(({ duration }) => duration))
  }, sinceMs)
}

/**
 * Call before the page loads. The answer waits for the first frame that shows such an element
 * uncovered. The page tells it by itself: asking it would keep its processor busy.
 */
export async function watchForFirstSight(page: Page, selector: string) {
  await page.addInitScript((selector) => {
    function look() {
      const element = document.querySelector(selector)
      const { x = 0, y = 0, width = 0, height = 0 } = element?.getBoundingClientRect() ?? {}
      const isSeen = element?.contains(document.elementFromPoint(x + width / 2, y + height / 2))
      if (isSeen) console.debug(`seen ${selector}:`, performance.now())
      else requestAnimationFrame(look)
    }
    if (window === window.top) requestAnimationFrame(look)
  }, selector)

  const seen = page.waitForEvent('console', (line) => line.text().startsWith(`seen ${selector}:`))
  return async function seenAfterMs(): Promise<number> {
    return Number((await seen).text().split(': ').pop())
  }
}
