import { CARD_SESSION_KEYS, type CardType } from '@/services/cart/savedCard'

// While a saved card is being edited, its stamp stands under the game's edit key. A slip handed over
// with that stamp replaces the card, so the key must live exactly as long as the edit.

export function editedCardId(cardTypes: readonly CardType[]): string | undefined {
  const ids = cardTypes.map((type) => sessionStorage.getItem(CARD_SESSION_KEYS[type].edit))
  return ids.find((id) => id !== null)
}

export function endEdit(cardTypes: readonly CardType[]): void {
  for (const type of cardTypes) sessionStorage.removeItem(CARD_SESSION_KEYS[type].edit)
}

/** The first of the game's keys under which a card waits to be replayed. */
export function findWaitingCard(
  cardTypes: readonly CardType[],
  isWanted: (text: string) => boolean = () => true,
) {
  for (const type of cardTypes) {
    const key = CARD_SESSION_KEYS[type].replay
    const text = sessionStorage.getItem(key)
    if (text !== null && isWanted(text)) return { key, text }
  }
}
