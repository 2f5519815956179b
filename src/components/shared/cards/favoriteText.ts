import { isFavorite } from '@/services/cart/playOf'
import { withoutEditStamp, withoutVure, type SavedCard } from '@/services/cart/savedCard'
import type { CardHost, ShownCard } from './shownCard'

const TICKET_FIELDS = [
  'ricevitoria',
  'dataEstrazione',
  'scontrino',
  'totalAmount',
  'importoNumeroSpeciale',
  'importoDoppioOro',
  'amount',
  'progEstrFreq',
]

/** The play of a scanned receipt as the games write it: no ticket fields, and `tipo` last. */
function decodeForFavorite(ticket: object): object {
  const { tipo, ...play }: Record<string, unknown> = { ...ticket }
  if (tipo === 'CINQUEEMARBO' && play.tipoModalita === 'CLASSICA') delete play.tipoModalita
  for (const field of TICKET_FIELDS) delete play[field]
  return { ...play, tipo }
}

/** The text with which the card's game opens. */
export function replayText({ saved }: ShownCard, from: CardHost): SavedCard | undefined {
  if (typeof saved !== 'object') return saved
  return JSON.stringify(from === 'QrResult' ? decodeForFavorite(saved) : saved)
}

/** A play becomes a favourite without a Vure that cannot be played; one that is keeps its text. */
export function favoriteText(text: SavedCard, isGongAvailable: boolean): SavedCard {
  const play = withoutEditStamp(text)
  return isGongAvailable || isFavorite(play) ? play : withoutVure(play)
}
