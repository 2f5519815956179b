import { writeXml } from '@/core/http/writeXml'
import type { SavedCard } from '../savedCard'
import { coreParseMobileToQuintex } from './pointOfSaleCard'

/** The XML text in which the booking service takes a whole cart. */
export type BookingDocument = string

export function isConvertible(text: SavedCard): boolean {
  return coreParseMobileToQuintex(text) !== undefined
}

/** Throws rather than leave a card out: the shop sells what the document says. */
export function convertCartJSon2XML(cards: readonly SavedCard[]): BookingDocument {
  const wager = cards.map((text, position) => {
    const play = coreParseMobileToQuintex(text)
    if (!play) throw new TypeError(`card ${position} cannot be booked`)
    return {
      _id: position,
      _game: play.tipologia,
      _price: play.importo,
      _format: 'xml',
      __text: btoa(writeXml(play)),
    }
  })
  return writeXml({ booking: { wager } })
}
