import type {
  GlobalConfigurationName,
  HomeSettingName,
  ServiceName,
  SettingName,
} from './configurationNames'
import { ZEVO_CONFIGURATIONS, type ClientChannel } from './configurations'
import { isRecord } from '../isRecord'
import { readJson } from '../readJson'

/** A setting of the document's `configurations` block: mostly a `value`, sometimes more fields. */
type Setting = Record<string, unknown>

/** What the operator decides for one client channel. */
export interface ChannelVersions {
  min: number
  suggested: number
  updateUrl: string
  updateText: string
  updateSuggested: string
}

/** A block whose members we know by name; the operator may leave any of them out. */
type Block<Name extends string, Member = unknown> = { [Known in Name]?: Member }

/**
 * The operator's configuration document. Only its names are fixed, so that a misspelt one does not
 * compile: a new block is added here, a new key in `configurationNames.ts`. What stands under a name
 * comes from outside and is read by the functions below or by the screen that needs it.
 */
export interface RemoteConfiguration {
  check_version?: Block<
    'MANUTENZIONE' | 'link' | 'CHECK_UPDATE_TIME' | 'CACHE_VERSION' | ClientChannel
  >
  configurations?: Block<SettingName>
  /** The operator chooses the keys. */
  deepLinksMap?: Record<string, DeepLinkEntry>
  services?: Block<ServiceName, Setting>
  banners?: unknown
  tutorials?: unknown

  homeConfigurations?: Block<HomeSettingName>
  profileConfigurations?: unknown
  storesConfigurations?: unknown
  newsInfoConfig?: unknown
  nivarraDetailsConfig?: unknown

  /** This and the next three stand in for a file that does not come. */
  defaultNewsInfoConfigCMS?: unknown
  nivarraDefaultConfigCMS?: unknown
  cameraConfigDefaultCMS?: unknown
  cameraConfigDefaultKdvCMS?: unknown

  /** The home's own file, which the loader adds. */
  HOME_CONFIGURATIONS_CMS?: HomeConfiguration
  /** The store, the news and the Nivarra page add their own files to the copies that they hand on. */
  STORE_CONFIGURATIONS_CMS?: unknown
  NEWS_CONFIGURATIONS?: unknown
  NIVARRA_CONFIGURATION?: unknown
}

/** The sections' settings stand beside these, under the operator's names: `configurationEntry`. */
export interface HomeConfiguration {
  sortComponents?: unknown
  globalConfigurations?: Block<GlobalConfigurationName>
}

export type DeepLinkEntry = Block<
  | 'target'
  | 'game'
  | 'link'
  | 'linkEmbed'
  | 'name'
  | 'options'
  | 'scrollTo'
  | 'disabled'
  | `disabled_${string}`
  // What the app notes when a scanned QR code has opened the entry.
  | 'nativeQrScan'
  | 'tracking'
  | 'trackingStatus'
>

/** Kept here only when the phone has no room for the copy: the app must start all the same. */
let unstored: RemoteConfiguration | null = null

/** Leaves a copy in local storage, for services outside the views. */
export function storeConfiguration(document: RemoteConfiguration): void {
  unstored = null
  try {
    localStorage.setItem(ZEVO_CONFIGURATIONS.nameConfigurationLocalStore, JSON.stringify(document))
  } catch (error) {
    console.warn('The configuration cannot be stored', error)
    unstored = document
  }
}

/** Many ask for the copy, and reading its text takes a while. */
let lastRead: { text: string | null; document: RemoteConfiguration | null } | undefined

export function storedConfiguration(): RemoteConfiguration | null {
  if (unstored) return unstored
  const text = localStorage.getItem(ZEVO_CONFIGURATIONS.nameConfigurationLocalStore)
  if (lastRead?.text !== text) {
    const document = readJson(text)
    lastRead = { text, document: isRecord(document) ? document : null }
  }
  return lastRead.document
}

/** Where a service answers whose addresses stand in a block of their own. */
export function configuredAddress(
  document: RemoteConfiguration | null,
  name: ServiceName,
  field = 'value',
): string | undefined {
  const addresses = document?.services?.[name]?.services
  const address = isRecord(addresses) ? addresses[field] : undefined
  return typeof address === 'string' && address ? address : undefined
}

export function setting(
  document: RemoteConfiguration | null,
  key: SettingName,
): Setting | undefined {
  const configurations = document?.configurations
  const found = isRecord(configurations) ? configurations[key] : undefined
  return isRecord(found) ? found : undefined
}

/** A setting's positive number: a missing one, or a nonsense value, never becomes a timer of 0. */
export function numberSetting(
  document: RemoteConfiguration | null,
  key: SettingName,
  fallback: number,
  field = 'value',
): number {
  const value = setting(document, key)?.[field]
  return typeof value === 'number' && value > 0 ? value : fallback
}

export function textSetting(
  document: RemoteConfiguration | null,
  key: SettingName,
  fallback = '',
): string {
  const value = setting(document, key)?.value
  return typeof value === 'string' || typeof value === 'number' ? String(value) : fallback
}
