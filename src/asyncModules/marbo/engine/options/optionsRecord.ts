import type { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import type { PostLogOnParameters } from '@/services/games/marbo/postLogOnParameters'
import type { SistemKey } from '../numbers/sistems'
import { newBets, type Bet } from './bets'
import { newWheels, type Wheel } from './wheels'

export type { Bet, Position } from './bets'
export type { Wheel } from './wheels'

/** What a reset takes back, besides wheels and bets. Amounts are cents. */
interface Choices {
  totalAmount: number
  /** The stakes of the enabled bets, on one wheel in one draw. */
  totalSortiAmount: number
  multipleSelected: number
  subscriptionSelected: number
  /** The wheel of the month is among the chosen ones. */
  ruotaDedadudoziSelected: boolean
  numberRuoteSelected: number

  /** The count of numbers that the bets are laid on: under a system, those of one group. */
  valueNumbersSelected: number
  /** Under a system, the heads of its groups. */
  selectedNumbers: number[]
  sistemSelected: SistemKey
  sistemNumberGroup: number[][]

  /** The chances are undefined while no calculator can say them. */
  chanceWinMin: number | undefined
  chanceWinMax: number | undefined
  chanceDedadudozi: number | undefined
  /** The text of a proposal as it was first confirmed. */
  propostaGiocataCard: string | null
  /** The slip as it stands allows Zevoro Rez. */
  numeroOroAbilitato: boolean
  /** Stays chosen while it is not allowed, but costs nothing then. */
  numeroOroSelected: boolean
}

export interface OptionsRecord extends Choices {
  version: string
  emptyTag: string
  maxMultiple: number
  maxSubscription: number
  ruote: Wheel[]
  sorti: Bet[]
  /** The name of the wheel of the month, in upper case. */
  ruotaDedadudoziInPromozione: string | null
  moltiplicatoriSimboli: NonNullable<PostLogOnParameters['moltiplicatoriSimboli']> | null
  /** `mese` is the month's name. */
  promozioniSimboliRuota: { mese: string; ruota: string }[]
  /** The last check found nothing wrong. It asks for no number, wheel or stake. */
  validToConfirm: boolean
  concorsiMarbo: NonNullable<PostLogOnParameters['concorsi']> | null
  /** The server offers Zevoro Rez. */
  numeroOroAttivo: boolean
}

export interface StakeChange {
  sorte: Bet
  /** Cents; for the Estratto determinato, on each of its chosen positions. */
  value: number
}

export interface CountChange {
  type: (typeof PUBLIC_EVENTS_ZEVO.MARBO)[
    'viewEmit_marbo_Change_Subscription' | 'viewEmit_marbo_Change_Multiple']
  value: number | string
}

export function noChoices(): Choices {
  return {
    totalAmount: 0,
    totalSortiAmount: 0,
    multipleSelected: 1,
    subscriptionSelected: 1,
    ruotaDedadudoziSelected: false,
    numberRuoteSelected: 0,
    valueNumbersSelected: 0,
    selectedNumbers: [],
    sistemSelected: 'NESSUNO',
    sistemNumberGroup: [],
    chanceWinMin: 0,
    chanceWinMax: 0,
    chanceDedadudozi: 0,
    propostaGiocataCard: null,
    numeroOroAbilitato: true,
    numeroOroSelected: false,
  }
}

export function newOptionsRecord(): OptionsRecord {
  return {
    version: '0.0.1',
    emptyTag: '--',
    ...noChoices(),
    maxMultiple: 20,
    maxSubscription: 50,
    ruote: newWheels(),
    sorti: newBets(),
    ruotaDedadudoziInPromozione: null,
    moltiplicatoriSimboli: null,
    promozioniSimboliRuota: [],
    validToConfirm: false,
    concorsiMarbo: null,
    numeroOroAttivo: false,
  }
}

export function playsOro(options: Readonly<OptionsRecord>): boolean {
  return options.numeroOroSelected && options.numeroOroAbilitato
}
