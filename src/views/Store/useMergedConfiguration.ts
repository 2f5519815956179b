import { computed, onScopeDispose, shallowRef, type ComputedRef } from 'vue'
import { appState } from '@/appState'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { fallbackStoreDocument, loadStoreDocument } from '@/services/store/storeDocument'

/** A shop often has hardly any signal, and the cart's code must not wait for a time-out. */
const PATIENCE_MS = 4_000

/** Loads the store file and adds it to a copy of the configuration; null until both are there. */
export function useMergedConfiguration(): ComputedRef<RemoteConfiguration | null> {
  const storeFile = shallowRef<object | 'awaited' | 'missing'>('awaited')

  const timer = setTimeout(() => (storeFile.value = 'missing'), PATIENCE_MS)
  onScopeDispose(() => clearTimeout(timer))
  void loadStoreDocument().then((document) => {
    clearTimeout(timer)
    storeFile.value = document ?? 'missing'
  })

  return computed(() => {
    const { remoteConfig } = appState
    const file = storeFile.value
    if (!remoteConfig || file === 'awaited') return null
    const STORE_CONFIGURATIONS_CMS = file === 'missing' ? fallbackStoreDocument(remoteConfig) : file
    return { ...remoteConfig, STORE_CONFIGURATIONS_CMS }
  })
}
