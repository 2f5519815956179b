import { isRecord } from '@/core/isRecord'
import { readJson } from '@/core/readJson'
import { readDisplayCard, type DisplayCard } from '@/services/cart/displayCard'

/**
 * The card of a booking that a shop has played, from its text in the address, which anybody can
 * write: only the saved play in it is read, and its amounts are worked out again.
 */
export function readPlayedCard(text: string): DisplayCard | undefined {
  const row = readJson(text)
  return isRecord(row) && typeof row.saved === 'string' ? readDisplayCard(row.saved) : undefined
}

/** "DD/MM/YYYY ore HH:mm"; empty when the address does not tell it. */
export function playedAt(update: string): string {
  const moment = readJson(update)
  if (!isRecord(moment)) return ''
  const { date, hours } = moment
  return typeof date === 'string' && typeof hours === 'string' ? `${date} ore ${hours}` : ''
}

/** The shop prints one receipt for each draw of a subscription. */
export function hasSeveralReceipts(card: DisplayCard): boolean {
  if (card.tipo !== 'DIECIEMARBO') return card.abbonamenti > 1
  return Object.values(card.estrazioni).some(({ numeroAbbonamenti }) => numeroAbbonamenti > 1)
}
