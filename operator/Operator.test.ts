// @vitest-environment node
import { createHash } from 'node:crypto'
import { request as httpRequest } from 'node:http'
import { fileURLToPath } from 'node:url'
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { fileAnswer } from './fileAnswer'
import { startOperator } from './startOperator'

const TIME = '/serviziFE/timestamp.do'
/**
 * Written with "/jsonrest" so that a test can strip that part and ask for the same address in its
 * other form.
 */
const DRAWS = '/serviziFE/jsonrest/10emarbo/prossimaRaccoltaFrequenteV2.json'

const appFolder = fileURLToPath(new URL('./resources/code', import.meta.url))
let started: Awaited<ReturnType<typeof startOperator>>

beforeAll(async () => {
  // Port 0 lets the system pick a free port, so the tests read both origins from `started`.
  started = await startOperator({ port: 0, appFolder })
})
afterAll(() => started.close())
// All tests share one running operator; without this reset a clock, fault or document change would
// leak into the next test.
beforeEach(() => started.operator.reset())

const ask = (path: string, options?: RequestInit) => fetch(started.origin + path, options)
const askJson = async (path: string, options?: RequestInit): Promise<unknown> =>
  (await ask(path, options)).json()
const post = (path: string, body: unknown, origin = started.origin) =>
  fetch(origin + path, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })

// Faults of one path are used up in the order they were added. The first counts for two requests,
// so five requests fail and the sixth gets the true answer.
it('lets the next answers of a path fail as asked, then answers truly again', async () => {
  const { operator } = started
  operator.fail(DRAWS, { kind: 'status', status: 409 }, 2)
  operator.fail(DRAWS, { kind: 'text', text: 'no JSON' })
  operator.fail(DRAWS, { kind: 'refusal', esito: 'KO', messaggio: 'CHIUSO' })
  operator.fail(DRAWS, { kind: 'cut' })

  // Both forms of the path draw on the same queue: the second 409 is used up by the short form.
  const withoutJsonrest = DRAWS.replace('/jsonrest', '')
  expect((await ask(DRAWS)).status).toBe(409)
  expect((await ask(withoutJsonrest)).status).toBe(409)
  expect(await (await ask(DRAWS)).text()).toBe('no JSON')
  expect(await askJson(DRAWS)).toEqual({ esito: 'KO', messaggio: 'CHIUSO' })
  // Reading the body belongs to the expectation, because a cut connection may show only after the
  // headers have arrived.
  await expect(ask(DRAWS).then((answer) => answer.text())).rejects.toThrow()
  expect(await askJson(withoutJsonrest)).toMatchObject({ esito: 'OK', messaggio: null })
})

it('is steered by its control addresses', async () => {
  await post('/operator/clock', { now: '2025-12-02T19:30' })
  // The order names Rome time, one hour ahead of UTC in December: 19:30 becomes 18:30Z. The 5000
  // ms leave room for the time between the two requests.
  expect(Number(await askJson(TIME)) - Date.parse('2025-12-02T18:30Z')).toBeLessThan(5000)

  await post('/operator/fail', { path: TIME, kind: 'status', status: 500 })
  expect((await ask(TIME)).status).toBe(500)

  const configurations = '/app/static/configurations.json'
  // The change is merged member by member: `MANUTENZIONE` is replaced, `link` is removed by its
  // null, and `CACHE_VERSION`, which is not named, stays.
  const change = { check_version: { MANUTENZIONE: true, link: null } }
  await post('/operator/document', { name: 'static/configurations.json', change })
  const changed = (await askJson(configurations)) as { check_version: object }
  expect(changed.check_version).toMatchObject({ MANUTENZIONE: true, CACHE_VERSION: { value: 1 } })
  expect(changed.check_version).not.toHaveProperty('link')

  await post('/operator/reset', {})
  expect(await askJson(configurations)).toMatchObject({ check_version: { MANUTENZIONE: false } })
  expect(Math.abs(Number(await askJson(TIME)) - Date.now())).toBeLessThan(5000)
})

// In turn: a date that cannot be read, an unknown kind, a status fault without its number, an
// unknown document and a missing change.
it.each([
  ['clock', { now: 'ieri' }],
  ['fail', { path: TIME, kind: 'rain' }],
  ['fail', { path: TIME, kind: 'status' }],
  ['document', { name: 'static/nothing.json', change: {} }],
  ['document', { name: 'static/configurations.json' }],
])('refuses the order %s %j', async (order, body) => {
  expect((await post(`/operator/${order}`, body)).status).toBe(400)
  // A refused order must leave nothing behind; a half-armed fault would show up here.
  expect((await ask(TIME)).status).toBe(200)
})

