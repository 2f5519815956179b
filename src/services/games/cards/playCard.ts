/*
 * Hands a card text over to a game and then asks for that game's section. The handover comes first
 * and may fail; the layer and the section then stay as they are, since the game would have nothing
 * to replay.
 */
import { showLayer } from '@/appState'
import { LAYERS } from '@/core/constants'
import type { DorabellaCardKind, SectionRequest } from '@/core/sections'
import { BUS } from '@/core/events/viewBus'
import { leaveForGame } from '@/services/cart/leaveForGame'
import { CARD_SESSION_KEYS, parseCard, type SavedCard } from '@/services/cart/savedCard'

const CARD_TYPES = {
  dieciEmarbo: 'DIECIEMARBO',
  marbo: 'MARBO',
  marboPiu: 'MARBOPIU',
  cinqueEmarbo: 'CINQUEEMARBO',
} as const

type GameSection = keyof typeof CARD_TYPES

/** Opens a game with a card, which it replays once it has entered. */
export function playCard(game: GameSection, text: SavedCard): void {
  if (!leaveForGame(CARD_SESSION_KEYS[CARD_TYPES[game]].replay, text)) return
  showLayer(LAYERS.STACK)
  BUS.emit('CHANGE-VIEW-SECTION', sectionFor(game, text), true)
}

function sectionFor(game: GameSection, text: SavedCard): SectionRequest {
  if (game !== 'cinqueEmarbo') return game
  const kind = parseCard(text)?.tipoModalita as DorabellaCardKind | undefined
  // A card that names no kind leads to `cinqueEmarbo:PLURIMA`.
  return `${game}:${kind ?? 'PLURIMA'}`
}
