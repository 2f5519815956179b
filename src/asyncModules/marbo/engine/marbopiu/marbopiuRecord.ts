import type { SavedPlay } from '@/services/games/marbo/savedPlay'
import type { PostLogOnParameters } from '@/services/games/marbo/postLogOnParameters'

/** The bets that a MarboPiu play can hold, in their order. */
export const MARBO_PIU_BETS = ['ESTRATTO', 'AMBO', 'TERNO', 'QUATERNA', 'CINQUINA'] as const

type MarboPiuBetKey = (typeof MARBO_PIU_BETS)[number]

/** A play at a fixed price: the player chooses only its numbers and its wheels. */
export interface MarboPiuType {
  /** Such as "MARBO_PIU_3_EURO". */
  name: string
  /** How many numbers it takes. */
  numbers: number
  /** The sum of its stakes. */
  cent: number
  /** Stakes in cents. */
  sorti: { [Key in MarboPiuBetKey]?: { importo: number } }
}

export interface MarboPiuRecord {
  version: string
  /** Of the last post-logon answer, by name. */
  typeGames: MarboPiuType[] | null
  currentSelected: MarboPiuType | null
}

/** The post-logon answer on its way through the chain of an entry. */
export interface EntryParameters extends PostLogOnParameters {
  isMarboPiu: boolean
  /** Present whenever the server offers a type, also for a plain slip. */
  defaultMarboPiuTypeImpl?: MarboPiuType
}

/** A play that the server has kept, with its MarboPiu type in place of the type's name. */
export interface TypedPlay extends Omit<SavedPlay, 'giocataPromozionale'> {
  giocataPromozionale: MarboPiuType | null
}

/** The numbers of a plain slip on their way to a MarboPiu one. */
export interface Conversion {
  numbers: readonly number[]
  typeGame: string
}

export function newMarboPiuRecord(): MarboPiuRecord {
  return { version: '0.0.1', typeGames: null, currentSelected: null }
}
