import { createServer, type IncomingMessage, type RequestListener, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { fileURLToPath } from 'node:url'
import { Operator } from './Operator'
import { serve } from './serve'
import { SERVICES } from './services/index'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** Pictures, sounds and styles of the resource host, by the path that they stand under. */
const RESOURCE_FOLDERS = {
  '/app/info/assets/fonts/': folder('../node_modules/@fontsource-variable/gabarito/files'),
  '/app/': folder('./resources/files'),
}

interface OperatorOptions {
  /** 0 picks free ports; else the partners' pages stand on the next port. */
  port: number
  /** The built app, served at "/". */
  appFolder: string
  /** Serves the app's files in place of the folder while it is being developed. */
  developmentServer?: RequestListener
}

/** Starts the app's server together with the operator behind it. Each call stands on its own. */
export async function startOperator({ port, appFolder, developmentServer }: OperatorOptions) {
  const operator = new Operator(SERVICES)
  const listener = serve(operator, operator.site, { ...RESOURCE_FOLDERS, '/': appFolder })
  const appServer = await listen(port, (request, response) => {
    if (developmentServer && isAppFile(operator, request)) developmentServer(request, response)
    else void listener(request, response)
  })
  const partnerListener = serve(operator, operator.partnerSite, {})
  const partnerServer = await listen(port && port + 1, partnerListener).catch(() =>
    listen(0, partnerListener),
  )
  operator.origin = originOf(appServer)
  operator.partnerOrigin = originOf(partnerServer)

  return {
    operator,
    origin: operator.origin,
    partnerOrigin: operator.partnerOrigin,
    async close() {
      await Promise.all([appServer, partnerServer].map(stop))
    },
  }
}

function isAppFile(operator: Operator, { method = '', url = '/' }: IncomingMessage): boolean {
  const path = url.replace(/\?.*/, '')
  const isRead = method === 'GET' || method === 'HEAD'
  return isRead && !path.startsWith('/app/') && !operator.site.find('GET', path)
}

function listen(port: number, listener: RequestListener): Promise<Server> {
  const server = createServer(listener)
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, () => resolve(server))
  })
}

function originOf(server: Server): string {
  return `http://localhost:${(server.address() as AddressInfo).port}`
}

function stop(server: Server): Promise<void> {
  return new Promise((resolve) => {
    server.close(() => resolve())
    server.closeAllConnections()
  })
}
