import { onScopeDispose, ref } from 'vue'
import { parseCard, withoutVure } from '@/services/cart/savedCard'
import { PostLogonService } from '@/services/games/PostLogonService'
import type { DecidedReceipt } from './decideOutcome'
import { receiptCard } from './receiptCard'

/** The play as a favourite. It loses its Vure, a moment later, when that is not offered now. */
export function useFavoriteCard(receipt: DecidedReceipt) {
  const card = ref(receiptCard(receipt))
  let hasLeft = false
  onScopeDispose(() => (hasLeft = true))

  async function checkVure(text: string) {
    const isOffered = await new PostLogonService().getGongStatus()
    if (!isOffered && !hasLeft) card.value = withoutVure(text)
  }
  if (card.value && parseCard(card.value)?.numeroGong) void checkVure(card.value)

  return card
}
