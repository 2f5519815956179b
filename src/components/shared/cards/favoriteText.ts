import { isRecord } from '@/core/isRecord'
import { isFavorite, parseCard, withoutEditStamp, type SavedCard } from '@/services/cart/savedCard'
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
  return checkGongstatusAndRemove(withoutEditStamp(text), isGongAvailable)
}

function checkGongstatusAndRemove(text: SavedCard, isGongAvailable: boolean): SavedCard {
  if (isGongAvailable || isFavorite(text)) return text
  const card = parseCard(text)
  if (card?.tipo !== 'DIECIEMARBO') return text
  card.numeroGong = null
  const draws = isRecord(card.estrazioni) ? Object.values(card.estrazioni) : []
  for (const draw of draws.filter(isRecord)) draw.importoGong = 0
  return JSON.stringify(card)
}
