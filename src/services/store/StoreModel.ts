import { reactive } from 'vue'
import { findService, install } from '@/core/instanceServices'

declare module '@/core/instanceServices' {
  interface InstanceServices {
    StoreModel: StoreModel
  }
}

/** What the saved cards need to know of the games. Only the store's frame writes it. */
export interface StoreModel {
  /** The two daily Dorabella draws, as HH:mm; null until the game service has told them. */
  orariEstrazioniDorabella: { prima: string; seconda: string } | null
  /** `gongStatus`: the Vure can be played in all three draw types. */
  dieciEmarbo: { gongStatus: boolean }
}

/** The one observable model of this run; the first caller installs it. */
export function storeModel(): StoreModel {
  return (
    findService('StoreModel') ??
    install(
      'StoreModel',
      reactive({ orariEstrazioniDorabella: null, dieciEmarbo: { gongStatus: false } }),
    )
  )
}
