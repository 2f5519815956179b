import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { PlatformName } from '@/core/constants'
import { listOf, textOf, type XmlRecord } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import type { Retailer } from '@/core/store'

/** Reads the retailer list; an element that names no retailer is left out. */
export function readRetailers(document: XmlRecord): Retailer[] {
  if (!('rivenditori' in document)) throw new TypeError('no retailer list')
  const { rivenditori } = document
  const elements: readonly unknown[] = isRecord(rivenditori) ? listOf(rivenditori.rivenditore) : []
  return elements.filter(isRetailer)
}

/** Reads a retailer that was stored as JSON text. */
export function readStoredRetailer(text: string): Retailer {
  let stored: unknown
  try {
    stored = JSON.parse(text)
  } catch {
    // the parser's own error quotes the text, which names the player
  }
  if (!isRetailer(stored)) throw new TypeError('unreadable retailer')
  return stored
}

function isRetailer(value: unknown): value is Retailer {
  return isRecord(value) && typeof value.codice === 'string' && value.codice !== ''
}

export function findRetailer(
  retailers: readonly Retailer[] | null | undefined,
  code: string,
): Retailer | null {
  return retailers?.find(({ codice }) => codice === code) ?? null
}

export function isOffered({ _enabled }: Retailer): boolean {
  return textOf(_enabled) === '1'
}

/** The id by which the services know the retailer: its code without the suffix. */
export function vendorIdOf({ codice }: Retailer): string {
  return codice.split('::')[0] ?? codice
}

/** The names of the retailer's platforms, in the order in which the player is logged in on them. */
export function platformsOf({ game }: Retailer): string[] {
  return textOf(game).trim().split('-')
}

export function isPlatform(name: unknown): name is PlatformName {
  return name === 'ZEVO' || name === 'SCF' || name === 'KDV'
}

/** Where each platform's services stand in the retailer's record. */
const SERVICE_BLOCKS = { SCF: 'scfLogIn', KDV: 'kdvLogIn' } as const

/** The address of a retailer's service, for the client that asks. Throws when it offers none. */
export function serviceAddress(
  retailer: Retailer,
  service: 'login_url' | 'saldo_url' | 'logout_url',
  platform: PlatformName = 'ZEVO',
): string {
  const block = platform === 'ZEVO' ? retailer : retailer[SERVICE_BLOCKS[platform]]
  const address = isRecord(block) ? textOf(block[service]) : ''
  if (!address) throw new TypeError(`the retailer has no ${service} for ${platform}`)
  if (!address.includes('{client}')) return address
  return address.replace('{client}', 'vororevedad').replace('{version}', '1.6')
}

/** Whether the retailer's pages open outside the app instead of in the login view's frame. */
export function opensPagesOutside(retailer: Retailer | null): boolean {
  return ZEVO_CONFIGURATIONS.channel === 'APP_IOS' && Boolean(retailer?.migrazione_external_APP_IOS)
}
