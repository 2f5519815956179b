import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { loadCards, storeCards } from './cardLists'
import { errorPopUp } from './errorPopUp'
import { playOf } from './playOf'
import {
  findEditSource,
  parseCard,
  withoutEditStamp,
  type FavoriteCode,
  type SavedCard,
} from './savedCard'

/** Adds the card to the favourites, or removes it when it is one already. */
export function saveRequest(text: SavedCard): void {
  if (!parseCard(text)) return
  loadCards('LOCALCARDS')
  // Nobody can see or remove a damaged entry, so it must not take up a place.
  const favorites = service('LOCALCARDS').filter((entry) => parseCard(entry))
  const code = toggle(favorites, text)
  try {
    storeCards('LOCALCARDS', favorites)
  } catch (error) {
    return errorPopUp(error)
  }
  BUS.emit('RESPONSE-SAVE-CARD', code)
}

function toggle(favorites: SavedCard[], text: SavedCard): FavoriteCode {
  const play = playOf(text)
  const others = favorites.filter((entry) => playOf(entry) !== play)
  if (others.length < favorites.length) {
    favorites.splice(0, Infinity, ...others) // an older version may have kept it twice
    return 'CARD_DELETED'
  }

  const source = findEditSource(favorites, text)
  if (source >= 0) favorites.splice(source, 1)
  else if (favorites.length >= ZEVO_CONFIGURATIONS.limitSaveCardsFavorites) return 'CARDS_FULL'
  favorites.unshift(withoutEditStamp(text))
  return 'CARD_SAVED'
}
