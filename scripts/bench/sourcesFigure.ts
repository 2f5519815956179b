/*
 * Finds out which source files a page has really loaded, to prove that code meant to come later
 * stays out. The app is built once more in memory to learn the sources of each script, and the
 * scripts the page fetched are looked up in that map by their path.
 */
import { relative } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Page } from '@playwright/test'
import { build } from 'vite'
import { loadedScripts } from './pageTimeline'
import type { Figure } from './results'

const ROOT = fileURLToPath(new URL('../..', import.meta.url))
const NAMED_FILES = 3

/**
 * Holds the promise, not the map, so that calls made during the build share it too.
 */
let built: Promise<Map<string, string[]>> | undefined

/** Counts the source files under these folders that the page has loaded. None is allowed. */
export async function sourcesFigure(name: string, page: Page, folders: string[]): Promise<Figure> {
  const scripts = await loadedScripts(page)
  const sourcesByScript = await (built ??= mapSources())
  const allSources = [...sourcesByScript.values()].flat()
  // A renamed or mistyped folder would otherwise count 0 and pass for ever.
  const lost = folders.find((folder) => !allSources.some((file) => file.startsWith(folder)))
  if (lost) throw new Error(`the app has no code from ${lost}`)

  const loaded = scripts
    .map(({ address }) => new URL(address).pathname)
    .filter((path) => path.startsWith('/assets/'))
    .flatMap((path) => {
      const sources = sourcesByScript.get(path)
      if (!sources) throw new Error(`${path} was not built from the present sources`)
      return sources
    })
    .filter((file) => folders.some((folder) => file.startsWith(folder)))
  const detail = loaded.slice(0, NAMED_FILES).join(', ')
  return { name, value: loaded.length, unit: 'count', limit: 0, detail }
}

/** A script's name does not tell: code that is imported too early melts into another script. */
async function mapSources(): Promise<Map<string, string[]>> {
  const result = await build({
    root: ROOT,
    mode: 'operator',
    logLevel: 'error',
    build: { write: false },
  })
  if (!('output' in result)) throw new Error('the build gave no single bundle')
  const chunks = result.output.filter((file) => file.type === 'chunk')
  return new Map(
    chunks.map(({ fileName, moduleIds }) => {
      // One file can appear as several modules that differ only after the "?", as the parts of a
      // Vue component do; without the query they count once.
      const files = moduleIds.map((id) => relative(ROOT, id.replace(/\?.*/, '')))
      return [`/${fileName}`, [...new Set(files)]]
    }),
  )
}
