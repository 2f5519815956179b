/*
 * Writes a saved card into the numbers record in place. The card's mode picks the path: a system
 * goes into the focused slot, so a reset must have set the focus before, while `CLASSICA` and
 * `PLURIMA` fill one slot per play from the first on. Both paths end by deriving the keys from the
 * focused slot.
 */
import { isSystem } from '@/services/games/dorabella/giocata'
import type { NumberSlot, NumbersRecord } from './numbersRecord'
import { _changeFocus_, _selezionaDeselezionaAbilitaDisabilitaNumeri_ } from './slipChanges'
import { emptySlot } from './slots'

interface SavedPlay {
  numeri?: readonly number[]
  importoOvertime?: number
}

/** What the slots take of a card that the server keeps. */
export interface SavedNumbers extends SavedPlay {
  tipoModalita?: string | null
  giocate?: readonly SavedPlay[]
  cinquine?: readonly SavedPlay[]
  extraSelected?: boolean
}

/** Writes the card over the slots, which are not emptied first. */
export function _playFavoriteRemoteCard_(record: NumbersRecord, card: SavedNumbers): void {
  const { tipoModalita } = card
  if (isSystem(tipoModalita)) loadSystem(record, card)
  if (tipoModalita === 'CLASSICA' || tipoModalita === 'PLURIMA') loadPlays(record, card)
}

function loadPlays(record: NumbersRecord, { giocate = [] }: SavedNumbers): void {
  const { slots, numbersForSlot } = record.slotCombinations
  giocate.forEach((play, index) => {
    // A play beyond the existing slots gets a new one: with ten slots, the eleventh play adds a
    // slot.
    const slot = (slots[index] ??= emptySlot(numbersForSlot))
    slot.extra = hasRodaz(play)
    // One play with Rodaz is enough; a later play without it does not clear the flag.
    record.extraSelected ||= slot.extra
    writeNumbers(slot, play)
  })
  _changeFocus_(record, 0)
}

function loadSystem(record: NumbersRecord, card: SavedNumbers): void {
  const slot = record.slotCombinations.currentFocusSlot
  if (!slot) return
  // For a system any one of three places can tell of Rodaz.
  if (hasRodaz(card) || card.extraSelected || card.cinquine?.some(hasRodaz)) {
    record.extraSelected = true
    slot.extra = true
  }
  writeNumbers(slot, card)
  _selezionaDeselezionaAbilitaDisabilitaNumeri_(record)
}

function hasRodaz({ importoOvertime = 0 }: SavedPlay): boolean {
  return importoOvertime > 0
}

function writeNumbers(slot: NumberSlot, { numeri = [] }: SavedPlay): void {
  numeri.forEach((number, index) => (slot.numbers[index] = { number, error: false }))
}
