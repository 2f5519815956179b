import { readDisplayCard, type DisplayCard } from '@/services/cart/displayCard'
import { withoutEditStamp, type SavedCard } from '@/services/cart/savedCard'
import { canBeDrawn } from './shownCard'

interface ListedCard {
  card: DisplayCard
  /** In the stored list, which may hold entries that are not shown. */
  position: number
  /** The card's text as it stays when an edit stamps it. */
  play: string
}

/** What a screen can show of the favourites or of the cart. */
export function listCards(texts: readonly SavedCard[]): ListedCard[] {
  return texts.flatMap((text, position) => {
    const card = readDisplayCard(text)
    return card && canBeDrawn(card) ? [{ card, position, play: withoutEditStamp(text) }] : []
  })
}
