import { parse10eMarbo, parse5eMarbo, parseMarbo, type PricedCard } from './cardAmounts'
import { readCard } from './readCard'
import { parseCard, type Card, type SavedCard } from './savedCard'

/** A card as the screens show it: a copy with its amounts, and with `saved`, its untouched text. */
export type DisplayCard = PricedCard & { saved: SavedCard }

function priceCard(card: Card): PricedCard {
  if (card.tipo === 'DIECIEMARBO') return parse10eMarbo(card)
  return card.tipo === 'CINQUEEMARBO' ? parse5eMarbo(card) : parseMarbo(card)
}

/** Undefined for a text that is no readable card. A MarboPiu play gets the `tipo` "MARBOPIU". */
export function readDisplayCard(text: SavedCard): DisplayCard | undefined {
  const card = readCard(parseCard(text))
  return card && { ...priceCard(card), saved: text }
}

/** In cents; null for an empty list. */
export function getTotal(cards: readonly SavedCard[]): number | null {
  if (cards.length === 0) return null
  return cards.reduce((total, text) => total + (readDisplayCard(text)?.totalAmount ?? 0), 0)
}
