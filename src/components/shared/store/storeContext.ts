import { computed, inject, type ComputedRef, type InjectionKey } from 'vue'
import type { DateTime } from '@/core/dates/dateTime'
import type { RemoteConfiguration } from '@/core/configuration/remoteConfiguration'
import { screenLayout, type ScreenLayout, type StoreScreen } from '@/services/store/screenLayout'
import type { StoreModel } from '@/services/store/StoreModel'

/** What the store's frame gives to everything below it. Its members follow their sources. */
interface StoreContext {
  /** The configuration with the store file as `STORE_CONFIGURATIONS_CMS`; null until both are there. */
  readonly remoteConfig: RemoteConfiguration | null
  /** For the cards of play proposals: when the next Dorabella draw is. */
  readonly storeInstance: { readonly time5eMarboExtration: string }
  readonly storeModel: StoreModel
  readonly timeStampServer: DateTime | null
  readonly marboStreamingActive: boolean
  scrollTop(): void
}

export const STORE_CONTEXT: InjectionKey<StoreContext> = Symbol('store')

/** Only for what is drawn inside the store. */
export function useStore(): StoreContext {
  const store = inject(STORE_CONTEXT)
  if (!store) throw new Error('This component belongs inside the store')
  return store
}

/** The layout of a screen, for `StoreEntries`; null while the store file is on its way. */
export function useStoreLayout(screen: StoreScreen): ComputedRef<ScreenLayout | null> {
  const store = useStore()
  return computed(() => screenLayout(screen, store.remoteConfig))
}
