import { availableParallelism } from 'node:os'
import type { Browser } from '@playwright/test'
import { DEEP_LINKS } from '../../../operator/resources/deepLinks'
import { goHome, openApp, openLink } from '../appSteps'
import { measureGrowth } from '../measureGrowth'
import { resultsOf, type Result } from '../results'
import { withPhone } from '../withPhone'

/** Open nothing at this hour. */
const CLOSED = ['streamingMarbo']

/** Whatever a configured link can open inside the app. */
const LINKS = Object.entries(DEEP_LINKS)
  .filter(
    ([, { target, name, disabled }]) => target !== 'EXTERNAL_LINK' && name !== 'home' && !disabled,
  )
  .map(([link]) => link)
  .filter((link) => !CLOSED.includes(link))

/** Each link has a phone of its own, so that a leak shows where it belongs. */
export async function measure(browser: Browser) {
  const results: Result[] = []
  const waiting = [...LINKS]
  while (waiting.length) {
    const together = waiting.splice(0, availableParallelism())
    const measured = together.map((link) => resultsOf(link, () => reopen(browser, link)))
    results.push(...(await Promise.all(measured)).flat())
  }
  return results
}

function reopen(browser: Browser, link: string) {
  return withPhone(browser, {}, async (phone) => {
    await openApp(phone.page)
    return measureGrowth(phone, link, 100, async () => {
      await openLink(phone.page, link)
      await goHome(phone.page)
    })
  })
}
