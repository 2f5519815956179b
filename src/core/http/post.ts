/*
 * Sends JSON and form posts through `request`, so a failure rejects the promise and is left to the
 * caller to report.
 */
import type { RequestOptions } from './httpRequest'
import { request } from './request'
import { readXml, type XmlRecord } from './readXml'

const FORM = 'application/x-www-form-urlencoded'

export function postJson(
  url: string,
  data: Readonly<Record<string, unknown>>,
  headers?: Record<string, string>,
): Promise<unknown> {
  const contentType = 'application/json'
  // With the type exactly "json", an answer that is not JSON rejects instead of arriving as text.
  return request({ url, method: 'POST', type: 'json', contentType, data: { ...data }, headers })
}

/** Posts a form to a service that answers in XML. */
export async function postForm(
  url: string,
  fields: Readonly<Record<string, string>>,
): Promise<XmlRecord> {
  const data = formBody(fields)
  return requestXml({ url, method: 'POST', contentType: FORM, data })
}

export async function requestXml(options: RequestOptions): Promise<XmlRecord> {
  // "text" stands last to override the caller's type; otherwise JSON-like text would arrive
  // parsed.
  return readXml(String(await request({ ...options, type: 'text' })))
}

function formBody(fields: Readonly<Record<string, string>>): string {
  // Names go out unencoded and must be form-safe already; { a: 'x y' } gives "a=x%20y".
  return Object.entries(fields)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')
}
