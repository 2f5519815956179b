/*
 * Keeps two things in the shared `record`: the text of the card being filled and the list of saved
 * slips, each with a text of the same form, so that equal plays can be found by comparing strings.
 * A card has to be recorded before it can be saved, because the save request is rebuilt from that
 * text.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { passingData, type Next } from '@/services/games/engine/moduleCommand'
import { NO_SAVED_SLIPS } from '@/services/games/engine/serverSlips'
import { isSuccess, type GameAnswer } from '@/services/games/gameRequests'
import {
  _parseModel_,
  readSavedSlips,
  sortedSlip,
  type RemoteFavoriteCard,
  type SavedSlip,
} from './remoteFavoriteCard'
import type { RemoteFavoriteRecord } from './remoteFavoriteRecord'

export function remoteFavoriteSteps(record: RemoteFavoriteRecord) {
  function _currentCard_(giocata: SavedSlip): void {
    record.currentCard = tokenOf(giocata)
  }

  function _SaveCard_(_: unknown, next: Next<object>): void {
    // Parsing the text back yields a fresh object without the members that were undefined. While
    // `currentCard` is null the chain ends here, with no answer to the caller.
    if (record.currentCard) next(saveRequest(JSON.parse(record.currentCard) as RemoteFavoriteCard))
  }

  function _loadCardfavorite_({ messaggio, schedine }: GameAnswer) {
    const slips = messaggio === NO_SAVED_SLIPS ? [] : readSavedSlips(schedine)
    record.listFavorite = slips.map((slip) => ({
      ...sortedSlip(slip),
      tokenGiocata: tokenOf(slip),
    }))
  }

  // A refusal ends the chain, so a caller must not count on being told of one.
  function passSuccess(answer: GameAnswer, next: Next<true>): void {
    if (isSuccess(answer)) next(true)
  }

  return {
    'REMOTE-FAVORITE-MODULE-Card': passingData(_currentCard_),
    'REMOTE-FAVORITE-MODULE-SaveCard': _SaveCard_,
    'REMOTE-FAVORITE-MODULE-SavedCard': passSuccess,
    'REMOTE-FAVORITE-MODULE-loadCardfavorite': passingData(_loadCardfavorite_),
    'REMOTE-FAVORITE-MODULE-deleteSavedCard': passSuccess,
  }
}

/**
 * The recorded card and the listed slips both pass through here; a text built in another way would
 * no longer match for the same play.
 */
function tokenOf(slip: SavedSlip): string {
  return JSON.stringify(_parseModel_(slip))
}

/** The list of plays keeps its place, under the server's name for it. */
function saveRequest(card: RemoteFavoriteCard): object {
  const listName = card.tipoModalita === 'PLURIMA' ? 'cinquine' : 'combinazioni'
  // Only the slip's own `importo` is dropped; the one inside a CLASSICA play stays, because the
  // filter looks at top-level names.
  const members = Object.entries(card)
    .filter(([name]) => name !== 'importo')
    .map(([name, value]) => [name === 'giocate' ? listName : name, value as unknown] as const)
  const tipoCanale = ZEVO_CONFIGURATIONS.channel
  return { ...Object.fromEntries(members), tipoCanale, salva: true, embedder: null }
}
