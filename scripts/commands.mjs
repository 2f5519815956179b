import { execFileSync } from 'node:child_process'
import { dirname } from 'node:path'
import { fileURLToPath } from 'node:url'

export const projectFolder = dirname(dirname(fileURLToPath(import.meta.url)))

/** Runs a command with our terminal; throws when it fails. */
export function run(command, parameters, environment = {}) {
  execFileSync(command, parameters, {
    cwd: projectFolder,
    stdio: 'inherit',
    env: { ...process.env, ...environment },
    shell: process.platform === 'win32',
  })
}

/** Whether the work succeeds. A command that ran and failed has said why; the rest is said here. */
export function succeeds(work) {
  try {
    work()
    return true
  } catch (error) {
    const hasSpoken = Boolean(error.status || error.signal)
    if (!hasSpoken) console.error(error.message)
    return false
  }
}
