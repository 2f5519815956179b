/*
 * Emits the tracking event for a click on a card, named after its game and the place where it is
 * shown.
 */
import { BUS } from '@/core/events/viewBus'
import type { CardType } from '@/services/cart/savedCard'
import { CARD_GAMES, type CardHost } from './shownCard'

const FAVORITES = { place: 'preferite', suffix: '' }

const PLACES: Partial<Record<CardHost, typeof FAVORITES>> = {
  Cart: { place: 'carrello', suffix: ' app' },
  QrPlayedResult: { place: 'punto vendita', suffix: '' },
}

export function trackCardAction(tipo: CardType, from: CardHost, action: string): void {
  // A host without an entry counts as the favourites. From `Cart`, the type ends in `
  // app:carrello:click` and the name begins with `carrello:`.
  const { place, suffix } = PLACES[from] ?? FAVORITES
  BUS.emit('APP-TRACKING', 'DYNAMIC:EVENT', {
    type: `${CARD_GAMES[tipo]?.trackedAs ?? ''}${suffix}:${place}:click`,
    name: `${place}:${action}`,
  })
}
