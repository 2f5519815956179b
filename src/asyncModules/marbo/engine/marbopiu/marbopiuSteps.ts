/*
 * Steps that keep the offered MarboPiu types and the selected one in the shared record. The
 * post-logon fills the list, and the other steps look names up in it, so they find nothing before
 * it. A step lets its chain go on by calling `next`; returning without that ends the chain there.
 */
import type { Next } from '@/services/games/engine/moduleCommand'
import { tellUnavailable } from '@/services/games/engine/serviceMessages'
import type { SavedPlay } from '@/services/games/marbo/savedPlay'
import { emitGame } from '../gameEvents'
import type {
  Conversion,
  EntryParameters,
  MarboPiuRecord,
  MarboPiuType,
  TypedPlay,
} from './marbopiuRecord'
import { defaultTypeName, readTypes } from './marbopiuTypes'

export function marbopiuSteps(record: MarboPiuRecord) {
  function _setGame_(parameters: EntryParameters, next: Next<EntryParameters>, fail: () => void) {
    record.typeGames = readTypes(parameters.promozioni)
    const type = _getGame_(defaultTypeName()) ?? record.typeGames[0]
    if (type) {
      record.currentSelected = type
      // A plain slip gets the type too, so later steps must look at `isMarboPiu` before they apply
      // it.
      next({ ...parameters, defaultMarboPiuTypeImpl: type })
    } else if (parameters.isMarboPiu) {
      fail()
      tellUnavailable()
    } else {
      next(parameters)
    }
  }

  function _changeGame_(name: string, next: Next<MarboPiuType>): void {
    record.currentSelected = _getGame_(name)
    if (record.currentSelected) next(record.currentSelected)
  }

  function _setFavorite_(play: SavedPlay, next: Next<TypedPlay>): void {
    // The null tells later steps that no type sets the limit; the selected type stays as it was.
    if (!play.giocataPromozionale) return next({ ...play, giocataPromozionale: null })
    const type = _getGame_(play.giocataPromozionale)
    if (!type) return tellUnavailable() // withdrawn: its stakes would be sold under another name
    record.currentSelected = type
    next({ ...play, giocataPromozionale: type })
  }

  function _convertFromMarbo_(numbers: readonly number[], next: Next<Conversion>): void {
    const typeGame = typeForCount(numbers.length)?.name
    if (!typeGame) return
    // The change of type clears the grid, so the numbers may go on only from its answer; sent
    // earlier, they would be wiped.
    emitGame('viewEmit_marbo_ChangeMarboPiuGame', typeGame, () => next({ numbers, typeGame }))
  }

  /** None for no numbers, or for more than any type takes. */
  function typeForCount(count: number): MarboPiuType | null {
    const types = record.typeGames ?? []
    // `every` is true for an empty list, so without types this gives null as well.
    if (count === 0 || types.every(({ numbers }) => numbers < count)) return null
    // If several types take the same count, the last by name wins.
    const fitting = types.filter(({ numbers }) => numbers === count).pop()
    return fitting ?? _getGame_(defaultTypeName()) ?? record.currentSelected
  }

  function _getGame_(name: string): MarboPiuType | null {
    return record.typeGames?.find((type) => type.name === name) ?? null
  }

  return {
    'MARBOPIU-MODULE-postLogOn': _setGame_,
    'MARBOPIU-MODULE-changeGame': _changeGame_,
    'MARBOPIU-MODULE-setFavorite': _setFavorite_,
    'MARBOPIU-MODULE-convertFromMarbo': _convertFromMarbo_,
  }
}
