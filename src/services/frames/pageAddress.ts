import { appState } from '@/appState'
import type { ServiceName } from '@/core/configuration/configurationNames'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import type { DeepLinkEntry } from '@/core/configuration/remoteConfiguration'
import { frameAddress } from '@/core/safeAddresses'
import { deviceToken } from '@/services/tracking/userValues'
import { originOf } from './originOf'

/** The setting that says where a partner's pages stand. */
export function serviceSetting(name: ServiceName): Readonly<Record<string, unknown>> {
  return appState.remoteConfig?.services?.[name] ?? {}
}

/** Where the operator has configured a partner's pages to begin. */
export function configuredPage(name: ServiceName, field = 'value'): string | undefined {
  const address = serviceSetting(name)[field]
  return typeof address === 'string' && originOf(address) ? address : undefined
}

/** The page of a deep-link entry, which may have one of its own for the iPhone. */
export function linkedPage({ link, linkEmbed }: DeepLinkEntry): string | undefined {
  const address = (ZEVO_CONFIGURATIONS.channel === 'APP_IOS' && linkEmbed) || link
  return typeof address === 'string' && frameAddress(address) ? address : undefined
}

/**
 * A page that the partner or a banner names, as long as it stands beside the configured ones: it
 * opens with the player's session. Undefined for everything else.
 */
export function partnerPage(url: unknown, ...configured: string[]): string | undefined {
  if (typeof url !== 'string' || !url) return undefined
  try {
    const { href } = new URL(url, configured[0])
    if (configured.some((page) => originOf(page) === originOf(href))) return href
  } catch {
    // no address at all
  }
  console.warn('[frames] a page of another site is refused')
  return undefined
}

/** Of what stands in a page's own query, only the named parameters that have a value stay. */
export function keepParameters(page: string, names: readonly string[]): string {
  const url = new URL(page)
  const kept = names.map((name) => [name, url.searchParams.get(name) ?? ''])
  url.search = String(new URLSearchParams(kept.filter(([, value]) => value)))
  return url.href
}

/** Adds to the query, which stays as it is written; what is empty stays out. */
export function addParameters(
  page: string,
  parameters: Readonly<Record<string, string | number | null | undefined>>,
): string {
  const url = new URL(page)
  const added = new URLSearchParams()
  for (const [name, value] of Object.entries(parameters)) {
    if (value) added.append(name, String(value))
  }
  url.search = [url.search.slice(1), String(added)].filter(Boolean).join('&')
  return url.href
}

/** What every partner's page learns of the app. */
export function appParameters() {
  const version = appState.remoteConfig?.check_version?.CACHE_VERSION
  const cacheVersion = isRecord(version) ? String(version.value ?? '') : ''
  const { appVersion, context } = ZEVO_CONFIGURATIONS
  return { cacheVersion, context, tokenapp: deviceToken(), appVersion }
}
