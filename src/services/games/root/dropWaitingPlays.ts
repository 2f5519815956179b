import { CARD_SESSION_KEYS } from '@/services/cart/savedCard'
import { IMPORTED_NUMBERS_KEY } from '../importedNumbers'

/** For a game that was left before its code came: the next entry is for something else. */
export function dropWaitingPlays(): void {
  for (const { replay, edit } of Object.values(CARD_SESSION_KEYS)) {
    sessionStorage.removeItem(replay)
    sessionStorage.removeItem(edit)
  }
  sessionStorage.removeItem(IMPORTED_NUMBERS_KEY)
}
