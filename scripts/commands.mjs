import { execFileSync, spawn } from 'node:child_process'
import { dirname } from 'node:path'
import { fileURLToPath } from 'node:url'

export const projectFolder = dirname(dirname(fileURLToPath(import.meta.url)))

const settings = (environment) => ({
  cwd: projectFolder,
  env: { ...process.env, ...environment },
  shell: process.platform === 'win32',
})

/** Runs a command with our terminal; throws when it fails. */
export function run(command, parameters, environment = {}) {
  execFileSync(command, parameters, { ...settings(environment), stdio: 'inherit' })
}

/**
 * Runs a command while others run, and answers whether it succeeds. Only a live one prints as it
 * goes; what another has to say comes in one piece, under its title.
 */
export function runBeside(title, command, parameters, { isLive = false, environment = {} } = {}) {
  if (isLive) console.log(`\n${title}`)
  const stdio = isLive ? 'inherit' : ['ignore', 'pipe', 'pipe']
  const child = spawn(command, parameters, { ...settings(environment), stdio })
  const output = []
  child.stdout?.on('data', (part) => output.push(part))
  child.stderr?.on('data', (part) => output.push(part))
  return new Promise((resolve, reject) => {
    child.on('error', reject)
    child.on('close', (code) => {
      const isGood = code === 0 // null when it was killed
      if (!isLive)
        console.log(`\n${title}: ${isGood ? 'good' : 'failed'}\n${Buffer.concat(output)}`)
      resolve(isGood)
    })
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
