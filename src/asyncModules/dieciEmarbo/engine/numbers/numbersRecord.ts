import { newGrid, type GridNumber } from '@/services/games/engine/numberGrid'

export interface NumbersRecord {
  version: string
  /** 1 to 90; an entry keeps its identity for the life of the app. */
  numbers: readonly GridNumber[]
  numbersSeleted: number
  /**
   * In the order of the taps. The options and the play hold this very list, and a good
   * pre-validation sorts it in place.
   */
  selectedNumbers: number[]
}

/** What the steps of the numbers hand on to those of the options. */
export interface NumbersSelection {
  /** The tapped entry; null after a random pick or a reset. */
  number: GridNumber | null
  numbersSeleted: number
  selectedNumbers: number[]
}

export function newNumbersRecord(): NumbersRecord {
  return {
    version: '0.0.1',
    numbers: newGrid(),
    numbersSeleted: 0,
    selectedNumbers: [],
  }
}
