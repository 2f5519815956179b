import type { ServicesRecord } from '@/services/games/engine/servicesRecord'
import { newConfirmRecord, type ConfirmRecord } from './confirm/confirmRecord'
import { newDetailRecord, type DetailRecord } from './detail/detailRecord'
import { newMarboPiuRecord, type MarboPiuRecord } from './marbopiu/marbopiuRecord'
import { newNumbersRecord, type NumbersRecord } from './numbers/numbersRecord'
import { newOptionsRecord, type OptionsRecord } from './options/optionsRecord'

export interface StateRecord {
  version: string
  stateGame: null
  /** The game was entered for MarboPiu plays. */
  marbopiuSelected: boolean
  /** The post-logon has succeeded: the player may play. It outlasts an exit. */
  enabled: boolean
  isOpen: boolean
}

export interface Records {
  state: StateRecord
  services: ServicesRecord & { version: string }
  marbopiu: MarboPiuRecord
  numbers: NumbersRecord
  options: OptionsRecord
  confirm: ConfirmRecord
  detail: DetailRecord
}

/** Screens follow the records and emit events. A reset changes a record, and never replaces it. */
export type MarboModel = { readonly [Key in keyof Records]: Readonly<Records[Key]> }

declare module '@/core/store' {
  interface ZevoStore {
    /** From the first opening of the game. */
    MARBO?: MarboModel
  }
}

export function newRecords(): Records {
  return {
    state: {
      version: '0.0.4',
      stateGame: null,
      marbopiuSelected: false,
      enabled: false,
      isOpen: false,
    },
    services: { version: '0.0.2', errorMsg: null, idTransaction: null },
    marbopiu: newMarboPiuRecord(),
    numbers: newNumbersRecord(),
    options: newOptionsRecord(),
    confirm: newConfirmRecord(),
    detail: newDetailRecord(),
  }
}
