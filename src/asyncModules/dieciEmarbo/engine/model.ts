import type { ServicesRecord } from '@/services/games/engine/servicesRecord'
import { newConfirmRecord, type ConfirmRecord } from './confirm/confirmRecord'
import { newDetailRecord, type DetailRecord } from './detail/detailRecord'
import { newNumbersRecord, type NumbersRecord } from './numbers/numbersRecord'
import { newOptionsRecord, type OptionsRecord } from './options/optionsRecord'
import { newPromotionRecord, type PromotionRecord } from './promotion/promotionRecord'
import {
  newRemoteFavoriteRecord,
  type RemoteFavoriteRecord,
} from './remoteFavorite/remoteFavoriteRecord'

export interface StateRecord {
  version: string
  stateGame: Record<string, unknown> | null
  isOpen: boolean
  /** The post-logon has succeeded: the player may play. */
  enabled: boolean
  /** The post-logon has ended, well or not. */
  endPostLogOn: boolean
}

export interface Records {
  state: StateRecord
  services: ServicesRecord & { version: string }
  numbers: NumbersRecord
  options: OptionsRecord
  confirm: ConfirmRecord
  detail: DetailRecord
  promotion: PromotionRecord
  remoteFavorite: RemoteFavoriteRecord
}

/** Screens follow the records and emit events. A reset changes a record, and never replaces it. */
export type DieciEMarboModel = { readonly [Key in keyof Records]: Readonly<Records[Key]> }

declare module '@/core/store' {
  interface ZevoStore {
    /** From the first opening of the game. */
    DIECIEMARBO?: DieciEMarboModel
  }
}

export function newRecords(): Records {
  return {
    state: {
      version: '0.0.2',
      stateGame: null,
      isOpen: false,
      enabled: false,
      endPostLogOn: false,
    },
    services: { version: '0.0.2', errorMsg: null, idTransaction: null },
    numbers: newNumbersRecord(),
    options: newOptionsRecord(),
    confirm: newConfirmRecord(),
    detail: newDetailRecord(),
    promotion: newPromotionRecord(),
    remoteFavorite: newRemoteFavoriteRecord(),
  }
}
