/*
 * Measures the app's start on a fast and on a slow line: when the first drawn numbers show, the
 * longest task, and how much script comes before the home. Each load of the app is paired with one
 * of an empty page under the same conditions, and medians of seven smooth out single slow loads. A
 * last, separate load counts the cart sources that come with the start.
 */
import type { Browser } from '@playwright/test'
import { openApp } from '../appSteps'
import { loadedScripts, longestTaskMs, watchForFirstSight } from '../pageTimeline'
import { median, type Figure } from '../results'
import { sourcesFigure } from '../sourcesFigure'
import { withEmptyPage } from '../withEmptyPage'
import { withPhone } from '../withPhone'

const LOADS = 7
const LINES = [
  { line: 'loopback', hasSlowLine: false, ratioLimit: 7 },
  { line: 'slow line', hasSlowLine: true, ratioLimit: 5 },
]
/** For tests and the browser's stand-ins: only the local build loads them, once the start is over. */
const TEST_SCRIPTS = /\/(pageGlobal|scanInBrowser)-/
const CART_VIEWS = ['src/views/Store/', 'src/components/shared/cards/']

/** Milliseconds describe the computer; their ratio to an empty page describes the app. */
export function measure(browser: Browser): Promise<Figure[]> {
  return withEmptyPage(async (emptyFolder) => {
    const figures: Figure[] = []
    for (const { line, hasSlowLine, ratioLimit } of LINES) {
      const loads = []
      // By turns, so that a busy stretch of the machine slows both.
      for (let load = 0; load < LOADS; load++) {
        // Awaited before the app's load begins, since two loads at once would slow each other.
        const emptyMs = await loadEmptyPage(browser, hasSlowLine, emptyFolder)
        loads.push({ emptyMs, ...(await loadApp(browser, hasSlowLine)) })
      }
      const numbersMs = Math.round(median(loads.map((load) => load.numbersMs)))
      const emptyMs = Math.round(median(loads.map((load) => load.emptyMs)))
      figures.push(
        {
          name: `${line}: first drawn numbers against an empty page`,
          value: numbersMs / emptyMs,
          unit: '×',
          limit: ratioLimit,
          detail: `${numbersMs} ms and ${emptyMs} ms, medians of ${LOADS}`,
        },
        {
          name: `${line}: longest task`,
          value: Math.round(median(loads.map((load) => load.longestTaskMs))),
          unit: 'ms',
          limit: 200,
        },
        {
          name: `${line}: compressed script before the home shows`,
          value: median(loads.map((load) => load.scriptKB)),
          unit: 'kB',
          limit: 165,
        },
      )
    }
    return [...figures, await countCartViews(browser)]
  })
}

function countCartViews(browser: Browser): Promise<Figure> {
  return withPhone(browser, {}, async ({ page }) => {
    await openApp(page)
    return sourcesFigure('files of cart screens and cards in the first load', page, CART_VIEWS)
  })
}

function loadEmptyPage(browser: Browser, hasSlowLine: boolean, appFolder: string) {
  return withPhone(
    browser,
    { hasSlowProcessor: true, hasSlowLine, appFolder },
    async ({ page }) => {
      // The watch is set before `goto`, so that a paragraph painted at once is not missed.
      const paragraphSeen = await watchForFirstSight(page, 'p')
      await page.goto('/')
      return paragraphSeen()
    },
  )
}

function loadApp(browser: Browser, hasSlowLine: boolean) {
  return withPhone(browser, { hasSlowProcessor: true, hasSlowLine }, async ({ page }) => {
    const homeSeen = await watchForFirstSight(page, '.home button')
    const numbersSeen = await watchForFirstSight(page, '.draw-card .numbers li')
    await page.goto('/')
    const numbersMs = await numbersSeen()
    const homeMs = await homeSeen()
    // The longest task is read only after this, so it covers the whole start and not just the part
    // up to the numbers.
    await page.waitForFunction(() => window.brivana) // offered when the start is over

    const scripts = await loadedScripts(page)
    // With the home in sight at 900 ms, a script that arrived at 950 ms is left out, as are the
    // test scripts whenever they came.
    const scriptKB = scripts
      .filter(({ address, arrivedMs }) => arrivedMs <= homeMs && !TEST_SCRIPTS.test(address))
      .reduce((sum, { sizeKB }) => sum + sizeKB, 0)
    return { numbersMs, scriptKB, longestTaskMs: await longestTaskMs(page) }
  })
}
