import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { CardKind } from '@/services/games/dorabella/giocata'
import type { ServicesRecord } from '@/services/games/engine/servicesRecord'
import { newConfirmRecord, type ConfirmRecord } from './confirm/confirmRecord'
import { newDetailRecord, type DetailRecord } from './detail/detailRecord'
import { newNumbersRecord, type NumbersRecord } from './numbers/numbersRecord'
import { newOptionsRecord, type OptionsRecord } from './options/optionsRecord'
import {
  newRemoteFavoriteRecord,
  type RemoteFavoriteRecord,
} from './remoteFavorite/remoteFavoriteRecord'

export interface StateRecord {
  version: string
  isOpen: boolean
  /** The server offers some kind of play. Null while it is asked, and outside the game. */
  enabled: boolean | null
  /** The kind of the last entry or confirmed change; a switch between the systems leaves it. */
  currentCard: CardKind
}

export interface Records {
  state: StateRecord
  services: ServicesRecord & { version: string }
  numbers: NumbersRecord
  options: OptionsRecord
  confirm: ConfirmRecord
  detail: DetailRecord
  remoteFavorite: RemoteFavoriteRecord
}

/** Screens follow the records and emit events. A reset changes a record, and never replaces it. */
export type CinqueEMarboModel = { readonly [Key in keyof Records]: Readonly<Records[Key]> }

declare module '@/core/store' {
  interface ZevoStore {
    /** From the first opening of the game. */
    CINQUEEMARBO?: CinqueEMarboModel
  }
}

export function newRecords(): Records {
  return {
    state: {
      version: '2.1',
      isOpen: false,
      enabled: null,
      currentCard: ZEVO_CONFIGURATIONS.sistemaDefaulCinqueEmarbo,
    },
    services: { version: '2.1', errorMsg: null, idTransaction: null },
    numbers: newNumbersRecord(),
    options: newOptionsRecord(),
    confirm: newConfirmRecord(),
    detail: newDetailRecord(),
    remoteFavorite: newRemoteFavoriteRecord(),
  }
}
