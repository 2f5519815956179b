/*
 * Drives the request function against a faked `fetch` and checks both sides of it: the address,
 * headers and body that go out, and the callback or promise that ends the request. `outcome` turns
 * the callback form into one value, and `sent` reads back what a given call to the server held.
 * The referer and the cookie mode are shared by the whole module, so they are reset after each
 * test.
 */
import { inspect } from 'node:util'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { expectConsole } from '@/testing/expectConsole'
import { stubService } from '@/testing/stubService'
import { ZEVO_CONFIGURATIONS } from '../configuration/configurations'
import { enableCookie, http__Request, type RequestOptions } from './httpRequest'
import { CLIENT } from '../store'

const { hostService, hostResource } = ZEVO_CONFIGURATIONS
const restAddress = `${hostService}/serviziFE/jsonrest/marbo/postLogon.json?_=1`
const server = vi.fn<typeof fetch>()

/** Sends in the callback form and tells which callback ran with what. */
function outcome(options: RequestOptions, onSuccess: (body: unknown) => void = () => {}) {
  // A promise settles once, so the first callback to run decides the outcome.
  return new Promise<unknown[]>((resolve) =>
    http__Request(
      options,
      (body, { status }) => {
        // Runs before `resolve`: if it throws, the promise is still open and the error callback
        // can settle it.
        onSuccess(body)
        resolve(['success', body, status])
      },
      (error) => resolve(['error', error instanceof Error ? error.message : error]),
    ),
  )
}

function sent(call = 0) {
  const [address, { method, headers, body } = {}] = server.mock.calls[call] ?? []
  return { address, method, headers, body }
}

beforeEach(() => {
  // Each call needs a new `Response`, as a body can be read only once. The reset also drops
  // answers that an earlier test queued and left unused.
  server.mockReset().mockImplementation(async () => new Response('{"esito":"OK"}'))
  vi.stubGlobal('fetch', server)
})
afterEach(() => {
  enableCookie(false)
  CLIENT.ZEVOReferer = null
})

it.each([
  ['json', '{"a":1}', ['success', { a: 1 }, 200]],
  ['json', '<p>', ['error', 'NO VALID JSON']],
  ['text', '{"a":1}', ['success', '{"a":1}', 200]],
  ['text/xml', '<a/>', ['success', '<a/>', 200]],
  [undefined, '{"a":1}', ['success', { a: 1 }, 200]],
  [undefined, '<p>', ['success', '<p>', 200]],
])('reads an answer of type %s: %s', async (type, text, expected) => {
  // Without a type, the text is parsed if it is JSON and handed out as it is otherwise; with
  // `json`, the same `<p>` is an error. `text/xml` stays a text, unlike `xml` in the next test.
  server.mockImplementation(async () => new Response(text))
  expect(await outcome({ url: restAddress, type })).toEqual(expected)
})

it('hands out XML as a document', async () => {
  server.mockImplementation(
    async () => new Response('<rivenditori><rivenditore codice="7"/></rivenditori>'),
  )
  const [, body] = await outcome({ url: hostResource, type: 'xml' })
  expect((body as XMLDocument).querySelector('rivenditore')?.getAttribute('codice')).toBe('7')
})

describe('the client referer', () => {
  const own = { ZEVOReferer: 'own', device: 'd' }

  // The third foreign address begins with the whole of `hostService`, so comparing only the
  // beginning of the address would give the referer to another host.
  it.each([
    [
      'replaces the own one on REST paths',
      restAddress,
      'client',
      { ...own, ZEVOReferer: 'client' },
    ],
    ['is missing before the session is known', restAddress, null, own],
    ['stays away from other hosts', `https://other.example/serviziFE/jsonrest/a`, 'client', own],
    [
      'stays away from hosts whose name begins alike',
      `${hostService}.other.example/serviziFE/jsonrest/a`,
      'client',
      own,
    ],
    ['stays away from other paths', `${hostService}/serviziFE/timestamp.do`, 'client', own],
  ])('%s', async (_, url, referer, headers) => {
    CLIENT.ZEVOReferer = referer
    await outcome({ url, headers: own })
    expect(sent()).toMatchObject({ address: url, headers })
  })

  // Cookie mode alone changes nothing. Once the referer is known as well, `/jsonrest` drops out of
  // the path and the caller's own referer stays.
  it('gives way to the shorter path in cookie mode', async () => {
    enableCookie(true)
    await outcome({ url: restAddress, headers: own })
    CLIENT.ZEVOReferer = 'client'
    await outcome({ url: restAddress, headers: own })
    expect(sent(0)).toMatchObject({ address: restAddress, headers: own })
    expect(sent(1)).toMatchObject({
      address: `${hostService}/serviziFE/marbo/postLogon.json?_=1`,
      headers: own,
    })
  })
})

