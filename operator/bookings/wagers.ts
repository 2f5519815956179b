/*
 * Turns a booking document into wagers, and refuses it when a price is wrong. Two parsers work in
 * turn: the first reads the outer document, the second the card inside each wager, which travels
 * as base64 text. `writeWager` goes through `readWager` too, so a wager made here has the same
 * form as one received.
 */
import { XMLParser, XMLValidator } from 'fast-xml-parser'
import { recordOf } from '../recordOf'
import { toXml } from '../toXml'
import { cardPriceCents, listOf, type TerminalCard } from './terminalCards'

/** One card of a booking. */
export interface Wager {
  id: string
  game: string
  priceCents: number
  /** The card's XML in base64, as it was sent. */
  text: string
  card: TerminalCard
}

type Reading = { wagers: Wager[]; problem?: never } | { wagers?: never; problem: string }

/**
 * Values stay text here, since base64 made of digits alone would otherwise turn into a number.
 */
const documentParser = new XMLParser({
  ignoreAttributes: false,
  attributeNamePrefix: '_',
  parseTagValue: false,
})
/**
 * Values are converted here, and the strict comparisons with `true` and with the price rely on it.
 */
const cardParser = new XMLParser()

/** The wagers of a booking document, unless one of them costs something else than it says. */
export function readWagers(document: unknown): Reading {
  const elements = listOf(recordOf(parse(documentParser, String(document)).booking).wager)
  const wagers = elements.map(readWager)
  if (wagers.length === 0) return { problem: 'no wagers' }
  const problem = wagers.map(problemOf).find(Boolean)
  return problem ? { problem } : { wagers }
}

/** For bookings that the operator makes itself. */
export function writeWager(card: TerminalCard, position: number): Wager {
  const importo = cardPriceCents(card)
  const priced = { tipologia: card.tipologia, importo, ...card }
  return readWager({
    _id: position,
    _game: card.tipologia,
    _price: importo,
    '#text': Buffer.from(toXml(priced)).toString('base64'),
  })
}

export function totalCents(wagers: readonly Wager[]): number {
  return wagers.reduce((sum, { priceCents }) => sum + priceCents, 0)
}

function readWager(element: unknown): Wager {
  const { _id, _game, _price, '#text': content } = recordOf(element)
  const text = String(content)
  // The card's fields need a common root, as the validator accepts only one.
  const cardXml = `<card>${Buffer.from(text, 'base64').toString()}</card>`
  const card = recordOf(parse(cardParser, cardXml).card)
  return { id: String(_id), game: String(_game), priceCents: Number(_price), text, card }
}

function problemOf({ id, game, priceCents, card }: Wager): string | undefined {
  const dueCents = cardPriceCents(card)
  // Written as a negation so that NaN is refused along with 0.
  if (card.tipologia !== game || !(dueCents > 0)) return `wager ${id} holds no play of ${game}`
  if (priceCents !== dueCents || card.importo !== dueCents) return `wager ${id} costs ${dueCents}`
  return undefined
}

function parse(parser: XMLParser, xml: string) {
  // For bad XML `validate` returns an error object, which is truthy, hence the comparison with
  // `true`.
  return XMLValidator.validate(xml) === true ? recordOf(parser.parse(xml)) : {}
}
