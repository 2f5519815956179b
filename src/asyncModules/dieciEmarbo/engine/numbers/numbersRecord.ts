export interface GridNumber {
  readonly number: number
  selected: boolean
  /** False for the unselected numbers of a full slip. */
  enabled: boolean
}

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

export const HIGHEST_NUMBER = 90
export const MOST_NUMBERS = 10

export function newNumbersRecord(): NumbersRecord {
  return {
    version: '0.0.1',
    numbers: Array.from({ length: HIGHEST_NUMBER }, (_, index) => ({
      number: index + 1,
      selected: false,
      enabled: true,
    })),
    numbersSeleted: 0,
    selectedNumbers: [],
  }
}
