import { ascending } from '@/core/utils/ascending'
import { isRecord } from '@/core/isRecord'
import type { DrawChoice, PlayMode } from '@/services/games/dorabella/giocata'

interface SavedPlay {
  /** CLASSICA counts its plays by `combinazione`, the other modes by `posizione`. */
  combinazione?: number
  posizione?: number
  numeri: number[]
  importo?: number
  importoOvertime?: number
}

/** A slip in the one form whose text stands for it. Which members it has depends on its mode. */
export interface RemoteFavoriteCard {
  tipoModalita: PlayMode
  multiple: number
  abbonamenti: number
  giocate?: SavedPlay[]
  tipoAbbonamento: DrawChoice
  importoBase?: number
  importo?: number
  numeri?: number[]
  numeroCinquine?: number
  importoOvertime?: number
  cinquine?: SavedPlay[]
}

/** An entry of the server's list, or the play that is being filled. */
export interface SavedSlip extends RemoteFavoriteCard {
  combinazioni?: SavedPlay[]
}

/** A slip that cannot be read is left out: it must not hide the others. */
export function readSavedSlips(schedine: unknown): SavedSlip[] {
  return Array.isArray(schedine) ? schedine.filter(isSavedSlip) : []
}

function isSavedSlip(slip: unknown): slip is SavedSlip {
  if (!isRecord(slip) || typeof slip.tipoModalita !== 'string') return false
  const lists = [slip.giocate, slip.combinazioni, slip.cinquine].filter(Boolean)
  const hasSoundLists = lists.every((plays) => Array.isArray(plays) && plays.every(hasNumbers))
  return hasSoundLists && (!slip.numeri || hasNumbers(slip))
}

function hasNumbers(play: unknown): boolean {
  return isRecord(play) && Array.isArray(play.numeri)
}

/** A copy whose numbers ascend, and whose `cinquine` stand in the order of their positions. */
export function sortedSlip(slip: SavedSlip): SavedSlip {
  const { giocate, combinazioni, cinquine, numeri } = slip
  const byPosition = (one: SavedPlay, other: SavedPlay) =>
    (one.posizione ?? 0) - (other.posizione ?? 0)
  return {
    ...slip,
    ...(numeri && withSortedNumbers({ numeri })),
    ...(giocate && { giocate: giocate.map(withSortedNumbers) }),
    ...(combinazioni && { combinazioni: combinazioni.map(withSortedNumbers) }),
    ...(cinquine && { cinquine: cinquine.map(withSortedNumbers).sort(byPosition) }),
  }
}

/** The order in which the members are written here is part of the text. */
export function _parseModel_(slip: SavedSlip): RemoteFavoriteCard {
  const sorted = sortedSlip(slip)
  const { tipoModalita, multiple, abbonamenti, tipoAbbonamento, cinquine = [] } = sorted
  const { importoBase, importo, numeri, numeroCinquine, importoOvertime } = sorted
  const counts = { tipoModalita, multiple, abbonamenti }
  const system = { ...counts, tipoAbbonamento, importoBase, importo, numeri, numeroCinquine }

  switch (tipoModalita) {
    case 'CLASSICA':
      return {
        ...counts,
        giocate: (sorted.combinazioni ?? sorted.giocate ?? []).map(classicPlay),
        tipoAbbonamento,
      }
    case 'PLURIMA':
      return { ...counts, giocate: cinquine.map(listedPlay), tipoAbbonamento, importoBase, importo }
    case 'SISTEMA_INTEGRALE':
      return { ...system, importoOvertime }
    case 'SISTEMA_RIDOTTO':
      return { ...system, cinquine: cinquine.map(generatedPlay) }
    default:
      return { ...counts, giocate: [], tipoAbbonamento }
  }
}

function classicPlay({ combinazione, numeri, importo, importoOvertime }: SavedPlay): SavedPlay {
  return { combinazione, numeri, importo, importoOvertime }
}

function listedPlay({ posizione, numeri, importoOvertime }: SavedPlay): SavedPlay {
  return { posizione, numeri, importoOvertime }
}

function generatedPlay({ numeri, posizione, importoOvertime }: SavedPlay): SavedPlay {
  return { numeri, posizione, importoOvertime }
}

function withSortedNumbers(play: SavedPlay): SavedPlay {
  return { ...play, numeri: ascending(play.numeri) }
}
