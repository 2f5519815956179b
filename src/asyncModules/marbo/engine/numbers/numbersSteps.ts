/*
 * Applies each change of the chosen numbers to the shared record and hands the result to the next
 * steps. Nearly every path ends in `choose`, which writes the choice and then refreshes the full
 * flag and the grid. The limit and the kind of slip live in the closure, set by an entry, a change
 * of type or a saved play.
 */
import {
  passingData,
  passingNothing,
  passingResult,
  type Next,
} from '@/services/games/engine/moduleCommand'
import { _gtRandomNumbers_, MOST_NUMBERS } from '@/services/games/engine/numberGrid'
import { tellUnavailable } from '@/services/games/engine/serviceMessages'
import { emitGame } from '../gameEvents'
import type {
  Conversion,
  EntryParameters,
  MarboPiuType,
  TypedPlay,
} from '../marbopiu/marbopiuRecord'
import { choiceAfterTap, firstChoice, plainChoice } from './choices'
import type {
  Choice,
  ChosenPlay,
  GridNumber,
  NumbersRecord,
  NumbersSelection,
} from './numbersRecord'
import { _getNumeriSelezionabili_, type Sistem } from './sistems'

export function numbersSteps(record: NumbersRecord) {
  // A new limit shows on the grid only at the next `choose`.
  let mostNumbers = MOST_NUMBERS
  let isMarboPiu = false

  function _postLogOn_(parameters: EntryParameters): void {
    isMarboPiu = parameters.isMarboPiu
    // A plain slip may carry a default type too, but keeps the general limit.
    const type = isMarboPiu ? parameters.defaultMarboPiuTypeImpl : undefined
    mostNumbers = type?.numbers ?? MOST_NUMBERS
  }

  function _resetNumbers_(): NumbersSelection {
    return choose(plainChoice([]))
  }

  function _numberSelected_(entry: GridNumber): NumbersSelection {
    // A refused tap returns the record itself, so nothing changes, yet the next steps still get a
    // selection.
    return choose(choiceAfterTap(record, entry.number, mostNumbers), entry)
  }

  function _stRandomNumbers_(): NumbersSelection {
    // Without an argument the count is drawn as well; a MarboPiu slip is filled exactly.
    const drawn = _gtRandomNumbers_(isMarboPiu ? mostNumbers : undefined)
    return choose(plainChoice(entriesOf(drawn).map(({ number }) => number)))
  }

  function _changeSistemSelected_({ key }: Sistem): NumbersSelection {
    return choose(firstChoice(key))
  }

  function _changeGame_(type: MarboPiuType): void {
    mostNumbers = type.numbers
    // Numbers chosen under the old limit might be too many for the new type.
    _resetNumbers_()
  }

  function _setFavorite_(play: TypedPlay, next: Next<ChosenPlay>): void {
    const sistem = record.sistems.find(({ key }) => key === (play.sistema || 'NESSUNO'))
    // Leaves before anything is written, so the present slip survives.
    if (!sistem) return tellUnavailable()
    mostNumbers = play.giocataPromozionale?.numbers ?? mostNumbers
    // Must come before the loop, which relies on fresh flags. For Gemelli it already selects the
    // twins and enables nothing, so the loop adds nothing.
    _changeSistemSelected_(sistem)
    for (const entry of entriesOf(play.numeri)) {
      // Both numbers of a Vertibile are heads: the second would take the pair off again.
      if (entry.enabled && !entry.selected) _numberSelected_(entry)
    }
    next({ ...play, extra: currentChoice() })
  }

  function _setNumbers_({ numbers }: Conversion): void {
    _resetNumbers_()
    // Emits the event instead of calling the step, so that the options get each number too.
    for (const entry of entriesOf(numbers)) emitGame('viewEmit_marbo_NumberSelect', entry)
  }

  /** Ascending, and each once. */
  function entriesOf(numbers: readonly number[]): GridNumber[] {
    // Walks the grid, not the argument: [9, 2, 9] gives 2 and 9, and a number outside the grid is
    // dropped.
    return record.numbers.filter(({ number }) => numbers.includes(number))
  }

  function choose(choice: Choice, tapped: GridNumber | null = null): NumbersSelection {
    Object.assign(record, choice)
    // Must follow the assignment and precede `showOnGrid`, which reads the flag.
    record.isMaxSelected = record.numbersSelected === mostNumbers
    showOnGrid()
    return { number: tapped, ...currentChoice() }
  }

  function showOnGrid(): void {
    const { sistemSelected: key, isMaxSelected } = record
    // Both lists are needed: a group holds numbers that are no heads, and a plain slip has no
    // groups.
    const chosen = new Set([...record.selectedNumbers, ...record.sistemNumberGroup.flat()])
    const heads = key === 'NESSUNO' ? undefined : _getNumeriSelezionabili_(key)
    for (const entry of record.numbers) {
      entry.selected = chosen.has(entry.number)
      // Under a system the limit plays no part; only heads can be tapped.
      entry.enabled = heads ? heads.includes(entry.number) : entry.selected || !isMaxSelected
    }
  }

  function currentChoice(): Choice {
    const { numbersSelected, selectedNumbers, sistemSelected, sistemNumberGroup } = record
    return { numbersSelected, selectedNumbers, sistemSelected, sistemNumberGroup }
  }

  return {
    'NUMBERS-MODULE-reset': passingNothing(_resetNumbers_),
    'NUMBERS-MODULE-postLogOn': passingData(_postLogOn_),
    'NUMBERS-MODULE-numberSelect': passingResult(_numberSelected_),
    'NUMBERS-MODULE-RandomNumbers': passingResult(_stRandomNumbers_),
    'NUMBERS-MODULE-ResetNumbers': passingResult(_resetNumbers_),
    'NUMBERS-MODULE-changeSistemSelected': passingResult(_changeSistemSelected_),
    'NUMBERS-MODULE-changeGame': passingData(_changeGame_),
    'NUMBERS-MODULE-setFavorite': _setFavorite_,
    'NUMBERS-MODULE-setNumbers': _setNumbers_,
  }
}
