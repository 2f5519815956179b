import { existsSync } from 'node:fs'
import { commandPath, installDebian } from './debianPackages.mjs'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome']
/** It draws no window of its own, which spares the tests half of the processor's time. */
const SHELL = 'chromium-headless-shell'

/**
 * The browser for the tests: CHROMIUM_PATH, or the first one on the PATH; installed when we may.
 * Whoever measures speed needs a whole one: to the shell an empty page costs next to nothing.
 */
export function findBrowser({ isWhole = false } = {}) {
  const named = process.env.CHROMIUM_PATH
  if (named) {
    if (existsSync(named)) return named
    throw new Error(`CHROMIUM_PATH names no file: ${named}`)
  }
  const names = isWhole ? NAMES : [SHELL, ...NAMES]
  const found = firstOnPath(names) ?? (installDebian(names[0]) ? firstOnPath(names) : undefined)
  if (found) return found
  throw new Error('The browser tests need Chromium: install it, or name one in CHROMIUM_PATH.')
}

function firstOnPath(names) {
  for (const name of names) {
    const path = commandPath(name)
    if (path) return path
  }
  return undefined
}
