/*
 * Runs the measurements that are asked for, or all known ones if none is named, one after another
 * in a shared browser. Names are checked before the browser starts. Each module is imported when
 * its turn comes and its results are printed at once; together they make the summary and the exit
 * code.
 */
import { readdirSync } from 'node:fs'
import { type Browser, chromium } from '@playwright/test'
import { printResults, printSummary } from './report'
import { exitCode, resultsOf, type Result } from './results'

/** What a file in `measurements` exports. It is found by itself, and its name chooses it on the command line. */
interface Measurement {
  measure(browser: Browser): Promise<Result | Result[]>
}

const known = readdirSync(new URL('./measurements', import.meta.url))
  .filter((file) => file.endsWith('.ts'))
  .map((file) => file.replace(/\.ts$/, ''))
const asked = process.argv.slice(2)

const unknown = asked.filter((name) => !known.includes(name))
if (unknown.length) {
  console.error(`No such measurement: ${unknown.join(', ')}. There are: ${known.join(', ')}`)
  process.exit(1)
}

const allResults: Result[] = []
const browser = await chromium.launch({ executablePath: process.env.CHROMIUM_PATH })
try {
  for (const name of asked.length ? asked : known) {
    console.log(`\n${name}`)
    const results = await resultsOf(name, async () => {
      const { measure } = (await import(`./measurements/${name}.ts`)) as Measurement
      return measure(browser)
    })
    printResults(results)
    allResults.push(...results)
  }
} finally {
  // Also reached when a measurement throws, so that no browser process stays behind.
  await browser.close()
}
printSummary(allResults)
process.exitCode = exitCode(allResults)
