import { installPackages, run } from './installPackages.mjs'

try {
  installPackages()
  run('npx', ['vite', 'build', '--mode', 'operator', '--logLevel', 'warn'])
  run('npx', ['tsx', 'operator/main.ts'])
} catch {
  // The command that failed has said why.
  process.exitCode = 1
}
