import { isRecord } from '@/core/isRecord'
import {
  parseCard,
  type Card,
  type DieciEMarboCard,
  type DorabellaCard,
  type MarboCard,
  type SavedCard,
} from './savedCard'

/** Gives the value in its type, or throws. */
type Reader<T> = (value: unknown) => T

const BET_KEY = /^(AMBO|TERNO|QUATERNA|CINQUINA|AMBETTO|ESTRATTO(_DETERMINATO_[1-5])?)$/

function refuse(): never {
  throw new TypeError('not a card')
}

const whole: Reader<number> = (value) => {
  const number = typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value
  return typeof number === 'number' && Number.isSafeInteger(number) && number >= 0
    ? number
    : refuse()
}

const flag: Reader<boolean> = (value) => (typeof value === 'boolean' ? value : whole(value) > 0)

const text: Reader<string> = (value) => (typeof value === 'string' ? value : refuse())

const betKey: Reader<string> = (value) => (BET_KEY.test(text(value)) ? text(value) : refuse())

function optional<T>(read: Reader<T>): Reader<T | undefined> {
  return (value) =>
    value === undefined || value === null || value === '' ? undefined : read(value)
}

function list<T>(read: Reader<T>): Reader<T[]> {
  return (value) => (Array.isArray(value) ? value.map(read) : refuse())
}

/** Keeps the named members that are present, in the order in which they are named. */
function record<T>(readers: { [Key in keyof T]: Reader<T[Key]> }): Reader<T> {
  return (value) => {
    if (!isRecord(value)) refuse()
    const members = Object.entries<Reader<unknown>>(readers)
      .map(([key, read]) => [key, read(value[key])])
      .filter(([, member]) => member !== undefined)
    return Object.fromEntries(members) as T
  }
}

const numbers = list(whole)
const maybeWhole = optional(whole)
/** Receipts can tell a single one as 0. */
const maybeCount = optional((value) => whole(value) || 1)
const maybeFlag = optional(flag)
const maybeText = optional(text)

const readMarbo: Reader<Omit<MarboCard, 'tipo'>> = record({
  numeri: numbers,
  ruote: list(text),
  sorti: list(record({ key: betKey, value: (value) => maybeWhole(value) ?? 0 })),
  abbonamenti: maybeCount,
  multiple: maybeCount,
  numeroOro: maybeFlag,
  giocataPromozionale: maybeText,
})

const draw = optional(
  record({
    selezionata: (value) => maybeFlag(value) ?? false,
    numeroMultiple: maybeCount,
    numeroAbbonamenti: maybeCount,
    importoOvertime: maybeWhole,
    importoGong: maybeWhole,
  }),
)

const readDieciEMarbo: Reader<Omit<DieciEMarboCard, 'tipo'>> = record({
  numeri: numbers,
  importo: maybeWhole,
  estrazioni: record({ FREQUENTE: draw, MARBO: draw, IMMEDIATA: draw }),
  numeroSpeciale: maybeFlag,
  doppioOro: maybeFlag,
  numeroGong: (value) => maybeWhole(value) || null,
  tipoModalita: maybeText,
})

const rodaz = { overtimeSelezionato: maybeFlag, importoOvertime: maybeWhole }

const readDorabella: Reader<Omit<DorabellaCard, 'tipo'>> = record({
  tipoModalita: maybeText,
  multiple: maybeCount,
  abbonamenti: maybeCount,
  tipoAbbonamento: maybeWhole,
  giocate: optional(
    list(record({ numeri: numbers, importo: maybeWhole, combinazione: whole, ...rodaz })),
  ),
  cinquine: optional(list(record({ posizione: whole, numeri: numbers, ...rodaz }))),
  numeri: optional(numbers),
  numeroCinquine: maybeWhole,
  importo: maybeWhole,
  ...rodaz,
})

/**
 * The play of a parsed card text, which may come from storage or a partner's page: only the members
 * that the app knows, each of its type. Undefined for what is no card of one of the three games.
 */
export function readCard(value: unknown): Card | undefined {
  if (!isRecord(value)) return undefined
  const { tipo } = value
  try {
    if (tipo === 'DIECIEMARBO') return { ...readDieciEMarbo(value), tipo }
    if (tipo === 'CINQUEEMARBO') return { ...readDorabella(value), tipo }
    if (tipo !== 'MARBO' && tipo !== 'MARBOPIU') return undefined
    const card = readMarbo(value)
    return { ...card, tipo: card.giocataPromozionale ? 'MARBOPIU' : tipo }
  } catch {
    return undefined // a member of the wrong kind
  }
}

/** No screen draws a damaged entry, so nobody could remove it: it goes with the next change. */
export function isReadable(text: SavedCard): boolean {
  return readCard(parseCard(text)) !== undefined
}
