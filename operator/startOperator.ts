import type { IncomingMessage, RequestListener } from 'node:http'
import { fileURLToPath } from 'node:url'
import { buildRemoteModule } from '../scripts/buildRemoteModule'
import { listen } from './listen'
import { Operator, type Service } from './Operator'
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
  /** Without one only this computer is heard: the orders need no login. */
  host?: string
  /** The built app, served at "/". */
  appFolder: string
  /** Serves the app's files in place of the folder while it is being developed. */
  developmentServer?: RequestListener
}

/** Built once for all operators of a process. */
let promoManager: Promise<string> | undefined

/** Starts the app's server together with the operator behind it. Each call stands on its own. */
export async function startOperator({ port, host, appFolder, developmentServer }: OperatorOptions) {
  const moduleCode = await (promoManager ??= buildRemoteModule('promo-manager'))
  const serveModule: Service = (operator) =>
    operator.serveCode('{hostResource}static/modules/promo-manager/index.js', moduleCode)
  const operator = new Operator([...SERVICES, serveModule])
  const isLocal = host === undefined
  const fileFolders = { ...RESOURCE_FOLDERS, '/': appFolder }
  const listener = serve(operator, { site: operator.site, fileFolders, isLocal })
  const appServer = await listen(port, host, (request, response) => {
    if (developmentServer && isAppFile(operator, request)) developmentServer(request, response)
    else void listener(request, response)
  })
  const partnerListener = serve(operator, { site: operator.partnerSite, fileFolders: {}, isLocal })
  const partnerServer = await listen(port && port + 1, host, partnerListener).catch(() =>
    listen(0, host, partnerListener),
  )
  operator.origin = appServer.origin
  operator.partnerOrigin = partnerServer.origin

  return {
    operator,
    origin: operator.origin,
    partnerOrigin: operator.partnerOrigin,
    async close() {
      await Promise.all([appServer.close(), partnerServer.close()])
    },
  }
}

function isAppFile(operator: Operator, { method = '', url = '/' }: IncomingMessage): boolean {
  const path = url.replace(/\?.*/, '')
  const isRead = method === 'GET' || method === 'HEAD'
  return isRead && !path.startsWith('/app/') && !operator.site.find('GET', path)
}
