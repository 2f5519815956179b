import { inject, reactive, type InjectionKey } from 'vue'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'

/** What the screens of a verification share with the one that opens the camera. */
export interface VerifyContext {
  /** Whoever has renewed the device's session clears `change`. */
  connectionStatus: { rtt: number | null; change: boolean }
  /** The player wants to hear how a verification ends. */
  readonly audioEnabled: boolean
}

export const verifyContext: InjectionKey<VerifyContext> = Symbol('verify')

/** Also serves the verifications that are opened from elsewhere, without the camera's screen. */
export function useVerifyContext(): VerifyContext {
  return inject(verifyContext, ownContext, true)
}

function ownContext(): VerifyContext {
  return reactive({
    connectionStatus: { rtt: null, change: false },
    audioEnabled: localStorage.getItem(ZEVO_CONFIGURATIONS.nameSaveAudioLocalStoreVV) === 'true',
  })
}
