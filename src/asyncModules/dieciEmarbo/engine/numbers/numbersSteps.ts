/*
 * Changes which numbers are chosen on the grid and hands the new selection on to the next step.
 * Taps, random picks, resets and saved slips all end in `select`, which keeps the list, its count
 * and the flags of the grid entries in agreement.
 */
import { passingData, passingResult } from '@/services/games/engine/moduleCommand'
import {
  _gtRandomNumbers_,
  MOST_NUMBERS,
  type GridNumber,
} from '@/services/games/engine/numberGrid'
import type { SavedSlip } from '../remoteFavorite/remoteFavoriteRecord'
import type { NumbersRecord, NumbersSelection } from './numbersRecord'

export function numbersSteps(record: NumbersRecord) {
  function _numberSelected_(entry: GridNumber): NumbersSelection {
    const { selectedNumbers } = record
    // A second tap on a number removes it. A new number beyond the limit changes nothing, yet the
    // selection is still returned with the tapped entry.
    if (selectedNumbers.includes(entry.number)) {
      select(selectedNumbers.filter((number) => number !== entry.number))
    } else if (selectedNumbers.length < MOST_NUMBERS) {
      select([...selectedNumbers, entry.number])
    }
    return selection(entry)
  }

  function _stRandomNumbers_(count?: number | null): NumbersSelection {
    // Null becomes undefined so that the default count of the picker applies; a count of 0 is
    // passed on as it is.
    selectAscending(_gtRandomNumbers_(count ?? undefined))
    return selection(null)
  }

  function _resetNumbers_(): NumbersSelection {
    select([])
    return selection(null)
  }

  function _setFavorite_({ numeri }: SavedSlip): void {
    selectAscending(numeri)
  }

  // Filtering the grid, not the wanted list, gives ascending order and drops duplicates and
  // numbers outside the grid: [12, 3, 3, 95] selects [3, 12]. Anything beyond the limit is cut
  // from the high end.
  function selectAscending(wanted: readonly number[]): void {
    const entries = record.numbers.filter(({ number }) => wanted.includes(number))
    select(entries.slice(0, MOST_NUMBERS).map(({ number }) => number))
  }

  /** Always a new list: a pre-validated play holds the old one, and must stay what was priced. */
  function select(numbers: number[]): void {
    record.selectedNumbers = numbers
    record.numbersSeleted = numbers.length
    for (const entry of record.numbers) entry.selected = numbers.includes(entry.number)
    // Must come last, as it reads the count and the `selected` flags set above.
    _abilitaDisabilitaNumeri_()
  }

  function _abilitaDisabilitaNumeri_(): void {
    const hasRoom = record.numbersSeleted < MOST_NUMBERS
    // Chosen entries stay enabled at the limit, so that the player can still remove one.
    for (const entry of record.numbers) entry.enabled = hasRoom || entry.selected
  }

  function selection(number: GridNumber | null): NumbersSelection {
    return {
      number,
      numbersSeleted: record.numbersSeleted,
      selectedNumbers: record.selectedNumbers,
    }
  }

  return {
    'NUMBERS-MODULE-numberSelect': passingResult(_numberSelected_),
    'NUMBERS-MODULE-RandomNumbers': passingResult(_stRandomNumbers_),
    'NUMBERS-MODULE-ResetNumbers': passingResult(_resetNumbers_),
    'NUMBERS-MODULE-setFavorite': passingData(_setFavorite_),
  }
}
