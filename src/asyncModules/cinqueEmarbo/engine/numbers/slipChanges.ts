/*
 * Changes the slip in place: its slots, their numbers, the focus and Rodaz. `currentFocusSlot` is
 * one of the objects in `slots`, and the flags of the keys are derived from it, so a change to its
 * numbers has to refresh them. Taps, typed numbers and refills then compare all slots for repeated
 * combinations. A reset must come first, since the record starts without slots. Rodaz is kept on
 * each slot and once more for the slip.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_MESSAGES } from '@/core/messages'
import { pickRandomly } from '@/services/games/engine/pickRandomly'
import { tell } from '@/services/games/engine/serviceMessages'
import type { NumberKey, NumberSlot, NumbersRecord } from './numbersRecord'
import { cellsWith, emptySlot, isFull, numbersOf, repeatedSlots } from './slots'

/** Which slot to fill at random, and with how many numbers. */
export interface RandomFill {
  index: number
  numberRandom: number
}

export function _resetAll_(record: NumbersRecord): void {
  _initSlotNumbers_(record)
  record.slotCombinations.partialSltots = []
  record.extraSelected = false
}

function _initSlotNumbers_(record: NumbersRecord): void {
  const slip = record.slotCombinations
  const isPlurima = record.typeCard === 'PLURIMA'
  const slotCount = isPlurima ? ZEVO_CONFIGURATIONS.defaultNumberSlotsCinqueEmarbo : 1
  // A system has a single slot with cells for its largest size, 9 unless the server has set
  // another.
  slip.numbersForSlot = isPlurima ? slip.numbersForSlotPlurime : slip.maxNumbersForSlotSistemi
  slip.slots = Array.from({ length: slotCount }, () => emptySlot(slip.numbersForSlot))
  slip.errorEgualSlots = false
  slip.errorEgualNumbers = false
  slip.numberCombinations = 0
  // The focus moves once the new slots exist; otherwise it would still point to a slot that is no
  // longer on the slip.
  _changeFocus_(record, 0)
}

export function _changeFocus_(record: NumbersRecord, index: number): void {
  const slip = record.slotCombinations
  const slot = slip.slots[index]
  if (!slot) return
  slip.currentFocusSlot = slot
  slip.indexFocus = index
  _selezionaDeselezionaAbilitaDisabilitaNumeri_(record)
}

export function _numberSelected_(record: NumbersRecord, { number }: NumberKey): void {
  const cells = record.slotCombinations.currentFocusSlot?.numbers ?? []
  const own = cells.find((cell) => cell.number === number)
  const free = cells.find((cell) => cell.number === null)
  if (!own) {
    // A full slot has no free cell, and the tap changes nothing.
    if (free) free.number = number
  } else if (record.typeCard === 'PLURIMA') {
    // The cell stays as a gap, so the other numbers keep their places.
    own.number = null
  } else {
    // A system closes up instead, and the empty cell added at the end keeps the cell count.
    cells.splice(cells.indexOf(own), 1)
    cells.push(...cellsWith([], 1))
  }
  _selezionaDeselezionaAbilitaDisabilitaNumeri_(record)
  _checkEgualCombinations_(record)
}

/** The slot keeps its Rodaz. */
export function _deleteSlot_(record: NumbersRecord, index: number): void {
  const slot = record.slotCombinations.slots[index]
  if (slot) refill(record, slot, [])
}

/** Completes a slot that is begun; one that has enough numbers gets new ones. */
export function _randomSlot_(record: NumbersRecord, { index, numberRandom }: RandomFill): void {
  const { slots, errorEgualNumbers } = record.slotCombinations
  const slot = slots[index]
  if (!slot) return
  const held = numbersOf(slot)
  // With 5 asked for, a slot holding 2 and 40 keeps both and draws three of the other 53; one
  // holding five draws anew from all 55. A marked repeat also discards what is held.
  const kept = held.length >= numberRandom || errorEgualNumbers ? [] : held
  const pool = record.numbers.map(({ number }) => number).filter((one) => !kept.includes(one))
  refill(record, slot, [...kept, ...pickRandomly(pool, numberRandom - kept.length)])
}

