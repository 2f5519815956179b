import { isRecord } from '@/core/isRecord'
import { parseCard, type SavedCard } from '@/services/cart/savedCard'
import { buildEndConvertToStrCard } from '@/services/games/cards/buildEndConvertToStrCard'
import type { DecidedReceipt } from './decideOutcome'

/** The verified play as a card; null when none is shown, and for a game that has no such card. */
export function favoriteText({
  resultGameObj,
  existsGiocata,
  errorState,
}: DecidedReceipt): SavedCard | null {
  const { tipo } = resultGameObj
  if (!existsGiocata || errorState || tipo === '10EMARBO_MULTIBET') return null
  // The writer logs what it gets, and the receipt's id concerns nobody.
  const card = { ...resultGameObj[tipo], salva: undefined, scontrino: undefined }
  return buildEndConvertToStrCard({ typeGame: tipo, origin: 'verificaVincite', card })
}

export function hasVure(text: SavedCard | null): boolean {
  return Boolean(parseCard(text)?.numeroGong)
}

/** The same card, its keys in the same order, as it can be played while the Vure is not offered. */
export function withoutVure(text: SavedCard): SavedCard {
  const card = parseCard(text)
  if (!card) return text
  card.numeroGong = null
  for (const draw of Object.values(card.estrazioni ?? {})) {
    if (isRecord(draw)) draw.importoGong = 0
  }
  return JSON.stringify(card)
}
