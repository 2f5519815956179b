import type { SavedCard } from '@/services/cart/savedCard'
import { buildEndConvertToStrCard } from '@/services/games/cards/buildEndConvertToStrCard'
import type { DecidedReceipt } from './decideOutcome'

/** The verified play as a card; null when none is shown, and for a game that has no such card. */
export function receiptCard({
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
