import type { DrawBlock } from '@/services/games/dieciEmarbo/giocata'
import type { DrawType } from '@/services/games/drawTypes'

/** As the server keeps them: the IMMEDIATA counts exchanged, a count of 1 perhaps 0 or absent. */
export type SavedDraws = Record<
  DrawType,
  Omit<DrawBlock, 'numeroMultiple' | 'numeroAbbonamenti'> & Partial<DrawBlock>
>

/** An entry of the server's list. */
export interface ListedSlip {
  idCard: string
  numeri: number[]
  importoDieciEMarbo: number
  estrazioni: SavedDraws
  importoNS?: number
  importoDO?: number
  numeroGong: number | null
}

/** One saved slip, fetched to be played again. */
export interface SavedSlip {
  numeri: number[]
  importoBase: number
  estrazioni: SavedDraws
  importoNumeroSpeciale?: number
}

export interface RemoteFavorite extends ListedSlip {
  /** The play as a text that can be compared with `currentCard`. */
  tokenGiocata: string
  /** It has EXTRA on the five-minute draw, but not on another selected one. */
  deprecata: boolean
}

export interface RemoteFavoriteRecord {
  version: string
  /** The play that was last pre-validated, as JSON text. */
  currentCard: string | null
  listFavorite: RemoteFavorite[]
}

export function newRemoteFavoriteRecord(): RemoteFavoriteRecord {
  return { version: '0.0.1', currentCard: null, listFavorite: [] }
}
