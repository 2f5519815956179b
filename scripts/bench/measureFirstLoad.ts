import type { Browser } from '@playwright/test'
import { openPage } from './openPage'

const SLOWDOWN = 4
/** The home counts as usable when it stays so: a loading veil may still come over it. */
const STAYS_USABLE_MS = 1500

export async function measureFirstLoad(browser: Browser, origin: string) {
  const { page, devtools } = await openPage(browser)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
  await page.goto(origin, { waitUntil: 'commit' })

  const probe = await page.evaluateHandle(() => ({ shownSince: 0, usableSince: 0 }))
  // Looked at in every frame: does a tap reach the first button of the home?
  await page.waitForFunction(
    ([probe, staysUsableMs]) => {
      const button = document.querySelector('main button')
      const { x = 0, y = 0, width = 0, height = 0 } = button?.getBoundingClientRect() ?? {}
      const isReached = button?.contains(document.elementFromPoint(x + width / 2, y + height / 2))
      if (isReached) {
        probe.shownSince ||= performance.now()
        probe.usableSince ||= performance.now()
      } else {
        probe.usableSince = 0
      }
      return isReached && performance.now() - probe.usableSince > staysUsableMs
    },
    [probe, STAYS_USABLE_MS] as const,
  )
  const { shownSince: shownMs, usableSince: usableMs } = await probe.jsonValue()

  const scriptBytes = await page.evaluate((shownMs) => {
    const resources = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    return resources
      .filter(({ name, responseEnd }) => /\.js(\?|$)/.test(name) && responseEnd <= shownMs)
      .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0)
  }, shownMs)
  const longestTaskMs = await page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        new PerformanceObserver((list) =>
          resolve(Math.max(...list.getEntries().map(({ duration }) => duration))),
        ).observe({ type: 'longtask', buffered: true })
        setTimeout(resolve, 500, 0) // no task was long enough to be noted
      }),
  )
  await page.context().close()
  return { scriptKB: scriptBytes / 1000, usableMs, longestTaskMs }
}
