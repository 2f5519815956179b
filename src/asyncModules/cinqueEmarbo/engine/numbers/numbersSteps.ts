/*
 * Binds the changes of the slip to the names under which they run as steps of a chain, all on one
 * shared record. Steps that alter numbers or Rodaz build an update of the whole slip for the steps
 * after them. Entering, changing the card and resetting only rebuild the slots, and moving the
 * focus or adding a slot builds no update either.
 */
import type { CardKind, SystemMode } from '@/services/games/dorabella/giocata'
import type { PostLogOnParameters } from '@/services/games/dorabella/postLogOnParameters'
import { passingData, passingNothing, passingResult } from '@/services/games/engine/moduleCommand'
import type { SavedCounts } from '../options/slipChanges'
import { _playFavoriteRemoteCard_, type SavedNumbers } from './loadSavedCard'
import type { NumbersRecord } from './numbersRecord'
import {
  _addCombination_,
  _changeFocus_,
  _deleteSlot_,
  _InputNumber_,
  _numberSelected_,
  _randomSlot_,
  _resetAll_,
  _setAllExtra_,
  _setSingleExtra_,
} from './slipChanges'
import { _setParameters_ } from './slipParameters'
import { _updateModel_ } from './slotsUpdate'

export function numbersSteps(record: NumbersRecord) {
  /** A step that changes the slip and hands on its combinations. */
  function publishing<Data>(change: (record: NumbersRecord, data: Data) => void) {
    // The update is read from the record, so it must come after the change; built earlier, it
    // would describe the slip before it.
    return passingResult((data: Data) => {
      change(record, data)
      return _updateModel_(record)
    })
  }

  // The kind must be set before the reset, which reads it to choose the number of slots and cells.
  const startAnew = passingData((kind: CardKind) => {
    record.typeCard = kind
    _resetAll_(record)
  })

  return {
    'NUMBERS-MODULE-enter': startAnew,
    'NUMBERS-MODULE-changeCard': startAnew,
    'NUMBERS-MODULE-ResetNumbers': passingNothing(() => _resetAll_(record)),
    'NUMBERS-MODULE-postLogOn': passingData((answer: PostLogOnParameters) =>
      _setParameters_(record, answer),
    ),
    'NUMBERS-MODULE-numberSelect': publishing(_numberSelected_),
    'NUMBERS-MODULE-DeleteSlot': publishing(_deleteSlot_),
    'NUMBERS-MODULE-RandomSlot': publishing(_randomSlot_),
    'NUMBERS-MODULE-InputNumber': publishing(_InputNumber_),
    'NUMBERS-MODULE-SetAllExtra': publishing(_setAllExtra_),
    'NUMBERS-MODULE-setSingleExtra': publishing(_setSingleExtra_),
    'NUMBERS-MODULE-changeSistemi': passingResult((kind: SystemMode) => {
      // Without a reset the numbers and Rodaz stay, and only the combinations are worked out anew.
      record.typeCard = kind
      return _updateModel_(record)
    }),
    'NUMBERS-MODULE-playFavoriteRemoteCard': passingResult((card: SavedNumbers & SavedCounts) => {
      _playFavoriteRemoteCard_(record, card)
      // The card comes after the spread so that it replaces the update's own `card`.
      return { ..._updateModel_(record), card }
    }),
    'NUMBERS-MODULE-ChangeFocus': (index: number) => _changeFocus_(record, index),
    'NUMBERS-MODULE-AddCombination': () => _addCombination_(record),
    'NUMBERS-MODULE-RandomNumbers': () => {},
  }
}
