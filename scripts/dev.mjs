/*
 * Brings the packages up to date, then runs the operator; a failure in either gives exit code 1.
 */
import { run, succeeds } from './commands.mjs'
import { installPackages } from './installPackages.mjs'

const hasEndedWell = succeeds(() => {
  installPackages()
  run('npx', ['tsx', 'operator/dev.ts'])
})
process.exitCode = hasEndedWell ? 0 : 1
