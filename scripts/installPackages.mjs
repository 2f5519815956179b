import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { projectFolder, run } from './commands.mjs'

/** Installs the packages when they are missing or older than the lock file. */
export function installPackages() {
  const lock = readFileSync(join(projectFolder, 'package-lock.json'), 'utf8')
  const installed = join(projectFolder, 'node_modules', '.installed-lock.json')
  if (existsSync(installed) && readFileSync(installed, 'utf8') === lock) return

  console.log('Installing packages …')
  run('npm', ['ci'])
  writeFileSync(installed, lock)
}
