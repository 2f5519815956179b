import { ZEVO_CONFIGURATIONS } from '../configuration/configurations'
import { findService } from '../instanceServices'
import { parseXml } from './parseXml'
import { CLIENT } from '../store'

const TIME_OUT_MS = 30_000
const INFO_RESOURCE = /^(\w+:\/\/[^/?#]+)[^?#]*?(\/info\/)/

export interface RequestOptions {
  url: string
  /** "text" and "xml" may stand inside a longer type. Without a type, JSON arrives parsed. */
  type?: string
  method?: string
  contentType?: string
  /** A text goes out as it is, a record as its JSON text. */
  data?: string | object | null
  headers?: Record<string, string>
}

export interface HttpAnswer {
  status: number
  body: unknown
}

type OnSuccess = (body: unknown, answer: HttpAnswer) => void
type OnError = (error: unknown) => void

/**
 * Failures are logged in many places. So this one holds nothing of the request, whose headers and
 * query carry the session, and its text no digits but those of the status, which callers read there.
 */
export class HttpFailure extends Error {
  override readonly name = 'HttpFailure'

  constructor(
    message: string,
    readonly status?: number,
  ) {
    super(message)
  }
}

let isCookieMode = false

/** In cookie mode REST paths are called without "/jsonrest" and without the client's referer. */
export function enableCookie(isEnabled: boolean): void {
  isCookieMode = isEnabled
}

/** The one way to every server. An exception in `onSuccess` reaches `onError`, too. */
export function http__Request(options: RequestOptions): Promise<unknown>
export function http__Request(options: RequestOptions, onSuccess: OnSuccess, onError: OnError): void
export function http__Request(
  options: RequestOptions,
  onSuccess?: OnSuccess,
  onError: OnError = () => {},
): Promise<unknown> | void {
  if (!onSuccess) return requestBody(options)

  requestWithCallbacks(options, onSuccess, onError, addressInAppFolder(options.url)).catch(
    (error: unknown) => console.error('error', error), // thrown by onError itself
  )
}

/** For services that are handed the function when they are created. */
export type HttpRequestFunction = typeof http__Request

async function requestBody(options: RequestOptions): Promise<unknown> {
  const trace = startTrace(options.url)
  try {
    const { body } = await send(options)
    trace.end('success')
    return body
  } catch (error) {
    trace.end('error')
    console.error('error', error)
    throw error
  }
}

async function requestWithCallbacks(
  options: RequestOptions,
  onSuccess: OnSuccess,
  onError: OnError,
  secondAddress?: string,
): Promise<void> {
  const trace = startTrace(options.url)
  let isAnswered = false
  try {
    const answer = await send(options)
    isAnswered = true
    trace.end('success')
    onSuccess(answer.body, answer)
  } catch (error) {
    trace.end('error')
    if (secondAddress && !isAnswered) {
      return requestWithCallbacks({ ...options, url: secondAddress }, onSuccess, onError)
    }
    onError(error)
  }
}

/** Info resources can lie in a folder of their own; the app's folder has them all. */
function addressInAppFolder(address: string): string | undefined {
  return INFO_RESOURCE.test(address) ? address.replace(INFO_RESOURCE, '$1/app$2') : undefined
}

async function send(options: RequestOptions): Promise<HttpAnswer> {
  const { type = '', method = 'GET', data } = options
  const referer = clientReferer(options.url)
  const address = isCookieMode && referer ? options.url.replace('/jsonrest', '') : options.url
  const canHaveBody = !/^(get|head)$/i.test(method)

  const abortion = new AbortController()
  const timer = setTimeout(() => abortion.abort(), TIME_OUT_MS)
  let response: Response
  let text: string
  try {
    response = await fetch(address, {
      method: method.toUpperCase(),
      headers: requestHeaders(options, referer),
      body: canHaveBody && data ? bodyText(data) : undefined,
      signal: abortion.signal,
    })
    text = await response.text()
  } catch {
    throw new HttpFailure(abortion.signal.aborted ? 'Time-out' : 'Network error')
  } finally {
    clearTimeout(timer)
  }

  const { ok, status } = response
  if (!ok) throw new HttpFailure(`Request failed with status code ${status}`, status)
  return { status, body: readBody(text, type) }
}

/** The client's own text, for the game service's REST paths; null before the session is known. */
function clientReferer(address: string): string | null {
  const { origin, pathname } = new URL(address, location.href)
  const isRestPath =
    origin === new URL(ZEVO_CONFIGURATIONS.hostService).origin &&
    pathname.includes('serviziFE/jsonrest/')
  return isRestPath ? CLIENT.ZEVOReferer : null
}

function requestHeaders(
  { type = '', contentType, data, headers = {} }: RequestOptions,
  referer: string | null,
): Record<string, string> {
  const complete = { ...headers }
  if (!('device' in headers)) Object.assign(complete, findService('InfoDevice')?.meta)
  if (referer && !isCookieMode) complete.ZEVOReferer = referer
  if (/text|xml/.test(type)) complete.accept = 'text/plain, */*'
  if (contentType) complete['Content-Type'] = contentType
  else if (data && typeof data === 'object') complete['Content-Type'] = 'application/json'
  return complete
}

function bodyText(data: string | object): string {
  return typeof data === 'string' ? data : JSON.stringify(data)
}

function readBody(text: string, type: string): unknown {
  if (type.includes('text')) return text
  if (type.includes('xml')) return parseXml(text)
  try {
    return JSON.parse(text) as unknown
  } catch {
    if (type === 'json') throw new HttpFailure('NO VALID JSON')
    return text
  }
}

function startTrace(address: string) {
  const trace = findService('FirebaseInstance')?.tracePerf(traceName(address))
  trace?.start()
  return {
    end(outcome: 'success' | 'error') {
      trace?.putAttribute('RESPONSETYPE', outcome)
      trace?.stop()
    },
  }
}

/** The status and detail requests of all purchases of a game share one trace. */
function traceName(address: string): string {
  const [path = ''] = address.split('?')
  const purchaseRequest = ['statoSchedina', 'dettaglioSchedina'].find((name) => path.includes(name))
  if (!purchaseRequest) return path
  return `${path.slice(0, path.indexOf(purchaseRequest))}${purchaseRequest}/idTransazione.json`
}
