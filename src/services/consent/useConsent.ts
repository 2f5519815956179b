import { watch } from 'vue'
import { appState } from '@/appState'
import { useBus } from '@/core/events/viewBus'
import { ConsentFlow } from './ConsentFlow'

declare module '@/core/events/viewBus' {
  interface ViewEvents {
    OPEN_ONETRUST_PRIVACY: []
  }
}

/** For the root view: asks for consent as soon as the app can be used. */
export function useConsent(): void {
  let flow: ConsentFlow | undefined

  watch(
    () => (appState.allLoaded && !appState.forceUpdate ? appState.remoteConfig : null),
    (document) => {
      if (!document || flow) return
      flow = new ConsentFlow(document)
      void flow.run()
    },
    { immediate: true },
  )
  useBus('OPEN_ONETRUST_PRIVACY', () => flow?.showPreferences())
}
