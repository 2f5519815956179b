import { installPackages, run } from './installPackages.mjs'

try {
  installPackages()
  run('npx', ['tsx', 'operator/dev.ts'])
} catch {
  // The command that failed has said why.
  process.exitCode = 1
}
