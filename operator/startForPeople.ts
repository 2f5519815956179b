import type { RequestListener } from 'node:http'
import { fileURLToPath } from 'node:url'
import { startOperator } from './startOperator'

/** The app's port; the partners' pages stand on the next one. */
export const port = Number(process.env.PORT ?? 4173)
/** "0.0.0.0" opens the operator, and its orders, to the whole network. */
export const host = process.env.HOST || undefined

/** Starts and prints what one needs to try the app. */
export async function startForPeople(developmentServer?: RequestListener) {
  const appFolder = fileURLToPath(new URL('../dist', import.meta.url))
  try {
    const { origin } = await startOperator({ port, host, appFolder, developmentServer })
    console.log(`
The app:              ${origin}
Everything to try:    ${origin}/operator/

Log in at any retailer as giulia, password Prova123.
`)
  } catch (error) {
    if (!(error instanceof Error && 'code' in error && error.code === 'EADDRINUSE')) throw error
    console.error(`Port ${port} is taken. Choose another one with PORT, for instance PORT=4300.`)
    process.exit(1)
  }
}
