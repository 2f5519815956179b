import { CARD_SESSION_KEYS, type CardType } from '@/services/cart/savedCard'
import { IMPORTED_NUMBERS_KEY } from '../importedNumbers'
import { endEdit } from './editKeys'

const CARD_TYPES: Partial<Record<string, readonly CardType[]>> = {
  dieciEmarbo: ['DIECIEMARBO'],
  marbo: ['MARBO', 'MARBOPIU'],
  cinqueEmarbo: ['CINQUEEMARBO'],
}

/** For a module that was left before its code came: its next entry is for something else. */
export function dropWaitingPlays(module: string): void {
  const cardTypes = CARD_TYPES[module] ?? []
  for (const type of cardTypes) sessionStorage.removeItem(CARD_SESSION_KEYS[type].replay)
  endEdit(cardTypes)
  if (module === 'dieciEmarbo') sessionStorage.removeItem(IMPORTED_NUMBERS_KEY)
}
