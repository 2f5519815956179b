import { isRecord } from '@/core/isRecord'
import { readJson } from '@/core/readJson'
import type { DrawType } from '@/services/games/drawTypes'

/**
 * One play kept outside a game, as JSON text, which only the functions below rewrite. `playOf` tells
 * whether two are the same play.
 */
export type SavedCard = string

interface Stamped {
  /** The server time at which an edit of the card began: a number when stored, a text from a game. */
  idEdit?: number | string
}

// Amounts are cents. A card made from a receipt may lack an amount (0) or a count (1).

export interface DieciEMarboDraw {
  selezionata: boolean
  numeroMultiple?: number
  numeroAbbonamenti?: number
  importoOvertime?: number
  importoGong?: number
}

export interface DieciEMarboCard extends Stamped {
  tipo: 'DIECIEMARBO'
  numeri: number[]
  importo?: number
  estrazioni: Partial<Record<DrawType, DieciEMarboDraw>>
  numeroSpeciale?: boolean
  doppioOro?: boolean
  numeroGong?: number | null
  /** Only on the card of a multi-bet ticket, which can be neither shown nor booked. */
  tipoModalita?: string
}

export interface MarboBet {
  key: string
  value: number
}

export interface MarboCard extends Stamped {
  /** The games write "MARBO" for a MarboPiu play too; `giocataPromozionale` tells them apart. */
  tipo: 'MARBO' | 'MARBOPIU'
  numeri: number[]
  ruote: string[]
  sorti: MarboBet[]
  abbonamenti?: number
  multiple?: number
  numeroOro?: boolean
  giocataPromozionale?: string
}

export type DorabellaMode = 'CLASSICA' | 'PLURIMA' | 'SISTEMA_INTEGRALE' | 'SISTEMA_RIDOTTO'

interface RodazChoice {
  overtimeSelezionato?: boolean
  importoOvertime?: number
}

export interface DorabellaCard extends Stamped, RodazChoice {
  tipo: 'CINQUEEMARBO'
  /** Absent for a CLASSICA play. A card of a mode that the app does not know costs nothing. */
  tipoModalita?: DorabellaMode | (string & {})
  multiple?: number
  abbonamenti?: number
  tipoAbbonamento?: number | string
  /** CLASSICA */
  giocate?: ({ combinazione: number; numeri: number[]; importo?: number } & RodazChoice)[]
  /** PLURIMA */
  cinquine?: ({ posizione: number; numeri: number[] } & RodazChoice)[]
  /** The systems */
  numeri?: number[]
  numeroCinquine?: number
  /** All but CLASSICA */
  importo?: number
}

/** A `SavedCard`, read. */
export type Card = DieciEMarboCard | MarboCard | DorabellaCard

export type CardType = Card['tipo']

/** The session keys by which a card reaches its game, and an edited one finds its source again. */
export const CARD_SESSION_KEYS = {
  DIECIEMARBO: { replay: 'REPLAY_DIECIEMARBO', edit: 'EDIT_DIECIEMARBO_CARD_ID' },
  MARBO: { replay: 'REPLAY_MARBO', edit: 'EDIT_MARBO_CARD_ID' },
  MARBOPIU: { replay: 'REPLAY_MARBOPIU', edit: 'EDIT_MARBOPIU_CARD_ID' },
  CINQUEEMARBO: { replay: 'REPLAY_CINQUEEMARBO', edit: 'EDIT_DR_CARD_ID' },
} as const satisfies Record<CardType, { replay: string; edit: string }>

export type FavoriteCode = 'CARD_SAVED' | 'CARD_DELETED' | 'CARDS_FULL'

/** How the booking service took a card that was handed to the cart. */
export interface BookingAnswer {
  status: boolean
  errorDescription: string
  bookingId: string
}

/** The members of a card text, unchecked; undefined when the text is no JSON record. */
export function parseCard(text: string | null): Record<string, unknown> | undefined {
  const card = readJson(text)
  return isRecord(card) ? card : undefined
}

/** The card with `idEdit` as its last key. A text that is no card stays as it is. */
export function withEditStamp(text: SavedCard, idEdit: number | string): SavedCard {
  const card = parseCard(withoutEditStamp(text))
  return card ? JSON.stringify({ ...card, idEdit }) : text
}

/** A text without a stamp stays as it is. */
export function withoutEditStamp(text: SavedCard): SavedCard {
  const card = parseCard(text)
  return card && 'idEdit' in card ? JSON.stringify({ ...card, idEdit: undefined }) : text
}

/** The same play, its keys in the same order, as it can be played while the Vure is not offered. */
export function withoutVure(text: SavedCard): SavedCard {
  const card = parseCard(text)
  if (card?.tipo !== 'DIECIEMARBO') return text
  card.numeroGong = null
  const draws = isRecord(card.estrazioni) ? Object.values(card.estrazioni) : []
  for (const draw of draws.filter(isRecord)) draw.importoGong = 0
  return JSON.stringify(card)
}

/** Where the card stands that this one is an edit of; -1 when it is none, or its source has gone. */
export function findEditSource(cards: readonly SavedCard[], edited: SavedCard): number {
  const stampOf = (text: SavedCard) => Number(parseCard(text)?.idEdit ?? NaN)
  const stamp = stampOf(edited)
  return cards.findIndex((text) => stampOf(text) === stamp)
}

/** Ends the edit in every game. */
export function cleanSession(): void {
  for (const { edit } of Object.values(CARD_SESSION_KEYS)) sessionStorage.removeItem(edit)
}
