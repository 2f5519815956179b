import { findBrowser } from './findBrowser.mjs'
import { installPackages, run } from './installPackages.mjs'

try {
  installPackages()
  run('npx', ['vite', 'build', '--mode', 'operator', '--logLevel', 'warn'])
  run('npx', ['tsx', 'scripts/bench/main.ts'], { CHROMIUM_PATH: findBrowser() })
} catch (error) {
  // A command that failed has said why.
  if (error.status === undefined) console.error(error.message)
  process.exitCode = 1
}
