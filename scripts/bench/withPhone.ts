import { fileURLToPath } from 'node:url'
import type { Browser, CDPSession, Page } from '@playwright/test'
import type { Operator } from '../../operator/Operator'
import { startOperator } from '../../operator/startOperator'

const APP_FOLDER = fileURLToPath(new URL('../../dist', import.meta.url))
const COUNT_TIMERS = fileURLToPath(new URL('./countTimers.js', import.meta.url))
/** The last five-minute draw is over and the next one far, so that the home stays as it is. */
const QUIET_MOMENT = '2025-12-04T10:01'
const SLOWDOWN = 4
const SLOW_LINE = {
  offline: false,
  latency: 150,
  downloadThroughput: 1_600_000 / 8,
  uploadThroughput: 750_000 / 8,
}

export interface Phone {
  /** Still blank: `page.goto('/')` loads the app. */
  page: Page
  devtools: CDPSession
  /** This phone's own, so that its clock and documents can be changed. */
  operator: Operator
}

interface PhoneOptions {
  /** Four times slower than this machine's. */
  hasSlowProcessor?: boolean
  /** 150 ms for a round trip, and 1.6 Mbit/s. */
  hasSlowLine?: boolean
  /** Served in place of the built app. */
  appFolder?: string
}

/** Lends a phone that has never loaded the app, but whose player knows the tutorial that covers the home. */
export async function withPhone<T>(
  browser: Browser,
  { hasSlowProcessor, hasSlowLine, appFolder = APP_FOLDER }: PhoneOptions,
  use: (phone: Phone) => Promise<T>,
): Promise<T> {
  const { operator, origin, close } = await startOperator({ port: 0, appFolder })
  let page: Page | undefined
  try {
    operator.clock.set(QUIET_MOMENT)
    page = await browser.newPage({
      baseURL: origin,
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      locale: 'it-IT',
      timezoneId: 'Europe/Rome',
    })
    await prepare(page)
    const devtools = await page.context().newCDPSession(page)
    if (hasSlowProcessor) await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN })
    if (hasSlowLine) {
      await devtools.send('Network.enable')
      await devtools.send('Network.emulateNetworkConditions', SLOW_LINE)
    }
    return await use({ page, devtools, operator })
  } finally {
    await close()
    await page?.close()
  }
}

async function prepare(page: Page) {
  page.setDefaultTimeout(60_000) // the computer may be busy with other things
  // tsx wraps every named function in this helper, also inside those that we send to the page.
  await page.addInitScript('globalThis.__name = (named) => named')
  await page.addInitScript({ path: COUNT_TIMERS })
  await page.addInitScript(() => {
    if (window === window.top) localStorage.setItem('tutorial', '["9.2"]')
    // Two things cost time only while a program like this one looks on: log lines, and the error
    // that the router throws and catches when it finds no stored positions.
    console.info = () => {}
    sessionStorage.setItem('vue-router:scroll', '{}')
  })
}
