import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { defaultStoresConfigurations } from './defaultStoresConfigurations'
import { visibleEntries, type StoreEntry } from './storeEntry'

/** Where each screen finds its member in `storesConfigurations`. */
const MEMBER_PATHS = {
  HomeStore: ['HomeStore'],
  Favorite: ['Favorite'],
  MyCart: ['MyCart'],
  MyArchive: ['MyArchive'],
  PuntoVendita: ['MyArchive', 'PuntoVendita'],
  ArchivioGiochiMarbo: ['MyArchive', 'Online', 'ArchivioGiochiMarbo'],
  ArchivioNivarra: ['MyArchive', 'Online', 'ArchivioNivarra'],
} as const

export type StoreScreen = keyof typeof MEMBER_PATHS

export interface ScreenLayout {
  /** What the screen draws, in this order. */
  components: StoreEntry[]
  config?: unknown
  pageOptions?: unknown
}

/**
 * The operator's layout of a screen with the store file's changes, or else the built-in one as it
 * stands, hidden entries included. Null as long as the merged configuration is.
 */
export function screenLayout(
  screen: StoreScreen,
  remoteConfig: RemoteConfiguration | null | undefined,
): ScreenLayout | null {
  if (!remoteConfig) return null
  const layout = configuredLayout(screen, remoteConfig)
  if (layout) return layout

  logInfo(screen, 'load default config')
  const { storesConfigurations } = defaultStoresConfigurations()
  return blockAt(storesConfigurations, ...MEMBER_PATHS[screen]) as unknown as ScreenLayout
}

/** The record at the end of a path through a document from outside, if there is one. */
export function blockAt(document: unknown, ...path: string[]): Record<string, unknown> | undefined {
  const found = path.reduce((block, name) => (isRecord(block) ? block[name] : undefined), document)
  return isRecord(found) ? found : undefined
}

function configuredLayout(
  screen: StoreScreen,
  { storesConfigurations, STORE_CONFIGURATIONS_CMS: storeFile }: RemoteConfiguration,
): ScreenLayout | undefined {
  const member = blockAt(storesConfigurations, ...MEMBER_PATHS[screen])
  if (!member) return undefined
  const layout = screen === 'HomeStore' ? { ...member, ...blockAt(storeFile, screen) } : member
  if (!Array.isArray(layout.components)) return undefined

  const components = visibleEntries(layout.components)
  if (screen !== 'Favorite') return { ...layout, components }

  const changes = blockAt(storeFile, 'View', screen)
  return changes && { ...layout, components: components.map((entry) => changed(entry, changes)) }
}

function changed(entry: StoreEntry, changes: Record<string, unknown>): StoreEntry {
  const change = blockAt(changes, entry.componentName)
  return change ? { ...entry, config: { ...entry.config, ...change } } : entry
}
