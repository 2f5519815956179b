import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { readJson } from '@/core/readJson'
import type { SavedCard } from './savedCard'

const STORAGE_NAMES = {
  LOCALCARDS: 'nameSaveMyBettingSheetsLocalStore',
  QRCODECARDS: 'nameSaveMyBettingSheetsLocalQrcodeStore',
} as const

/** The favourites and the cart, newest first: reactive instance services that mirror storage. */
export type CardList = keyof typeof STORAGE_NAMES

export const storageKey = (list: CardList) => ZEVO_CONFIGURATIONS[STORAGE_NAMES[list]]

/** A damaged list counts as empty. An entry that is no text keeps its position, as an empty one. */
export function loadCards(list: CardList): void {
  const stored = readJson(localStorage.getItem(storageKey(list)))
  const entries: unknown[] = Array.isArray(stored) ? stored : []
  service(list).splice(0, Infinity, ...entries.map((one) => (typeof one === 'string' ? one : '')))
}

/** Throws when storage is full; the list in memory then stays as it was, too. */
export function storeCards(list: CardList, cards: readonly SavedCard[]): void {
  localStorage.setItem(storageKey(list), JSON.stringify(cards))
  service(list).splice(0, Infinity, ...cards)
}
