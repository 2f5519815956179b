/*
 * Turns a play into a card text: it clones the play, brings a reported one into the card layout
 * through `modelGame`, adds `tipo`, puts the lists in order and serialises the result. Sorting and
 * deleting change the card in place, so the caller's play stays untouched only because of the
 * clone made first.
 */
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { cloneJSObject } from '@/core/utils/records'
import type { SavedCard } from '@/services/cart/savedCard'
import type { GameCardEnvelope, Play } from './gameCardEnvelope'
import { modelGame } from './modelGame'

type GameName = GameCardEnvelope['typeGame']

/** The games as receipts name them, and the origins that report a play in a receipt's layout. */
const CARD_TYPES: Partial<Record<GameName, GameName>> = {
  '10EMARBO': 'DIECIEMARBO',
  MARBO: 'MARBO',
  DORABELLA: 'CINQUEEMARBO',
}
const REPORTING_ORIGINS: GameCardEnvelope['origin'][] = [
  'verificaVincite',
  'estrazioneFrequenteDetail',
  'estrazioneImmediataDetail',
]

const PUT_IN_ORDER: Partial<Record<GameName, (card: Play) => void>> = {
  DIECIEMARBO: sortNumbers,
  MARBO: putMarboInOrder,
  CINQUEEMARBO: putDorabellaInOrder,
}

/** Writes a play of the games, or of a checked receipt, as a card. Null for an unknown game. */
export function buildEndConvertToStrCard(envelope: GameCardEnvelope): SavedCard | null {
  logInfo('[view mix buildEndConvertCard]', envelope)
  const { origin } = envelope
  const play = cloneJSObject(envelope.card) as Play
  // Only a reporting origin translates the game's name. `10EMARBO` from `confirm` therefore keeps
  // its name, finds no sorter below and ends as null.
  const reported = REPORTING_ORIGINS.includes(origin) ? CARD_TYPES[envelope.typeGame] : undefined
  const typeGame = reported ?? envelope.typeGame
  const card = reported ? modelGame({ typeGame, origin, card: play }) : play
  const putInOrder = PUT_IN_ORDER[typeGame]
  // `modelGame` returns an empty string for a game and origin it has no layout for, which counts
  // as no card here.
  if (!card || !putInOrder) return null

  card.tipo = typeGame
  putInOrder(card)
  return JSON.stringify(card)
}

function putMarboInOrder(card: Play): void {
  sortNumbers(card)
  for (const bet of recordsOf(card.sorti)) {
    delete bet.moltiplicatore
    delete bet.precisione
  }
  if (Array.isArray(card.ruote)) card.ruote.sort()
}

function putDorabellaInOrder(card: Play): void {
  // A missing `tipoModalita` is read as CLASSICA, and a CLASSICA card is written without it, so
  // both forms give the same text.
  switch (card.tipoModalita ?? 'CLASSICA') {
    case 'CLASSICA':
      sortCombinations(card.giocate, 'combinazione')
      delete card.tipoModalita
      break
    case 'PLURIMA':
      sortCombinations(card.cinquine, 'posizione')
      break
    case 'SISTEMA_INTEGRALE':
    case 'SISTEMA_RIDOTTO':
      sortNumbers(card)
  }
}

function sortCombinations(combinations: unknown, place: string): void {
  if (!Array.isArray(combinations)) return
  combinations.sort((one: Play, other: Play) => Number(one[place]) - Number(other[place]))
  recordsOf(combinations).forEach(sortNumbers)
}

function sortNumbers({ numeri }: Play): void {
  // Without a comparison function, `sort` would compare as text and put 10 before 9.
  if (Array.isArray(numeri)) numeri.sort((one, other) => Number(one) - Number(other))
}

function recordsOf(list: unknown): Play[] {
  return Array.isArray(list) ? list.filter(isRecord) : []
}
