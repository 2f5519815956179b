import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ZEVO_CONFIGURATIONS } from './configuration/configurations'
import { loadScriptSync } from './utils/scripts'
import { fetchVerifiedScript } from './verifiedCode'

const { hostService, hostResource } = ZEVO_CONFIGURATIONS
const text = 'var answer = "perché no"'
const digest = 'sha256-0QiWwsVCXJjzlFqgfMntMFzsbb2IJsQkZznZMhn9K3U='
const download = vi.fn<typeof fetch>()

beforeEach(() => {
  vi.stubGlobal(
    'fetch',
    download.mockReset().mockImplementation(async () => new Response(text)),
  )
})
afterEach(() => {
  vi.unstubAllGlobals()
  localStorage.clear()
})

it.each([
  [`${hostService}.evil.example/a.js`],
  [`https://evil.example/${hostService}/a.js`],
  [`${hostService.replace('//', '//user@evil.example:443/')}/a.js`],
  [`${hostService.replace('https:', 'http:')}/a.js`],
  ['data:text/javascript,1'],
  ['/a.js'],
])('does not even fetch %s', async (address) => {
  await expect(fetchVerifiedScript(address, { digest })).rejects.toThrow()
  expect(download).not.toHaveBeenCalled()
})

it('takes further hosts from its caller, on a loopback address without HTTPS', async () => {
  const address = 'http://127.0.0.1:4174/player.js'
  await expect(fetchVerifiedScript(address, { digest })).rejects.toThrow(/not a configured host/)
  const furtherHosts = ['http://127.0.0.1:4174/']
  expect(await fetchVerifiedScript(address, { digest, furtherHosts })).toBe(text)
  await expect(
    fetchVerifiedScript('http://videos.example/player.js', {
      digest,
      furtherHosts: ['http://videos.example'],
    }),
  ).rejects.toThrow(/not a secure address/)
})

it('takes code from where the page has come from, also without HTTPS', async () => {
  const { origin } = location
  vi.spyOn(ZEVO_CONFIGURATIONS, 'hostService', 'get').mockReturnValue(origin)
  expect(await fetchVerifiedScript(`${origin}/a.js`, { digest })).toBe(text)
})

it('compares the digest with the one of the configuration document', async () => {
  const address = `${hostResource}static/module.js`
  await expect(fetchVerifiedScript(`${address}?v=3`)).rejects.toThrow(/no digest/)

  const integrity = { value: { [address]: digest } }
  localStorage.setItem('ZEVOConfiguration', JSON.stringify({ configurations: { integrity } }))
  expect(await fetchVerifiedScript(`${address}?v=3`)).toBe(text)

  download.mockResolvedValue(new Response(`${text} `))
  await expect(fetchVerifiedScript(`${address}?v=3`)).rejects.toThrow(/its digest is/)
  download.mockResolvedValue(new Response(text, { status: 404 }))
  await expect(fetchVerifiedScript(`${address}?v=3`)).rejects.toThrow(/status 404/)
})

it('reports a refused script to the blocking caller', () => {
  const onSuccess = vi.fn()
  const onFailure = vi.fn()
  loadScriptSync('https://evil.example/a.js', onSuccess, onFailure, digest)
  expect(onFailure).toHaveBeenCalledExactlyOnceWith('https://evil.example/a.js', 'KO')
  expect(onSuccess).not.toHaveBeenCalled()
})
