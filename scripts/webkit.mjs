/*
 * Builds the app and walks through it in WebKit on a virtual screen, after installing the Debian
 * packages for any command that is lacking.
 */
import { run, succeeds } from './commands.mjs'
import { commandPath, installDebian } from './debianPackages.mjs'
import { installPackages } from './installPackages.mjs'

const NEEDED = { WebKitWebDriver: 'webkit2gtk-driver', 'xvfb-run': 'xvfb' }

/** Where a window is drawn that nobody sees, as large as a phone's. */
const PHONE_SCREEN = ['--auto-servernum', '--server-args=-screen 0 390x844x24']

function findWebKit() {
  // A function, not a value, since it must look again after the installation: what is still
  // lacking then stops the run.
  const missing = () => Object.keys(NEEDED).filter((command) => !commandPath(command))
  if (missing().length > 0) installDebian(...missing().map((command) => NEEDED[command]))
  if (missing().length > 0) throw new Error(`This needs ${missing().join(' and ')}.`)
}

const hasEndedWell = succeeds(() => {
  installPackages()
  findWebKit()
  run('npx', ['vite', 'build', '--mode', 'operator', '--logLevel', 'warn'])
  run('xvfb-run', [...PHONE_SCREEN, 'npx', 'tsx', 'scripts/webkit/walk.ts'])
})
process.exitCode = hasEndedWell ? 0 : 1
