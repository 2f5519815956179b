import type { IncomingMessage, ServerResponse } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import { gzipSync } from 'node:zlib'
import { json, text, toAnswer, type Answer } from './answers'
import { fileAnswer } from './fileAnswer'
import type { Fault } from './Faults'
import type { Operator } from './Operator'
import type { OperatorRequest } from './OperatorRequest'
import type { Site } from './Site'

const LONGEST_BODY = 5_000_000

interface Served {
  site: Site
  /** By the path that they stand under. */
  fileFolders: Record<string, string>
  /** Orders come only to this computer's own names. */
  isLocal: boolean
}

/** Handles the requests of one origin: its registered addresses first, then the folders' files. */
export function serve(operator: Operator, served: Served) {
  return async (incoming: IncomingMessage, response: ServerResponse) => {
    allowOtherOrigins(incoming, response)
    if (incoming.method === 'OPTIONS') return response.writeHead(204).end()

    try {
      const request = await readRequest(incoming)
      const answer = await answerRequest(operator, served, request)
      if (answer) send(incoming, response, answer)
      else cutOff(response)
    } catch (error) {
      console.error(`${incoming.method} ${incoming.url}`, error)
      send(incoming, response, text('The operator failed; see its console.', 500))
    }
  }
}

/**
 * In the middle of the answer. Before its first byte a browser would take the connection for a stale
 * one and send the request again by itself, a POST too, and the app would learn nothing.
 */
function cutOff(response: ServerResponse) {
  response.writeHead(200, { 'content-length': 2 }).write('{', () => response.destroy())
}

/** Undefined when the connection is to be cut. */
async function answerRequest(
  operator: Operator,
  { site, fileFolders, isLocal }: Served,
  request: OperatorRequest,
): Promise<Answer | undefined> {
  const carryOut = async () => {
    const route = site.find(request.method, request.path)
    if (route) return toAnswer(await route.handler({ ...request, params: route.params }))
    if (request.method === 'GET') {
      const file = await findFile(fileFolders, request.path)
      if (file) return file
    }
    return text(`Nothing answers ${request.method} ${request.path}`, 404)
  }

  if (request.path.startsWith('/operator/')) {
    return isFromElsewhere(request, isLocal) ? text('Orders come from /operator/', 403) : carryOut()
  }
  operator.requests.add(request, operator.clock.now())
  const fault = operator.faults.take(request.path)
  return fault ? answerWithFault(fault, carryOut) : carryOut()
}

const OWN_NAMES = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/

/**
 * Any other page that is open in the same browser could send orders, too: from its own origin, or
 * from a name that it has pointed at this computer.
 */
function isFromElsewhere(
  { headers: { origin, host = '' } }: OperatorRequest,
  isLocal: boolean,
): boolean {
  if (isLocal && !OWN_NAMES.test(host)) return true
  return origin !== undefined && origin.split('//')[1] !== host // the operator may stand behind HTTPS
}

async function answerWithFault(
  fault: Fault,
  carryOut: () => Promise<Answer>,
): Promise<Answer | undefined> {
  switch (fault.kind) {
    case 'status':
      return text('', fault.status)
    case 'cut':
      if (fault.afterwards) await carryOut()
      return undefined
    case 'late':
      await wait(fault.delayMs, undefined, { ref: false })
      return carryOut()
    case 'text':
      return text(fault.text)
    case 'data':
      return json(fault.data)
    case 'refusal':
      return json({ esito: fault.esito ?? 'OK', messaggio: fault.messaggio ?? null })
  }
}

async function findFile(fileFolders: Record<string, string>, path: string) {
  for (const [prefix, folder] of Object.entries(fileFolders)) {
    if (!path.startsWith(prefix)) continue
    const file = await fileAnswer(folder, path.slice(prefix.length - 1))
    if (file) return file
  }
  return undefined
}

async function readRequest(incoming: IncomingMessage): Promise<OperatorRequest> {
  const { method = 'GET' } = incoming
  const url = new URL(`http://operator${incoming.url}`)
  const headers = Object.fromEntries(
    Object.entries(incoming.headers).map(([name, value]) => [name, String(value)]),
  )
  const body = readBody(await readText(incoming), headers['content-type'] ?? '')
  return {
    method: method === 'HEAD' ? 'GET' : method, // Node leaves the body out
    path: url.pathname,
    params: {},
    query: Object.fromEntries(url.searchParams),
    headers,
    body,
    fields: typeof body === 'object' && body !== null ? { ...body } : {},
  }
}

async function readText(incoming: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = []
  let length = 0
  for await (const chunk of incoming as AsyncIterable<Buffer>) {
    length += chunk.length
    if (length > LONGEST_BODY) throw new RangeError('the body is too long')
    chunks.push(chunk)
  }
  return Buffer.concat(chunks).toString('utf8')
}

/** JSON comes first, as `curl -d` calls everything a form. */
function readBody(body: string, contentType: string): unknown {
  if (body === '') return undefined
  try {
    return JSON.parse(body) as unknown
  } catch {
    const isForm = contentType.includes('form-urlencoded')
    return isForm ? Object.fromEntries(new URLSearchParams(body)) : body
  }
}

function allowOtherOrigins(incoming: IncomingMessage, response: ServerResponse) {
  const { origin } = incoming.headers
  if (!origin) return
  response.setHeader('access-control-allow-origin', origin)
  response.setHeader('access-control-allow-credentials', 'true')
  response.setHeader('vary', 'origin, accept-encoding')
  if (incoming.method !== 'OPTIONS') return
  response.setHeader('access-control-allow-methods', 'GET, POST, PUT, DELETE')
  response.setHeader(
    'access-control-allow-headers',
    incoming.headers['access-control-request-headers'] ?? '',
  )
  response.setHeader('access-control-max-age', '600')
}

const WORTH_PACKING = /^(text|application)\/|svg/

/** The files, by their etag: every browser that a test opens asks for the whole app. */
const packedFiles = new Map<string, Buffer>()

function pack(body: Buffer, etag: string | undefined): Buffer {
  if (!etag) return gzipSync(body)
  const packed = packedFiles.get(etag) ?? gzipSync(body)
  packedFiles.set(etag, packed)
  return packed
}

function send(incoming: IncomingMessage, response: ServerResponse, answer: Answer) {
  const { etag } = answer.headers
  if (etag && incoming.headers['if-none-match'] === etag) {
    response.writeHead(304, answer.headers).end()
    return
  }
  const body = Buffer.from(answer.body)
  const isPacked =
    body.length > 1000 &&
    WORTH_PACKING.test(answer.contentType) &&
    /\bgzip\b/.test(String(incoming.headers['accept-encoding']))
  const sent = isPacked ? pack(body, etag) : body
  response.writeHead(answer.status, {
    'content-type': answer.contentType,
    'content-length': sent.length,
    ...(isPacked && { 'content-encoding': 'gzip' }),
    ...answer.headers,
  })
  response.end(sent)
}