it('adds the device headers unless the caller names a device', async () => {
  // The device's `token` wins over the caller's `other`, while the unrelated `id` is kept. A
  // caller that names a `device` gets none of these four headers, not even those it left out.
  const meta = { appid: 'ZEVO_1', token: 'fcm', os_version: '14', device: 'Pixel 7' }
  stubService('InfoDevice', { meta })
  await outcome({ url: hostResource, headers: { token: 'other', id: '1' } })
  await outcome({ url: hostResource, headers: { device: 'own' } })
  expect(sent(0).headers).toEqual({ ...meta, id: '1' })
  expect(sent(1).headers).toEqual({ device: 'own' })
})

it('sends texts as they are, records as JSON, and no empty body', async () => {
  const post = { url: hostResource, method: 'post' }
  await outcome({ ...post, data: 'a=1&b=2' })
  await outcome({ ...post, data: { mese: 12 }, contentType: 'application/json' })
  await outcome({ ...post, data: '' })
  expect([0, 1, 2].map((call) => sent(call).body)).toEqual(['a=1&b=2', '{"mese":12}', undefined])
})

it('asks once more for an info resource, in the folder of the app', async () => {
  const answers = (...statuses: number[]) =>
    statuses.forEach((status) => server.mockResolvedValueOnce(new Response('{}', { status })))

  // The queued answers are used up in order: the first address gets the 500, the repeated request
  // the 200.
  answers(500, 200)
  // The folder name also stands in the host and in the query, and only the one at the start of the
  // path may change.
  const address = 'https://msite.brivana.example:8443/msite/info/data/a.json?path=/msite/info/'
  expect(await outcome({ url: address })).toEqual(['success', {}, 200])
  expect(sent(1).address).toBe(
    'https://msite.brivana.example:8443/app/info/data/a.json?path=/msite/info/',
  )

  // The second attempt is the last: its 404 is reported and the queued 200 is never fetched. With
  // the two calls before, that makes four.
  answers(500, 404, 200)
  expect(await outcome({ url: `${hostResource}info/a.json` })).toEqual([
    'error',
    'Request failed with status code 404',
  ])
  expect(server).toHaveBeenCalledTimes(4)
})

it('hands an exception of the success callback to the error callback', async () => {
  const url = `${hostResource}info/a.json`
  // The server has answered well here, so the failure comes from the callback alone. It must not
  // count as a failed request and be sent again, although the address is one that is otherwise
  // tried twice.
  const failing = () => {
    throw new TypeError('no list')
  }
  expect(await outcome({ url }, failing)).toEqual(['error', 'no list'])
  expect(server).toHaveBeenCalledTimes(1)
})

it('gives up after 30 seconds', async () => {
  vi.useFakeTimers()
  // This server never answers; its promise ends only when the request's own signal aborts it. The
  // caller must then read `Time-out`, not the `aborted` of the rejection.
  server.mockImplementation(
    (_, options) =>
      new Promise((_resolve, reject) =>
        options?.signal?.addEventListener('abort', () => reject(new Error('aborted'))),
      ),
  )
  const settled = vi.fn()
  const late = outcome({ url: restAddress }).then(settled)
  // One millisecond short of the limit nothing may have settled; the next one completes the
  // 30,000.
  await vi.advanceTimersByTimeAsync(29_999)
  expect(settled).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  await late
  expect(settled).toHaveBeenCalledWith(['error', 'Time-out'])
})

it('fails without a word of what was sent, in the promise form, too', async () => {
  server.mockImplementation(async () => new Response('', { status: 410 }))
  // The pattern is anchored at both ends, so an address or header added to the logged line would
  // fail it.
  expectConsole('error', /^error HttpFailure: Request failed with status code 410$/)
  const secret = 'tok123'
  // The secret goes out twice, in the query and in a header, since either could end up in the
  // error.
  const request = { url: `${restAddress}&token=${secret}`, headers: { ZEVOReferer: secret } }
  const failure: unknown = await http__Request(request).catch((error: unknown) => error)
  expect(failure).toMatchObject({ status: 410 })
  // `showHidden` also lists properties that are not enumerable, where an attached request could go
  // unnoticed.
  expect(inspect(failure, { showHidden: true })).not.toContain(secret)
})

it('times each request under one name per kind of purchase request', async () => {
  // All three trace methods write to one list, so the order is checked too: the result must be set
  // before the trace stops.
  const calls: string[] = []
  const tracePerf = (name: string) => ({
    start: () => calls.push(`start ${name}`),
    putAttribute: (attribute: string, value: string) => calls.push(`${attribute} ${value}`),
    stop: () => calls.push('stop'),
  })
  stubService('FirebaseInstance', { tracePerf })
  // Only the first request fails; the second falls back to the `OK` answer set up before each
  // test.
  server.mockResolvedValueOnce(new Response('', { status: 500 }))
  // The `77` is replaced by a fixed word, or every ticket would get a trace name of its own. The
  // query is cut off for the same reason.
  await outcome({ url: 'https://a.example/marbo/statoSchedina/77.json?_=1' })
  await outcome({ url: 'https://a.example/b.json?_=1' })
  expect(calls).toEqual([
    'start https://a.example/marbo/statoSchedina/idTransazione.json',
    'RESPONSETYPE error',
    'stop',
    'start https://a.example/b.json',
    'RESPONSETYPE success',
    'stop',
  ])
})
