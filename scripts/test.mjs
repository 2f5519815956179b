import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { projectFolder, run, succeeds } from './commands.mjs'
import { findBrowser } from './findBrowser.mjs'
import { installPackages } from './installPackages.mjs'

const results = join(projectFolder, 'test-results')
const unitReport = join(results, 'unit.json')
const browserReport = join(results, 'browser.json')

const total = { passed: 0, failed: 0 }

function step(name, work) {
  console.log(`\n${name}`)
  return succeeds(work)
}

/** A check without tests of its own counts as one. */
function check(name, command, parameters) {
  const isGood = step(name, () => run('npx', [command, ...parameters]))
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
    return 0
  }
}

/** A run that broke off without a failed test still failed. */
function tests(name, work, report, read) {
  const isGood = step(name, work)
  if (!count(report, read) && !isGood) total.failed += 1
}

installPackages()
rmSync(results, { recursive: true, force: true })
mkdirSync(results, { recursive: true })

check('Format', 'prettier', ['--check', '--log-level', 'warn', '.'])
check('Lint', 'eslint', ['--max-warnings', '0', '.'])
check('Types', 'vue-tsc', ['--noEmit'])

tests(
  'Unit tests',
  () =>
    run('npx', [
      'vitest',
      'run',
      '--reporter=default',
      '--reporter=json',
      `--outputFile.json=${unitReport}`,
    ]),
  unitReport,
  (report) => ({ passed: report.numPassedTests, failed: report.numFailedTests }),
)

if (check('Build', 'vite', ['build', '--mode', 'operator', '--logLevel', 'warn'])) {
  tests(
    'Browser tests',
    () => run('npx', ['playwright', 'test'], { CHROMIUM_PATH: findBrowser() }),
    browserReport,
    ({ stats }) => ({ passed: stats.expected + stats.flaky, failed: stats.unexpected }),
  )
}

console.log(`\n${total.passed} passed, ${total.failed} failed`)
process.exitCode = total.failed ? 1 : 0
