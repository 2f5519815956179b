import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { defaultStoresConfigurations } from './defaultStoresConfigurations'
import { blockAt } from './screenLayout'

/** The store file; null when it cannot be had or says nothing. */
export async function loadStoreDocument(): Promise<object | null> {
  try {
    const document = await fetchDocument(ZEVO_CONFIGURATIONS.storeConfiguration)
    if (!hasMembers(document)) throw new TypeError('the store file is empty')
    return fillHosts(document)
  } catch (error) {
    logInfo('Store', 'StoreConfiguration load Defaut', String(error))
    return null
  }
}

/** What stands in for the store file. There is always one: the cart must stay within reach. */
export function fallbackStoreDocument(remoteConfig: RemoteConfiguration): object {
  const copy = blockAt(remoteConfig.storesConfigurations, 'defaultConfigCMS')
  return hasMembers(copy)
    ? fillHosts(copy)
    : defaultStoresConfigurations().storesConfigurations.defaultConfigCMS
}

function hasMembers(document: unknown): document is object {
  return isRecord(document) && Object.keys(document).length > 0
}
