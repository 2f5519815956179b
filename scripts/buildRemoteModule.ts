import { fileURLToPath } from 'node:url'
import { build } from 'vite'

/** Makes one file of a folder in src/remoteModules: the app runs it from its text alone. */
export async function buildRemoteModule(name: string): Promise<string> {
  const result = await build({
    root: fileURLToPath(new URL('..', import.meta.url)),
    logLevel: 'warn',
    build: {
      write: false,
      rolldownOptions: {
        input: `src/remoteModules/${name}/index.ts`,
        preserveEntrySignatures: 'strict', // else the default export would go
      },
    },
  })
  const [file, ...others] = 'output' in result ? result.output : []
  if (!file || others.length || file.imports.length) throw new Error(`${name} must be one file`)
  return file.code
}
