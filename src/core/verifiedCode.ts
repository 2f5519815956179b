import { sha256 } from '@noble/hashes/sha2.js'
import { ZEVO_CONFIGURATIONS } from './configuration/configurations'
import { askAhead, takeAnswer } from './http/askAhead'
import { isRecord } from './isRecord'
import { setting, storedConfiguration } from './configuration/remoteConfiguration'

interface Verification {
  /** "sha256-" and the Base64 digest; the configuration document's own entry when absent. */
  digest?: string
  /** Addresses whose hosts may serve this code besides the two configured ones. */
  furtherHosts?: readonly string[]
}

/** Fetches a script or style and answers its text, or throws when it may not be used. */
export async function fetchVerifiedScript(
  address: string,
  verification: Verification = {},
): Promise<string> {
  checkAddress(address, verification)
  const response = await takeAnswer(address, () => fetch(address))
  if (!response.ok) throw refusal(address, `status ${response.status}`)
  const bytes = new Uint8Array(await response.arrayBuffer())
  // The browser's own digest is quicker, but it isn't there for pages of every kind of address.
  const digest = window.isSecureContext
    ? await crypto.subtle.digest('SHA-256', bytes)
    : sha256(bytes)
  return verifiedText(address, bytes, new Uint8Array(digest), verification)
}

/** For a script that is soon to be used; it is verified only then. */
export function fetchScriptAhead(address: string): void {
  askAhead(address, async () => {
    checkAddress(address, {})
    return fetch(address)
  })
}

export async function runVerifiedScript(
  address: string,
  verification?: Verification,
): Promise<void> {
  runInGlobalScope(address, await fetchVerifiedScript(address, verification))
}

/** Blocks the page until the script has been fetched and run. */
export function runVerifiedScriptSync(address: string, verification: Verification = {}): void {
  checkAddress(address, verification)
  const request = new XMLHttpRequest()
  request.open('GET', address, false)
  request.overrideMimeType('text/plain; charset=utf-8')
  request.send()
  if (request.status !== 200) throw refusal(address, `status ${request.status}`)
  const bytes = new TextEncoder().encode(request.responseText)
  runInGlobalScope(address, verifiedText(address, bytes, sha256(bytes), verification))
}

/** Imports a module that is one file: it has no address of its own to import others from. */
export async function importVerifiedModule(
  address: string,
  verification?: Verification,
): Promise<Record<string, unknown>> {
  const text = await fetchVerifiedScript(address, verification)
  const blobAddress = URL.createObjectURL(new Blob([text], { type: 'text/javascript' }))
  try {
    return (await import(/* @vite-ignore */ blobAddress)) as Record<string, unknown>
  } finally {
    URL.revokeObjectURL(blobAddress)
  }
}

function checkAddress(address: string, { furtherHosts = [] }: Verification): void {
  const { protocol, hostname, origin } = new URL(address)
  // From where the page itself came, code is as safe as the page: so a phone tries a local build.
  const isTrusted = protocol === 'http:' && (isLoopback(hostname) || origin === location.origin)
  if (protocol !== 'https:' && !isTrusted) {
    throw refusal(address, 'not a secure address')
  }
  const { hostService, hostResource } = ZEVO_CONFIGURATIONS
  const origins = [hostService, hostResource, ...furtherHosts].map((host) => new URL(host).origin)
  if (!origins.includes(origin)) throw refusal(address, 'not a configured host')
}

function isLoopback(hostname: string): boolean {
  return /^(.+\.)?localhost$|^127(\.\d+){3}$|^\[::1\]$/.test(hostname)
}

function verifiedText(
  address: string,
  bytes: Uint8Array,
  actualDigest: Uint8Array,
  { digest }: Verification,
): string {
  const expected = digest ?? configuredDigest(address)
  if (!expected) throw refusal(address, 'no digest is configured')
  const actual = `sha256-${btoa(String.fromCharCode(...actualDigest))}`
  if (actual !== expected) throw refusal(address, `its digest is ${actual}`)
  return new TextDecoder().decode(bytes)
}

function configuredDigest(address: string): unknown {
  const digests = setting(storedConfiguration(), 'integrity')?.value
  return isRecord(digests) ? digests[withoutQuery(address)] : undefined
}

/** A script element of the page, since a strict script evaluated by call keeps its names to itself. */
function runInGlobalScope(address: string, text: string): void {
  const errors: string[] = []
  const keepError = (event: ErrorEvent) => {
    errors.push(event.message)
    event.preventDefault() // it is thrown below
  }
  const script = document.createElement('script')
  script.textContent = text

  addEventListener('error', keepError)
  document.head.append(script)
  removeEventListener('error', keepError)

  script.remove()
  if (errors.length > 0) throw refusal(address, errors.join(', '))
}

function refusal(address: string, reason: string): Error {
  return new Error(`${withoutQuery(address)}: ${reason}`)
}

function withoutQuery(address: string): string {
  return address.replace(/[?#].*$/s, '')
}
