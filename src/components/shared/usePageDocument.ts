import { computed, onScopeDispose, shallowRef } from 'vue'
import { appState } from '@/appState'
import { fillHosts } from '@/core/configuration/hostPlaceholders'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'

export type PageDocument = Record<string, unknown>

/**
 * The file by which the operator arranges a screen. Its copy in the configuration document stands in
 * when it cannot be had. At a start on the screen's address both are still to come.
 */
export function usePageDocument(
  address: string,
  copy: 'defaultNewsInfoConfigCMS' | 'nivarraDefaultConfigCMS',
) {
  const file = shallowRef<PageDocument | 'awaited' | 'missing'>('awaited')

  const page = computed<PageDocument | 'awaited' | 'missing'>(() => {
    const { remoteConfig } = appState
    if (!remoteConfig || file.value === 'awaited') return 'awaited'
    const document = file.value === 'missing' ? remoteConfig[copy] : file.value
    return isRecord(document) ? fillHosts(document) : 'missing'
  })

  let latest = 0
  async function load() {
    const request = ++latest
    file.value = 'awaited'
    const document = await fetchDocument(address).catch((error: unknown) => {
      console.warn('page document', String(error))
    })
    if (request === latest) file.value = isRecord(document) ? document : 'missing'
  }
  onScopeDispose(() => latest++)

  return { page, load }
}
