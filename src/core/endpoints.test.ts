/*
 * Checks that the address table is built from the configured hosts: it stubs them, loads the
 * module afresh and holds each string of the table against one pattern.
 */
import { afterEach, expect, it, vi } from 'vitest'

afterEach(() => vi.unstubAllEnvs())

function addressesOf(table: object): string[] {
  return Object.values(table).flatMap((entry: string | object) =>
    typeof entry === 'string' ? [entry] : addressesOf(entry),
  )
}

it('follows the configured hosts with every address', async () => {
  vi.stubEnv('VITE_HOST_SERVICE', 'https://games.test')
  vi.stubEnv('VITE_RESOURCE_SITE', 'https://resources.test')
  vi.stubEnv('VITE_SCRATCH_TICKET_SITE', 'https://tickets.test')
  vi.stubEnv('VITE_VERIFICATION_HOST', 'https://verify.test')
  vi.stubEnv('VITE_DRAW_INFORMATION_SITE', 'https://draws.test')
  // The table is computed while its module loads, so a cached copy would keep the earlier hosts.
  vi.resetModules()
  const { ZEVO_SERVICES } = await import('./endpoints')

  const wellFormed =
    /^https:\/\/(games|resources|tickets|verify|draws)\.test(\/[\w$%@.-]+)*\/?(\?.+)?$/
  // Comparing with an empty list makes a failure print the malformed addresses themselves.
  expect(addressesOf(ZEVO_SERVICES).filter((address) => !wellFormed.test(address))).toEqual([])
  expect(ZEVO_SERVICES.DIECIEMARBO.HAPPY_HOUR).toBe(
    'https://games.test/serviziFE/jsonrest/10emarbo/get10eMarboHH.json',
  )
  expect(ZEVO_SERVICES.ZEVO.VINCITE_RIVENDITORI_STATIC).toBe(
    'https://resources.test/app/static/importiPerRivenditore.json',
  )
})
