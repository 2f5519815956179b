import type { PricedCard } from '@/services/cart/cardAmounts'
import type { CardType, SavedCard } from '@/services/cart/savedCard'

/** A display card, or the play of a scanned receipt, whose `saved` is a record with ticket fields. */
export type ShownCard = PricedCard & { saved?: SavedCard | object }

/** The two lists, the detail of a receipt, a card of a played booking, the result of a scan. */
export type CardHost = 'FavoriteCards' | 'Cart' | 'QrResult' | 'QrPlayedResult' | 'scan'

/** What a list of favourites tells its cards; both only inside a game. */
export interface ModelCard {
  context?: string
  gongStatus?: boolean
}

interface CardGame {
  label: string
  /** Gives the game's colours to all that stands inside. */
  theme: string
  trackedAs: string
}

export const CARD_GAMES = {
  DIECIEMARBO: { label: '10eMarbo', theme: 'is-10emarbo', trackedAs: '10emarbo' },
  MARBO: { label: 'Marbo', theme: 'is-marbo', trackedAs: 'marbo' },
  MARBOPIU: { label: 'Marbo Più', theme: 'is-marbo', trackedAs: 'marbo' },
  CINQUEEMARBO: { label: 'DoraBELLA', theme: 'is-dorabella', trackedAs: 'dorabella' },
} as const satisfies Record<CardType, CardGame>

/** A 10eMarbo receipt with several bets is no single play, and has no card. */
export function canBeDrawn(card: ShownCard): boolean {
  if (card.tipo === 'DIECIEMARBO') return !('tipoModalita' in card && card.tipoModalita)
  return Object.hasOwn(CARD_GAMES, card.tipo)
}
