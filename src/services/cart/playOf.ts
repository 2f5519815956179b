import { service } from '@/core/instanceServices'
import { ascending } from '@/core/utils/ascending'
import { DRAW_TYPES } from '@/services/games/drawTypes'
import { parse10eMarbo, parse5eMarbo, parseMarbo } from './cardAmounts'
import { readCard } from './readCard'
import {
  parseCard,
  withoutEditStamp,
  type Card,
  type DieciEMarboCard,
  type DorabellaCard,
  type MarboCard,
  type SavedCard,
} from './savedCard'

/**
 * The text by which cards are compared: what was played, and nothing else. A receipt, a draw show and a
 * game write the same play with other members, and in another order.
 */
export function playOf(text: SavedCard): string {
  const card = readCard(parseCard(text))
  return card ? JSON.stringify({ tipo: card.tipo, ...contentOf(card) }) : withoutEditStamp(text)
}

/** The same test as the favourites' toggle makes, so that an empty heart never removes a card. */
export function isFavorite(text: SavedCard | null): boolean {
  if (!text) return false
  return service('LOCALCARDS').map(playOf).includes(playOf(text))
}

function contentOf(card: Card): object {
  if (card.tipo === 'DIECIEMARBO') return tenMarboContent(card)
  return card.tipo === 'CINQUEEMARBO' ? dorabellaContent(card) : marboContent(card)
}

function tenMarboContent(card: DieciEMarboCard) {
  const { numeri, importo, estrazioni, numeroGong, tipoModalita } = parse10eMarbo(card)
  const draws = DRAW_TYPES.map((type) => {
    const { selezionata, numeroMultiple, numeroAbbonamenti, importoOvertime } = estrazioni[type]
    const counts = [numeroAbbonamenti, numeroMultiple]
    // Immediate draws are counted under either name.
    return selezionata && [type === 'IMMEDIATA' ? Math.max(...counts) : counts, importoOvertime]
  })
  // Vudeva Riv includes Zevoro Rez, and some cards carry both flags.
  const gold = card.doppioOro ? 2 : Number(card.numeroSpeciale ?? false)
  // The stake on the Vure is always that of the play.
  return { numeri: ascending(numeri), importo, gold, numeroGong, draws, tipoModalita }
}

function marboContent(card: MarboCard) {
  const { numeri, ruote, numeroOro = false, giocataPromozionale } = card
  const { abbonamenti, multiple } = parseMarbo(card)
  const bets = card.sorti.filter(({ value }) => value > 0).map(({ key, value }) => [key, value])
  return {
    numeri: ascending(numeri),
    ruote: [...ruote].sort(),
    bets: bets.sort(),
    numeroOro,
    giocataPromozionale,
    abbonamenti,
    multiple,
  }
}

/** Without the stakes, which the game sets. */
function dorabellaContent(card: DorabellaCard) {
  const { tipoModalita, abbonamenti, multiple, tipoAbbonamento = 0 } = parse5eMarbo(card)
  const combinations = combinationsOf(card, tipoModalita).map(
    ({ numeri = [], overtimeSelezionato, importoOvertime = 0 }) => [
      ...ascending(numeri),
      overtimeSelezionato || importoOvertime > 0,
    ],
  )
  return { tipoModalita, combinations: combinations.sort(), abbonamenti, multiple, tipoAbbonamento }
}

/** A card may bring the empty list of another mode. */
function combinationsOf(card: DorabellaCard, mode: string) {
  if (mode === 'CLASSICA') return card.giocate ?? []
  return mode === 'PLURIMA' ? (card.cinquine ?? []) : [card]
}
