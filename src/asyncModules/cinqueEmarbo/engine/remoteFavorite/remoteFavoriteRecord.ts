import type { SavedSlip } from './remoteFavoriteCard'

export interface RemoteFavorite extends SavedSlip {
  /** The play as a text that can be compared with `currentCard`. */
  tokenGiocata: string
}

export interface RemoteFavoriteRecord {
  version: string
  /** The text of a `RemoteFavoriteCard`. */
  currentCard: string | null
  listFavorite: RemoteFavorite[]
}

export function newRemoteFavoriteRecord(): RemoteFavoriteRecord {
  return { version: '2.0', currentCard: null, listFavorite: [] }
}
