// @vitest-environment node
import { connect } from 'node:net'
import { networkInterfaces } from 'node:os'
import { expect, it } from 'vitest'
import { startOperator } from './startOperator'

/**
 * IPv6 addresses with a scope id are link-local and cannot be reached without naming their
 * interface, so they are left out.
 */
const OWN_ADDRESSES = Object.values(networkInterfaces())
  .flatMap((addresses) => addresses ?? [])
  .filter(({ scopeid }) => !scopeid)

const NETWORK_ADDRESS =
  OWN_ADDRESSES.find(({ family, internal }) => family === 'IPv4' && !internal)?.address ??
  'localhost'

/**
 * Resolves to true or false and does not reject: a refused connection is an expected result here.
 * The socket is destroyed either way, so that no open connection is left behind.
 */
function isHeard(address: string, origin: string): Promise<boolean> {
  const socket = connect(Number(new URL(origin).port), address)
  return new Promise<boolean>((resolve) => {
    socket.once('connect', () => resolve(true)).once('error', () => resolve(false))
  }).finally(() => socket.destroy())
}

// Each row holds the title, the host passed to startOperator and the host name expected in both
// origins.
it.each([
  ['on both loopback addresses and nowhere else', undefined, 'localhost'],
  ['on the host that it is given', '127.0.0.1', '127.0.0.1'],
  ['on the whole network when asked to', '0.0.0.0', NETWORK_ADDRESS],
])('listens %s', async (_, host, name) => {
  const { origin, partnerOrigin, close } = await startOperator({ port: 0, host, appFolder: '.' })
  try {
    for (const site of [origin, partnerOrigin]) {
      expect(new URL(site).hostname).toBe(name)
      for (const { address, family } of OWN_ADDRESSES) {
        const isNamed = (host ? [host] : ['127.0.0.1', '::1']).includes(address)
        expect(await isHeard(address, site), address).toBe(
          host === '0.0.0.0' ? family === 'IPv4' : isNamed,
        )
      }
    }
  } finally {
    // Runs after a failed expectation too, so that no server keeps its port.
    await close()
  }
})