/** For a number that the caller has written into a cell of the focused slot. */
export function _InputNumber_(record: NumbersRecord, typed: number | null): void {
  const slip = record.slotCombinations
  const cells = slip.currentFocusSlot?.numbers ?? []
  // The typed number is already in its cell, so one match is normal and a second one makes a
  // repeat. A cleared cell, null, never does.
  const isRepeated = typed !== null && cells.filter(({ number }) => number === typed).length > 1
  for (const cell of cells) cell.error = isRepeated && cell.number === typed
  slip.errorEgualNumbers = isRepeated && typed
  _selezionaDeselezionaAbilitaDisabilitaNumeri_(record, isRepeated)
  if (isRepeated) tell(ZEVO_MESSAGES.CINQUEEMARBO.ERRORE_NUMERI_UGUALI)
  _checkEgualCombinations_(record)
}

export function _addCombination_(record: NumbersRecord): void {
  const { slots, numbersForSlot } = record.slotCombinations
  const hasRoom = slots.length < (record.maxSlotCombinations ?? 0)
  // The new slot takes over the slip's Rodaz; the focus stays where it was.
  if (hasRoom) slots.push(emptySlot(numbersForSlot, record.extraSelected))
}

/**
 * Flips Rodaz for the slip, or sets it as told. Empty slots get it too. Who needs a certain outcome
 * must say which: `extraSelected` can be left over from a deleted slot.
 */
export function _setAllExtra_(record: NumbersRecord, isOn?: boolean | null): void {
  // Only a missing value flips; false is a value and switches Rodaz off.
  record.extraSelected = isOn ?? !record.extraSelected
  for (const slot of record.slotCombinations.slots) slot.extra = record.extraSelected
}

export function _setSingleExtra_(record: NumbersRecord, slot: NumberSlot): void {
  slot.extra = !slot.extra
  // Only full slots count, because empty ones carry the flag too. When none is left, those are
  // cleared as well, or slots filled later would still have Rodaz.
  record.extraSelected = record.slotCombinations.slots.some((one) => one.extra && isFull(one))
  if (!record.extraSelected) _setAllExtra_(record, false)
}

/** A full slot leaves only its own keys enabled, to take them out. */
export function _selezionaDeselezionaAbilitaDisabilitaNumeri_(
  record: NumbersRecord,
  hasRepeatedNumber = false,
): void {
  const slot = record.slotCombinations.currentFocusSlot
  const held = numbersOf(slot)
  const hasRoom = !slot || !isFull(slot) || hasRepeatedNumber
  for (const key of record.numbers) {
    key.selected = held.includes(key.number)
    key.enabled = hasRoom || key.selected
  }
}

function refill(record: NumbersRecord, slot: NumberSlot, numbers: number[]): void {
  // The cells are new but the slot object stays, so a focus on it remains valid.
  slot.numbers = cellsWith(numbers, record.slotCombinations.numbersForSlot)
  record.slotCombinations.errorEgualNumbers = false
  _selezionaDeselezionaAbilitaDisabilitaNumeri_(record)
  _checkEgualCombinations_(record)
}

function _checkEgualCombinations_({ slotCombinations: slip }: NumbersRecord): void {
  const repeated = repeatedSlots(slip.slots)
  // Every slot is written, which also clears the mark of one whose twin has changed.
  for (const slot of slip.slots) slot.error = repeated.includes(slot)
  slip.errorEgualSlots = repeated.length > 0
  if (slip.errorEgualSlots) tell(ZEVO_MESSAGES.CINQUEEMARBO.ERRORE_COMBINAZIONI_UGUALI)
}
