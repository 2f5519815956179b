import { newGrid, type GridNumber } from '@/services/games/engine/numberGrid'
import type { TypedPlay } from '../marbopiu/marbopiuRecord'
import { SISTEMS, type Sistem, type SistemKey } from './sistems'

export type { GridNumber, Sistem, SistemKey }

/** What the player has chosen. Every change brings new lists: whoever holds one may keep it. */
export interface Choice {
  /** Under a system, the count of the heads: 0 for Gemelli. */
  numbersSelected: number
  /** In the order of the taps; under a system the heads, ascending. */
  selectedNumbers: number[]
  sistemSelected: SistemKey
  /** The chosen groups of the system, in the order of the taps; each is one play. */
  sistemNumberGroup: number[][]
}

export interface NumbersRecord extends Choice {
  version: string
  /** 1 to 90; an entry keeps its identity for the life of the app. */
  numbers: readonly GridNumber[]
  isMaxSelected: boolean
  sistems: readonly Sistem[]
}

/** What the options get after a tap, a random pick, a clearing and a change of system. */
export interface NumbersSelection extends Choice {
  /** The tapped entry, if it was a tap. */
  number: GridNumber | null
}

/** A play that the server has kept, once its numbers stand on the grid. */
export interface ChosenPlay extends TypedPlay {
  extra: Choice
}

export function newNumbersRecord(): NumbersRecord {
  return {
    version: '0.0.1',
    numbersSelected: 0,
    numbers: newGrid(),
    isMaxSelected: false,
    selectedNumbers: [],
    sistems: SISTEMS,
    sistemSelected: 'NESSUNO',
    sistemNumberGroup: [],
  }
}
