import { ZEVO_CONFIGURATIONS } from './configurations'
import { isRecord } from './isRecord'
import { readJson } from './readJson'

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

/**
 * The operator's configuration document. Only its blocks are fixed; what stands inside them comes
 * from outside and is read by the functions below or by the one reader of a block.
 */
export interface RemoteConfiguration {
  check_version?: Record<string, unknown>
  configurations?: Record<string, Setting>
  deepLinksMap?: Record<string, Record<string, unknown>>
  homeConfigurations?: Record<string, unknown>
  HOME_CONFIGURATIONS_CMS?: HomeConfiguration
  services?: Record<string, Setting>
  banners?: unknown
  tutorials?: unknown
  [block: string]: unknown
}

export interface HomeConfiguration {
  sortComponents?: unknown
  globalConfigurations?: Record<string, unknown>
  [section: string]: unknown
}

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

export function storedConfiguration(): RemoteConfiguration | null {
  if (unstored) return unstored
  const document = readJson(localStorage.getItem(ZEVO_CONFIGURATIONS.nameConfigurationLocalStore))
  return isRecord(document) ? document : null
}

export function setting(document: RemoteConfiguration | null, key: string): Setting | undefined {
  const configurations = document?.configurations
  const found = isRecord(configurations) ? configurations[key] : undefined
  return isRecord(found) ? found : undefined
}

/** A setting's positive number: a missing one, or a nonsense value, never becomes a timer of 0. */
export function numberSetting(
  document: RemoteConfiguration | null,
  key: string,
  fallback: number,
  field = 'value',
): number {
  const value = setting(document, key)?.[field]
  return typeof value === 'number' && value > 0 ? value : fallback
}

export function textSetting(
  document: RemoteConfiguration | null,
  key: string,
  fallback = '',
): string {
  const value = setting(document, key)?.value
  return typeof value === 'string' || typeof value === 'number' ? String(value) : fallback
}
