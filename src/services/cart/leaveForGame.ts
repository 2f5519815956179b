import { errorPopUp } from './errorPopUp'

/** Leaves a play for the game or show that opens next. False when there is no room: the player knows then. */
export function leaveForGame(key: string, play: string): boolean {
  try {
    sessionStorage.setItem(key, play)
    return true
  } catch (error) {
    errorPopUp(error)
    return false
  }
}
