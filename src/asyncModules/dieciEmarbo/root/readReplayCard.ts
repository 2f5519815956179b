/*
 * Checks a stored card before it is replayed and has three outcomes: the card itself, an exception
 * for a malformed one, or undefined after a message to the player.
 */
import { isRecord } from '@/core/isRecord'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import type { DieciEMarboCard } from '@/services/cart/savedCard'
import type { GamesParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import { DRAW_TYPES } from '@/services/games/drawTypes'
import type { ReplayMarks } from '@/services/games/root/useCardReplay'

export type ReplayCard = DieciEMarboCard & Omit<ReplayMarks, 'idEdit'>

/** Throws for a card without numbers or draws; tells the player of one with too many Marbo draws. */
export function readReplayCard(
  stored: Record<string, unknown>,
  parameters: GamesParameters | null,
): ReplayCard | undefined {
  const { numeri, estrazioni } = stored
  const hasNumbers = Array.isArray(numeri) && numeri.length > 0
  // Every draw type needs its record, even one that is not selected.
  const hasDraws = isRecord(estrazioni) && DRAW_TYPES.every((type) => isRecord(estrazioni[type]))
  if (!hasNumbers || !hasDraws) throw new TypeError('the card lacks its numbers or its draws')

  const card = stored as unknown as ReplayCard
  const { selezionata, numeroAbbonamenti = 1 } = card.estrazioni.MARBO ?? {}
  // While the parameters are unknown no limit applies. With a maximum of 5, a selected Marbo draw
  // with 8 subscriptions is refused and the message names the 5; a missing count passes as 1.
  const most = parameters?.MARBO.massimoNumeroAbbonamenti ?? Infinity
  if (!selezionata || numeroAbbonamenti <= most) return card
  showMessage(ZEVO_MESSAGES.DIECIEMARBO.ERRORE_MAX_ABONAMENTI, { buttons: true, values: [most] })
}
