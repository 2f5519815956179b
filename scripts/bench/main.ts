import { fileURLToPath } from 'node:url'
import { type Browser, chromium } from '@playwright/test'
import { startOperator } from '../../operator/startOperator'
import { measureFirstLoad } from './measureFirstLoad'
import { measureReopening } from './measureReopening'

const LOADS = 7
const REOPENINGS = 100
const LIMITS = { scriptKB: 150, usableMs: 2000, longestTaskMs: 200 }
const APP_FOLDER = fileURLToPath(new URL('../../dist', import.meta.url))

const server = await startOperator({ port: 0, appFolder: APP_FOLDER })
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH })
try {
  await reportFirstLoad(browser, server.origin)
  await reportReopening(browser, server.origin)
} finally {
  await browser.close()
  await server.close()
}

async function reportFirstLoad(browser: Browser, origin: string) {
  console.log(`\nFirst load, ${LOADS} times, with the processor slowed down four times`)
  const loads: Awaited<ReturnType<typeof measureFirstLoad>>[] = []
  for (let load = 0; load < LOADS; load++) loads.push(await measureFirstLoad(browser, origin))

  const row = (figure: keyof typeof LIMITS) => {
    const values = loads.map((load) => Math.round(load[figure])).sort((a, b) => a - b)
    return { best: values[0], median: values[LOADS >> 1], limit: LIMITS[figure] }
  }
  console.table({
    'Script before the home shows, kB (gzip)': row('scriptKB'),
    'Home is usable after, ms': row('usableMs'),
    'Longest task, ms': row('longestTaskMs'),
  })
}

async function reportReopening(browser: Browser, origin: string) {
  console.log(`\nSections opened and left once → and ${REOPENINGS} times more`)
  const sections = await measureReopening(browser, origin, REOPENINGS)
  const rows = sections.map(({ section, before, after }) => [
    section,
    {
      listeners: `${before.listeners} → ${after.listeners}`,
      timers: `${before.timers} → ${after.timers}`,
      'detached elements': `${before.detached} → ${after.detached}`,
    },
  ])
  console.table(Object.fromEntries(rows))
}
