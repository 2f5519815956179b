import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { CardKind } from '@/services/games/dorabella/giocata'
import type {
  DrawTimes,
  PostLogOnParameters,
  SystemSize,
} from '@/services/games/dorabella/postLogOnParameters'

/** Stakes and totals are cents; wins are whole euro. */
export interface OptionsRecord {
  version: string
  typeCard: CardKind
  /** The complete combinations; none while the slip has a repeat. */
  slotsNumbers: number[][]
  /** The complete combinations with their Rodaz; a repeat does not empty it. */
  slotsExtra: { numbers: number[]; extra: boolean }[]
  /** How many plays of five numbers the slip has. */
  numberCombinations: number
  /** The stake of one play. */
  amount: number
  /** The Rodaz stake of one play; only the service knows it. */
  amountMinExtra: number | undefined
  SubscriptionSelected: number
  MultipleSelected: number
  /** Whichever of the four limits below holds for the slip as it is. */
  maxSubscription: number
  maxSubscriptionClassic: number
  maxSubscriptionPlurime: number
  maxSubscriptionIntegrali: number
  maxSubscriptionRidotto: number
  numberCombinationIntegral: SystemSize[]
  numberCombinationRidotto: SystemSize[]
  primaEstrazioneSelected: boolean
  secondaEstrazioneSelected: boolean
  orariEstrazioni: DrawTimes
  gamesParameters: PostLogOnParameters | null
  /** 0: the slip cannot be played. */
  totalAmount: number
  /** This and the next are for one draw. */
  totalExtraAmount: number
  totalCombinationsAmount: number
  minWinningsAmount: number
  maxWinningsAmount: number
  minWinningsExtraAmount: number
  maxWinningsExtraAmount: number
  /** The text of a proposal's first request. */
  propostaGiocataCard: string | null
}

/** What a change of a count carries as its `type`. */
export const COUNT_TYPES = {
  SubscriptionSelected: PUBLIC_EVENTS_ZEVO.CINQUE_E_MARBO.viewEmit_5emarbo_Change_Subscription,
  MultipleSelected: PUBLIC_EVENTS_ZEVO.CINQUE_E_MARBO.viewEmit_5emarbo_Change_Multiple,
} as const

export type CountKind = keyof typeof COUNT_TYPES

export interface CountChange {
  type: (typeof COUNT_TYPES)[CountKind]
  value: number
}

export interface DrawChange {
  type: 'PRIMA' | 'SECONDA'
  value: boolean
}

export function newOptionsRecord(): OptionsRecord {
  return {
    version: '2.1',
    typeCard: ZEVO_CONFIGURATIONS.sistemaDefaulCinqueEmarbo,
    slotsNumbers: [],
    slotsExtra: [],
    numberCombinations: 0,
    amount: ZEVO_CONFIGURATIONS.defaultAmountCinqueEmarbo,
    amountMinExtra: undefined,
    SubscriptionSelected: 1,
    MultipleSelected: 1,
    maxSubscription: 20,
    maxSubscriptionClassic: 20,
    maxSubscriptionPlurime: 5,
    maxSubscriptionIntegrali: 5,
    maxSubscriptionRidotto: 5,
    numberCombinationIntegral: [],
    numberCombinationRidotto: [],
    primaEstrazioneSelected: false,
    secondaEstrazioneSelected: false,
    orariEstrazioni: { prima: '13:00', seconda: '20:30' },
    gamesParameters: null,
    totalAmount: 0,
    totalExtraAmount: 0,
    totalCombinationsAmount: 0,
    minWinningsAmount: 0,
    maxWinningsAmount: 0,
    minWinningsExtraAmount: 0,
    maxWinningsExtraAmount: 0,
    propostaGiocataCard: null,
  }
}

/** Not every retailer sells the day's first draw by itself. */
export function offersFirstDraw({ gamesParameters }: Readonly<OptionsRecord>): boolean {
  return gamesParameters === null || gamesParameters.abilitato2nDR === true
}
