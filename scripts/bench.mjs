/*
 * Installs the packages, builds the app in operator mode and runs the measurements named in the
 * arguments; a failure sets exit code 1.
 */
import { run, succeeds } from './commands.mjs'
import { findBrowser } from './findBrowser.mjs'
import { installPackages } from './installPackages.mjs'

const hasEndedWell = succeeds(() => {
  installPackages()
  run('npx', ['vite', 'build', '--mode', 'operator', '--logLevel', 'warn'])
  run('npx', ['tsx', 'scripts/bench/main.ts', ...process.argv.slice(2)], {
    CHROMIUM_PATH: findBrowser({ isWhole: true }),
  })
})
process.exitCode = hasEndedWell ? 0 : 1
