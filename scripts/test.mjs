/*
 * Runs the format, type and lint checks beside the unit and browser tests, and ends with one sum
 * of what passed and failed. Everything adds to the shared `total`: a check adds one, a test run
 * adds the counts of its JSON report. The exit code is read from it last, after all checks have
 * been awaited.
 */
import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { projectFolder, runBeside, succeeds } from './commands.mjs'
import { findBrowser } from './findBrowser.mjs'
import { installPackages } from './installPackages.mjs'

const results = join(projectFolder, 'test-results')
const unitReport = join(results, 'unit.json')
const browserReport = join(results, 'browser.json')

const total = { passed: 0, failed: 0 }

/** A check without tests of its own counts as one. */
async function check(name, command, parameters) {
  const isGood = await runBeside(name, 'npx', [command, ...parameters])
  total[isGood ? 'passed' : 'failed'] += 1
  return isGood
}

function count(report, read) {
  try {
    const { passed, failed } = read(JSON.parse(readFileSync(report, 'utf8')))
    total.passed += passed
    total.failed += failed
    return failed
  } catch {
    // A report that is missing or unreadable counts as no failed tests; the caller then judges by
    // how the command ended.
    return 0
  }
}

/** A run that broke off without a failed test still failed. */
async function tests(name, parameters, report, read, environment) {
  const isGood = await runBeside(name, 'npx', parameters, { isLive: true, environment })
  // With 3 failed tests in the report nothing is added, as they are counted already. With none in
  // it but a bad exit, one failure is added, so the run can't look good.
  if (!count(report, read) && !isGood) total.failed += 1
}

async function testInBrowser() {
  const environment = {}
  const hasBrowser = succeeds(() => (environment.CHROMIUM_PATH = findBrowser()))
  // Without a browser neither the build nor its tests run, and the gap counts as one failure.
  if (!hasBrowser) return (total.failed += 1)

  const isBuilt = await check('Build', 'vite', [
    'build',
    '--mode',
    'operator',
    '--logLevel',
    'warn',
  ])
  if (!isBuilt) return
  await tests(
    'Browser tests',
    ['playwright', 'test'],
    browserReport,
    ({ stats }) => ({ passed: stats.expected + stats.flaky, failed: stats.unexpected }),
    environment,
  )
}

installPackages()
// Reports of an earlier run must go first, or a run that breaks off before writing its own would
// be counted by the old one.
rmSync(results, { recursive: true, force: true })
mkdirSync(results, { recursive: true })

// The linter takes minutes and uses one core: the tests need not wait for it.
const checks = [
  check('Format', 'prettier', ['--check', '--log-level', 'warn', '.']),
  check('Types', 'vue-tsc', ['--noEmit']),
  check('Lint', 'eslint', ['--max-warnings', '0', '.']),
]
await tests(
  'Unit tests',
  ['vitest', 'run', '--reporter=default', '--reporter=json', `--outputFile.json=${unitReport}`],
  unitReport,
  (report) => ({ passed: report.numPassedTests, failed: report.numFailedTests }),
)
await testInBrowser()
await Promise.all(checks)

console.log(`\n${total.passed} passed, ${total.failed} failed`)
process.exitCode = total.failed ? 1 : 0
