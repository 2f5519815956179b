import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { DrawDate } from '@/core/utils/dates'
import type { GamesParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import type { DrawType } from '@/services/games/drawTypes'

/** What a reset takes back: the player's choices and what follows from them. Amounts are cents. */
interface Choices {
  /** The base stake of one draw. */
  amount: number
  /** Its whole euros, in euro. */
  amountEuro: number
  amountCent: number

  frequent: boolean
  marbo: boolean
  immediate: boolean
  frequentMultipleSelected: number
  frequentSubscriptionSelected: number
  marboMultipleSelected: number
  marboSubscriptionSelected: number
  immediateMultipleSelected: number
  immediateSubscriptionSelected: number

  /** Zevoro Rez */
  specialNumber: boolean
  /** Vudeva Riv, which implies Zevoro Rez. */
  secondSpecialNumber: boolean
  /** EXTRA */
  overtimeSelected: boolean
  amountOvertime: number
  gongNumber: number | null
  amountGong: number

  totalAmount: number
  /** The base stake times the draws. */
  totalBaseAmount: number
  winMin: number
  /** Null while the calculator has not told it. */
  winMax: number | null
  /** The potential wins with EXTRA and with GONG. */
  maxOvertime: number
  maxGong: number
  /** The largest stake that all chosen draw types take; 0 while that is not known. */
  maxAmountPermit: number
  /** The slip has a draw type and has passed every check. */
  allDataConfirmed: boolean
  /** The text of a proposal as it was first confirmed. */
  propostaGiocataCard: string | null
}

export interface OptionsRecord extends Choices {
  version: string
  emptyTag: string
  msgNS: string
  /** The cost of one draw while FREQUENTE is selected, else 0. */
  totalBaseAmountFrequentPlusOptions: number

  gamesParameters: GamesParameters | null
  specialNumberEnabled: boolean
  secondSpecialNumberEnabled: boolean
  overtimeEnabled: boolean
  minimoImportoOvertime: number
  /** For the current count of numbers. */
  massimoImportoOvertime: number
  gongEnabled: boolean
  moltiplicatoreGong: number | null
  concorsiMarbo: { codice: DrawDate }[] | null
  concorsiSpeciali: { condizioneHH: number } | null
}

export const NO_CHOICES: Readonly<Choices> = {
  amount: 0,
  amountEuro: 0,
  amountCent: 0,
  frequent: false,
  marbo: false,
  immediate: false,
  frequentMultipleSelected: 1,
  frequentSubscriptionSelected: 1,
  marboMultipleSelected: 1,
  marboSubscriptionSelected: 1,
  immediateMultipleSelected: 1,
  immediateSubscriptionSelected: 1,
  specialNumber: false,
  secondSpecialNumber: false,
  overtimeSelected: false,
  amountOvertime: 0,
  gongNumber: null,
  amountGong: 0,
  totalAmount: 0,
  totalBaseAmount: 0,
  winMin: 0,
  winMax: null,
  maxOvertime: 0,
  maxGong: 0,
  maxAmountPermit: 0,
  allDataConfirmed: false,
  propostaGiocataCard: null,
}

export function newOptionsRecord(): OptionsRecord {
  return {
    version: '2.1',
    ...NO_CHOICES,
    emptyTag: '--',
    msgNS: '',
    totalBaseAmountFrequentPlusOptions: 0,
    gamesParameters: null,
    specialNumberEnabled: true,
    secondSpecialNumberEnabled: true,
    overtimeEnabled: false,
    minimoImportoOvertime: 100,
    massimoImportoOvertime: 100,
    gongEnabled: false,
    moltiplicatoreGong: null,
    concorsiMarbo: null,
    concorsiSpeciali: null,
  }
}

/** The operator can withdraw a draw type. */
export function offersDraw({ gamesParameters }: Readonly<OptionsRecord>, type: DrawType): boolean {
  return gamesParameters === null || gamesParameters[type].giocoAbilitato
}

const EVENTS = PUBLIC_EVENTS_ZEVO.DIECI_E_MARBO

/** Of each draw type: its fields in the record, and the names by which a screen changes them. */
export const DRAW_OPTIONS = {
  FREQUENTE: {
    selected: 'frequent',
    subscriptions: 'frequentSubscriptionSelected',
    multiples: 'frequentMultipleSelected',
    selectorOfType: EVENTS.viewEmit_10emarbo_Type_game_frequent,
    selectorOfSubscriptions: EVENTS.viewEmit_10emarbo_Change_frequent_Subscription,
    selectorOfMultiples: EVENTS.viewEmit_10emarbo_Change_frequent_Multiple,
  },
  MARBO: {
    selected: 'marbo',
    subscriptions: 'marboSubscriptionSelected',
    multiples: 'marboMultipleSelected',
    selectorOfType: EVENTS.viewEmit_10emarbo_Type_game_marbo,
    selectorOfSubscriptions: EVENTS.viewEmit_10emarbo_Change_marbo_Subscription,
    selectorOfMultiples: EVENTS.viewEmit_10emarbo_Change_marbo_Multiple,
  },
  IMMEDIATA: {
    selected: 'immediate',
    subscriptions: 'immediateSubscriptionSelected',
    multiples: 'immediateMultipleSelected',
    selectorOfType: EVENTS.viewEmit_10emarbo_Type_game_immediate,
    selectorOfSubscriptions: EVENTS.viewEmit_10emarbo_Change_immediate_Subscription,
    selectorOfMultiples: EVENTS.viewEmit_10emarbo_Change_immediate_Multiple,
  },
} as const satisfies Record<DrawType, object>

type DrawOptions = (typeof DRAW_OPTIONS)[DrawType]

export type DrawTypeSelector = DrawOptions['selectorOfType']

export interface CountChange {
  type: DrawOptions['selectorOfSubscriptions' | 'selectorOfMultiples']
  value: number
}
