import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'vite'

const path = (relative: string) => fileURLToPath(new URL(relative, import.meta.url))

/** Lends the folder of a Vue page with one paragraph, built with the app's own settings. */
export async function withEmptyPage<T>(use: (folder: string) => Promise<T>): Promise<T> {
  const folder = await mkdtemp(join(tmpdir(), 'empty-page-'))
  try {
    await build({
      configFile: path('../../vite.config.ts'),
      root: path('./emptyPage'),
      mode: 'operator',
      logLevel: 'warn',
      build: { outDir: folder, emptyOutDir: true },
    })
    return await use(folder)
  } finally {
    await rm(folder, { recursive: true })
  }
}