it('takes no orders from the pages of others', async () => {
  // `fetch` sends the true host, whatever it is told.
  const from = (origin: string, host = new URL(origin).host) =>
    new Promise<number | undefined>((resolve, reject) => {
      // Node's own `request` sends the `host` header as given, which the cases below depend on.
      const options = { method: 'POST', headers: { origin, host } }
      httpRequest(`${started.origin}/operator/end-sessions`, options, ({ statusCode }) =>
        resolve(statusCode),
      )
        .on('error', reject)
        .end()
    })
  expect(await from(started.origin)).toBe(200)
  expect(await from('http://x.example', new URL(started.origin).host)).toBe(403)
  // Here origin and host agree with each other, so comparing just these two would let the request
  // in; the host itself has to be one of the operator's.
  expect(await from('http://x.example'), 'a name that points at this computer').toBe(403)
})

it('reads what common tools send: JSON without its header, HEAD, a doubled slash', async () => {
  const headers = { 'content-type': 'application/x-www-form-urlencoded' }
  // The header announces a form, yet the body has to be read as JSON for the clock order to find
  // `now`.
  const body = '{"now": "2025-12-02T19:30"}'
  expect((await ask('/operator/clock', { method: 'POST', headers, body })).status).toBe(200)
  expect((await ask(TIME, { method: 'HEAD' })).status).toBe(200)
  // A bare "//" is no valid relative URL and could make a URL parser throw; a plain 404 is
  // expected.
  expect((await ask('//')).status).toBe(404)
})

it('logs requests of both origins without passwords', async () => {
  // One password is nested in JSON and the other, below, is a form field, so masking has to work
  // after either kind of parsing and at any depth.
  await post('/login', { username: 'giulia', inner: { password: 'segreta' } })
  await fetch(`${started.partnerOrigin}/login`, {
    method: 'POST',
    body: new URLSearchParams({ username: 'giulia', password: 'segreta' }),
    headers: { ZEVOReferer: 'x' },
  })
  // Both origins write to one log, oldest first, so the JSON login comes before the partner's.
  // Node gives header names in lower case, hence `zevoreferer`.
  const log = await askJson('/operator/requests?path=/login')
  expect(log).toMatchObject([
    { body: { username: 'giulia', inner: { password: '***' } } },
    { body: { username: 'giulia', password: '***' }, headers: { zevoreferer: 'x' } },
  ])
  expect(JSON.stringify(log)).not.toContain('segreta')
})

it('names the true digest of all code that the app downloads', async () => {
  const document = (await askJson('/app/static/configurations.json')) as {
    configurations: { integrity: { value: Record<string, string> } }
  }
  const digests = Object.entries(document.configurations.integrity.value)
  // Without this check an empty list would skip the loop and the test would pass having compared
  // nothing.
  expect(digests.length).toBeGreaterThan(2)
  for (const [address, digest] of digests) {
    // Resolves the placeholders as `serveCode` does: "{hostResource}x.js" is served at
    // "/app/x.js".
    const path = address.replace('{hostService}', '').replace('{hostResource}', '/app/')
    const code = await (await ask(`${path}?v=1`)).text()
    // Hashes the text as it was received, so a digest that was worked out from any other source
    // would fail.
    expect(digest).toBe(`sha256-${createHash('sha256').update(code).digest('base64')}`)
  }
})

it('serves the app’s files, and nothing outside their folder', async () => {
  const name = '/calcoloMinMax10eMarbo_singola.js'
  const file = await ask(name)
  expect(file.headers.get('content-type')).toContain('text/javascript')
  expect(file.headers.get('content-encoding')).toBe('gzip')
  const etag = file.headers.get('etag') ?? ''
  // Sending the tag back asks whether the file has changed; 304 means that the copy already held
  // is still good.
  const again = await ask(name, { headers: { 'if-none-match': etag } })
  expect(again.status).toBe(304)
  // Calls `fileAnswer` directly, since `fetch` would resolve "/../" before sending and the path
  // would never arrive in this form.
  expect(await fileAnswer(appFolder, '/../configurations.ts')).toBeUndefined()
})

// This is the preflight a browser sends before a cross-origin call with custom headers; the answer
// has to repeat the origin and the header names asked for.
it('lets other origins call with the headers they ask for', async () => {
  const answer = await ask(DRAWS, {
    method: 'OPTIONS',
    headers: { origin: 'http://x.example', 'access-control-request-headers': 'appid,zevoreferer' },
  })
  expect(answer.headers.get('access-control-allow-origin')).toBe('http://x.example')
  expect(answer.headers.get('access-control-allow-headers')).toBe('appid,zevoreferer')
})
