/*
 * Answers a phone's requests to add, change, cancel and look up bookings in XML, and lets a shop
 * terminal play a booking from its code. The handlers share the one store created when the service
 * is set up, and they check a booking's owner or state before they touch it. On the phone's side a
 * refusal travels as a code inside the XML result, whereas the terminal signals it by HTTP status
 * with a JSON problem. Two small builders give the XML answers their common shape.
 */
import { html, json, xml } from '../answers'
import { Bookings, type Booking } from '../bookings/Bookings'
import { romeMinute } from '../bookings/romeMinute'
import { bookSampleCards, SAMPLE_CARDS_PAGE } from '../bookings/sampleCardsPage'
import { readWagers, totalCents } from '../bookings/wagers'
import type { Operator } from '../Operator'
import { toXml } from '../toXml'

const TOTEM = '/serviziFE/Booking/services/rest/totem'
const CODE_PREFIX = 'PRNMRB'
/**
 * Anchored at the start, so the same letters further on in an id are left alone.
 */
const SCANNED_PREFIX = new RegExp(`^${CODE_PREFIX}`)

/**
 * Codes of the XML result, where 0 means success. A change that cannot be made gets 100, while a
 * lookup tells a closed booking (200) from one that is gone (201).
 */
const REFUSED = 100
const CLOSED = 200
const GONE = 201

/** For so long past its expiry the service still finds a booking, and the app must cancel it. */
const GRACE_MS = 3_600_000

/** The booking service, and the shop's terminal that plays a booking from its code. */
export function bookingService(operator: Operator) {
  const bookings = new Bookings(operator.clock)

  // Another device's booking comes back as undefined, just like an unknown id, so the caller's
  // answer does not reveal that it exists.
  function findOwn({ bookingId, deviceId }: Record<string, unknown>) {
    const booking = bookings.find(bookingId)
    return booking?.deviceId === deviceId ? booking : undefined
  }

  // The state comes first, so a booking that is not open is refused whatever the document holds.
  // The wagers are replaced after the document has been read, so a refused document leaves the
  // earlier wagers in place.
  function update(booking: Booking, document: unknown) {
    const state = bookings.stateOf(booking)
    if (state !== 'open') return refusal(REFUSED, `the booking is ${state}`)
    const { wagers, problem } = readWagers(document)
    if (!wagers) return refusal(REFUSED, problem)
    bookings.replaceWagers(booking, wagers)
    return acceptance(booking)
  }

  // Unlike an update, this does not ask for an open booking: one past its expiry must still be
  // cancellable by the app.
  function cancel(booking: Booking) {
    if (booking.isCancelled) return refusal(REFUSED, 'the booking is cancelled')
    bookings.cancel(booking)
    return acceptance(booking)
  }

  function lookUp(booking: Booking | undefined) {
    // An unknown one is gone: else a browser's cart would be stuck after every restart.
    if (!booking || booking.isCancelled) return refusal(GONE, 'no such booking')
    if (booking.isClosed) return refusal(CLOSED, 'the booking is closed')
    // The limit itself still counts as found: with an expiry at 12:00:00 the booking is accepted
    // up to 13:00:00.000 and answered with 201 a millisecond later.
    const isGone = operator.clock.now() > booking.expiresAt + GRACE_MS
    return isGone ? refusal(GONE, 'the booking is expired') : acceptance(booking)
  }

  function history(deviceId: unknown) {
    // What drops out are the bookings cancelled without having been played; expired ones stay in
    // the history.
    const kept = bookings
      .list()
      .filter((booking) => booking.deviceId === deviceId)
      .filter(({ isPlayed, isCancelled }) => isPlayed || !isCancelled)
    return kept.length > 0 ? acceptance(...kept) : refusal(REFUSED, 'no bookings')
  }

  const summary = (booking: Booking) => ({
    bookingId: booking.id,
    code: CODE_PREFIX + booking.id,
    deviceId: booking.deviceId,
    state: bookings.stateOf(booking),
    expirationDate: romeMinute(booking.expiresAt),
    cards: booking.wagers.map(({ card }) => card),
    total: totalCents(booking.wagers),
  })

  operator.answer('POST', `${TOTEM}/addBooking`, ({ fields: { deviceId, booking } }) => {
    if (typeof deviceId !== 'string' || !deviceId) return refusal(REFUSED, 'no deviceId')
    const { wagers, problem } = readWagers(booking)
    // The reader gives either wagers or a problem, so nothing is created from a document that it
    // rejects.
    return wagers ? acceptance(bookings.create(deviceId, wagers)) : refusal(REFUSED, problem)
  })

  // Ownership is settled before the action is looked at, so a wrong action on a foreign booking is
  // answered with 'no such booking'.
  operator.answer('POST', `${TOTEM}/updateBooking`, ({ fields }) => {
    const booking = findOwn(fields)
    if (!booking) return refusal(REFUSED, 'no such booking')
    if (fields.action === 'update') return update(booking, fields.booking)
    return fields.action === 'cancel' ? cancel(booking) : refusal(REFUSED, 'no such action')
  })

  operator.answer('GET', `${TOTEM}/searchBooking`, ({ query }) => {
    if (query.action === 'searchCust') return lookUp(findOwn(query))
    if (query.action === 'searchAll') return history(query.deviceId)
    return refusal(REFUSED, 'no such action')
  })

  operator.answer('POST', '/operator/terminal', ({ fields: { code, close } }) => {
    if (typeof code !== 'string') return json({ problem: 'needed: code' }, 400)
    // Scanned it has the prefix; typed from the cart it has none.
    const booking = bookings.find(code.trim().toUpperCase().replace(SCANNED_PREFIX, ''))
    if (!booking) return json({ problem: 'no such booking' }, 404)
    const state = bookings.stateOf(booking)
    if (state !== 'open') return json({ problem: `the booking is ${state}` }, 409)
    // The comparison with true means that a missing close, or the text 'true', plays the booking
    // without closing it.
    bookings.play(booking, close === true)
    // Built after the play, so the state it tells is the one that the play has left.
    return summary(booking)
  })

  operator.answer('GET', '/operator/bookings', () => bookings.list().map(summary))

  operator.answer('GET', '/operator/sample-cards', () => html(SAMPLE_CARDS_PAGE))
  operator.answer('POST', '/operator/sample-cards', ({ fields }) =>
    bookSampleCards(bookings, fields.deviceId),
  )
}

function refusal(code: number, description: string) {
  return xml(toXml({ response: { result: { _code: code, _description: description } } }))
}

/**
 * Taking a rest parameter lets a single booking and a whole history share one XML shape.
 */
function acceptance(...bookings: Booking[]) {
  const result = { _code: 0, _description: 'OK' }
  return xml(toXml({ response: { result, booking: bookings.map(bookingElement) } }))
}

function bookingElement(booking: Booking) {
  return {
    _id: booking.id,
    _expirationDate: romeMinute(booking.expiresAt),
    _dateInsert: romeMinute(booking.createdAt),
    _dateUpdate: romeMinute(booking.updatedAt),
    wager: booking.wagers.map(({ id, game, priceCents, text }) => ({
      _id: id,
      _game: game,
      _price: priceCents,
      _format: 'xml',
      _state: booking.isPlayed ? 'F' : 'N',
      '#text': text,
    })),
  }
}
