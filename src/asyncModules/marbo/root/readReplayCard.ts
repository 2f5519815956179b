/*
 * Checks a stored card against what the game offers now. It ends in one of three ways: an error
 * for a damaged card, `undefined` once the player has been told, or the card itself.
 */
import { ZEVO_MESSAGES } from '@/core/messages'
import type { MarboCard } from '@/services/cart/savedCard'
import { MOST_NUMBERS } from '@/services/games/engine/numberGrid'
import { tell, tellUnavailable } from '@/services/games/engine/serviceMessages'
import type { ReplayMarks } from '@/services/games/root/useCardReplay'
import type { MarboModel } from '../engine'

export type ReplayCard = MarboCard & Omit<ReplayMarks, 'idEdit'>

/** Throws for a damaged card; tells the player of one that the game does not offer any more. */
export function readReplayCard(
  stored: Record<string, unknown>,
  { marbopiu, options }: MarboModel,
): ReplayCard | undefined {
  const { numeri, ruote, sorti } = stored
  const hasNumbers = Array.isArray(numeri) && numeri.length > 0 && numeri.length <= MOST_NUMBERS
  if (!hasNumbers || !Array.isArray(ruote) || !Array.isArray(sorti)) {
    throw new TypeError('the card lacks its numbers, its wheels or its bets')
  }

  // Only the three lists have been checked; their entries have not.
  const card = stored as unknown as ReplayCard
  const type = marbopiu.typeGames?.find(({ name }) => name === card.giocataPromozionale)
  // A withdrawn type is not found, and `undefined` differs from any length. Four numbers for a
  // type of three are refused by the same comparison.
  if (card.giocataPromozionale && type?.numbers !== numeri.length) {
    tellUnavailable()
  } else if ((card.abbonamenti ?? 1) > options.maxSubscription) {
    tell(ZEVO_MESSAGES.MARBO.ERRORE_MAX_ABONAMENTI, [options.maxSubscription])
  } else {
    return card
  }
}
