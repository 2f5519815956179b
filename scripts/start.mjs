/*
 * Installs the packages, builds the app in operator mode and runs the operator, ending with code 1
 * if a step fails.
 */
import { run, succeeds } from './commands.mjs'
import { installPackages } from './installPackages.mjs'

const hasEndedWell = succeeds(() => {
  installPackages()
  run('npx', ['vite', 'build', '--mode', 'operator', '--logLevel', 'warn'])
  run('npx', ['tsx', 'operator/main.ts'])
})
process.exitCode = hasEndedWell ? 0 : 1
