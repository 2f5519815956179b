import { createServer, type RequestListener, type Server } from 'node:http'
import { isIPv6, type AddressInfo } from 'node:net'
import { networkInterfaces } from 'node:os'

interface Listening {
  origin: string
  close(): Promise<void>
}

export function isEveryInterface(host: string | undefined): boolean {
  return host === '0.0.0.0' || host === '::'
}

/** By which a phone in the same network finds this computer; without a network only itself does. */
function networkAddress(): string {
  const addresses = Object.values(networkInterfaces()).flatMap((all) => all ?? [])
  const found = addresses.find(({ family, internal }) => family === 'IPv4' && !internal)
  return found?.address ?? 'localhost'
}

/** Listens on the host, or without one on loopback alone. Port 0 picks a free one. */
export async function listen(
  port: number,
  host: string | undefined,
  listener: RequestListener,
): Promise<Listening> {
  const servers = host ? [await start(port, host, listener)] : await startOnLoopback(port, listener)
  const name = isEveryInterface(host) ? networkAddress() : (host ?? 'localhost')
  return {
    origin: `http://${isIPv6(name) ? `[${name}]` : name}:${portOf(servers[0]!)}`,
    close: async () => void (await Promise.all(servers.map(stop))),
  }
}

/** "localhost" means either address, depending on who asks. */
async function startOnLoopback(port: number, listener: RequestListener): Promise<Server[]> {
  const first = await start(port, '127.0.0.1', listener)
  try {
    return [first, await start(portOf(first), '::1', listener)]
  } catch (error) {
    const isTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
    if (!isTaken) return [first] // a computer without IPv6
    await stop(first)
    if (port === 0) return startOnLoopback(0, listener)
    throw error
  }
}

function start(port: number, host: string, listener: RequestListener): Promise<Server> {
  const server = createServer(listener)
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, host, () => resolve(server))
  })
}

function portOf(server: Server): number {
  return (server.address() as AddressInfo).port
}

function stop(server: Server): Promise<void> {
  return new Promise((resolve) => {
    server.close(() => resolve())
    server.closeAllConnections()
  })
}
