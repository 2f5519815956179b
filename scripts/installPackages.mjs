import { execFileSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const projectFolder = dirname(dirname(fileURLToPath(import.meta.url)))

/** Installs the packages when they are missing or older than the lock file. */
export function installPackages() {
  const lock = readFileSync(join(projectFolder, 'package-lock.json'), 'utf8')
  const installed = join(projectFolder, 'node_modules', '.installed-lock.json')
  if (existsSync(installed) && readFileSync(installed, 'utf8') === lock) return

  console.log('Installing packages …')
  run('npm', ['ci'])
  writeFileSync(installed, lock)
}

/** Runs a command with our terminal; throws when it fails. */
export function run(command, parameters, environment = {}) {
  execFileSync(command, parameters, {
    cwd: projectFolder,
    stdio: 'inherit',
    env: { ...process.env, ...environment },
    shell: process.platform === 'win32',
  })
}
