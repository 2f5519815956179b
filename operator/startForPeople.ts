import type { RequestListener } from 'node:http'
import { fileURLToPath } from 'node:url'
import type { Operator } from './Operator'
import { startOperator } from './startOperator'

/** The app's port; the partners' pages stand on the next one. */
export const port = Number(process.env.PORT ?? 4173)
/** "0.0.0.0" opens the operator, and its orders, to the whole network. */
export const host = process.env.HOST || undefined

/** Starts and prints what one needs to try the app. */
export async function startForPeople(developmentServer?: RequestListener) {
  const appFolder = fileURLToPath(new URL('../dist', import.meta.url))
  try {
    const { operator, origin, partnerOrigin } = await startOperator({
      port,
      host,
      appFolder,
      developmentServer,
    })
    console.log(welcome(operator, origin, partnerOrigin))
  } catch (error) {
    if (!(error instanceof Error && 'code' in error && error.code === 'EADDRINUSE')) throw error
    console.error(`Port ${port} is taken. Choose another one with PORT, for instance PORT=4300.`)
    process.exit(1)
  }
}

const SHOWN_LOGINS = ['code-3', 'code2', 'otp', 'nuovo', 'reminder.cambioPassword']

function welcome(operator: Operator, origin: string, partnerOrigin: string): string {
  const accounts = operator.accounts
    .list()
    .map(({ username, password }) => `  ${username} / ${password}`)
  return `
Brivana:         ${origin}
Partner pages:   ${partnerOrigin}

Sample accounts:
${accounts.join('\n')}

User names that show what a login can lead to, with any password:
  ${SHOWN_LOGINS.join('  ')}
  All of them: ${origin}/operator/logins
`
}
