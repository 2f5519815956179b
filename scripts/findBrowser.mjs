import { existsSync } from 'node:fs'
import { commandPath, installDebian } from './debianPackages.mjs'

/** The first one draws no window of its own, which spares the tests half of the processor's time. */
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome-stable',
  'google-chrome',
]

/** The browser for the tests: CHROMIUM_PATH, or the first one on the PATH; installed when we may. */
export function findBrowser() {
  const named = process.env.CHROMIUM_PATH
  if (named) {
    if (existsSync(named)) return named
    throw new Error(`CHROMIUM_PATH names no file: ${named}`)
  }
  const found = firstOnPath() ?? (installDebian(NAMES[0]) ? firstOnPath() : undefined)
  if (found) return found
  throw new Error('The browser tests need Chromium: install it, or name one in CHROMIUM_PATH.')
}

function firstOnPath() {
  for (const name of NAMES) {
    const path = commandPath(name)
    if (path) return path
  }
  return undefined
}
