import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { CardKind } from '@/services/games/dorabella/giocata'
import type { SystemSize } from '@/services/games/dorabella/postLogOnParameters'

export interface NumberKey {
  readonly number: number
  /** The number stands in the focused slot. */
  selected: boolean
  enabled: boolean
}

export interface SlotCell {
  number: number | null
  /** It holds a number that a typed entry has repeated. */
  error: boolean
}

export interface NumberSlot {
  numbers: SlotCell[]
  /** It is complete, and repeats the combination of another slot. */
  error: boolean
  /** Rodaz is chosen for it. */
  extra: boolean
}

export interface SlotCombinations {
  /** Empty until the first reset. */
  slots: NumberSlot[]
  /** The cells of every slot of the current kind. */
  numbersForSlot: number
  numbersForSlotPlurime: number
  minNumbersForSlotSistemi: number
  maxNumbersForSlotSistemi: number
  indexFocus: number
  /** The slot that the keys fill. */
  currentFocusSlot: NumberSlot | null
  /** How many combinations of five the slip develops. */
  numberCombinations: number
  /** The positions, from 1, of the slots that are begun but not complete. */
  partialSltots: number[]
  errorEgualSlots: boolean
  /** The number that a typed entry has put twice into the focused slot. */
  errorEgualNumbers: number | false
}

export interface NumbersRecord {
  version: string
  typeCard: CardKind
  /** 1 to 55; a key keeps its identity for the life of the app. */
  numbers: readonly NumberKey[]
  sistemaIntegraleOpen: boolean
  /** While false, the screen shows only the first slot. */
  plurimeOpen: boolean
  numberCombinationIntegral: SystemSize[]
  numberCombinationRidotti: SystemSize[]
  /** Without a value no slot is ever added. */
  maxSlotCombinations: number | undefined
  slotCombinations: SlotCombinations
  /** Rodaz is on for the slip. */
  extraSelected: boolean
}

/** What the steps of the numbers hand on to those of the options. Every list is a copy. */
export interface SlotsUpdate<Card = null> {
  /** The complete slots, each in cell order; empty while a repeat is marked. */
  slotsNumbers: number[][]
  /** The saved card that is being loaded. */
  card: Card
  typeCard: CardKind
  /** The same slots; stays filled while a repeat is marked. */
  slotsExtra: { extra: boolean; numbers: number[] }[]
}

export const HIGHEST_NUMBER = 55

export function newNumbersRecord(): NumbersRecord {
  return {
    version: '2.0',
    typeCard: ZEVO_CONFIGURATIONS.sistemaDefaulCinqueEmarbo,
    numbers: _initNumbers_(),
    sistemaIntegraleOpen: false,
    plurimeOpen: false,
    numberCombinationIntegral: [],
    numberCombinationRidotti: [],
    maxSlotCombinations: undefined,
    slotCombinations: {
      slots: [],
      numbersForSlot: 5,
      numbersForSlotPlurime: 5,
      minNumbersForSlotSistemi: 6,
      maxNumbersForSlotSistemi: 9,
      indexFocus: 0,
      currentFocusSlot: null,
      numberCombinations: 0,
      partialSltots: [],
      errorEgualSlots: false,
      errorEgualNumbers: false,
    },
    extraSelected: false,
  }
}

function _initNumbers_(): NumberKey[] {
  return Array.from({ length: HIGHEST_NUMBER }, (_, index) => ({
    number: index + 1,
    selected: false,
    enabled: true,
  }))
}
