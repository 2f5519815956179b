import { onScopeDispose, ref } from 'vue'
import { PostLogonService } from '@/services/games/PostLogonService'
import type { DecidedReceipt } from './decideOutcome'
import { favoriteText, hasVure, withoutVure } from './favoriteText'

/** The play as a favourite. It loses its Vure, a moment later, when that is not offered now. */
export function useFavoriteCard(receipt: DecidedReceipt) {
  const card = ref(favoriteText(receipt))
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))

  async function checkVure(text: string) {
    const isOffered = await new PostLogonService().getGongStatus()
    if (!isOffered && !hasLeft) card.value = withoutVure(text)
  }
  if (card.value && hasVure(card.value)) void checkVure(card.value)

  return card
}
