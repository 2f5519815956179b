/*
 * Checks which bookings of an answered history reach the screens. Every case emits the same event,
 * hands over one reply and then compares the request text, the emitted entries and the message
 * box.
 */
import { expect, it } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import { accepted, card, FAILURE, refused, startCart } from '../testing'
import { convertCartJSon2XML } from './bookingDocument'

/** Of two cards, the second in this state. */
function booking(id: string, state: string, expiry = '03/05/2026 10:00') {
  const dates = `dateInsert="01/05/2026 08:00" dateUpdate="02/05/2026 09:00"`
  return convertCartJSon2XML([card(1), card(2)])
    .replace('<booking', `<booking id="${id}" expirationDate="${expiry}" ${dates}`)
    .replace('id="1"', `id="1" state="${state}"`)
}

/**
 * The entries are compared with toMatchObject: the read cards may carry more members than these,
 * but the number of entries and of cards must agree.
 */
const PLAYED = {
  bookingId: 'B1',
  created: '01/05/2026 08:00',
  update: '02/05/2026 09:00',
  cards: [1, 2].map((number) => ({ tipo: 'MARBO', numeri: [number], totalAmount: 100 })),
}
/**
 * The first fails on its unplayed wagers, the second on an expiry one minute before the default
 * one.
 */
const NOT_LISTED = booking('B2', 'N') + booking('B3', 'F', '03/05/2026 09:59')
/**
 * State F gets it past the filter for played wagers; the exclamation mark is not Base64, so atob
 * throws.
 */
const UNDECODABLE = '<booking id="B4"><wager state="F">!</wager></booking>'

it.each([
  [
    'only played bookings that are not past',
    accepted(NOT_LISTED + booking('B1', 'F')),
    [PLAYED],
    false,
  ],
  ['a single booking', accepted(booking('B1', 'F')), [PLAYED], false],
  ['nothing for a refusal', refused(100), [], false],
  ['nothing without an answer', null, [], true],
  [
    'what came before a damaged booking',
    accepted(booking('B1', 'F') + UNDECODABLE),
    [PLAYED],
    true,
  ],
])('lists %s', async (_, reply, entries, hasFailed) => {
  const { answer, calls, events, box } = startCart()
  BUS.emit('GET_HISTORY_BOOKING')
  await answer(reply)

  expect(calls[0]?.text).toBe('?deviceId=ZEVO_ABC&lastDays=TL&action=searchAll')
  expect(events).toMatchObject([['HISTORY_BOOKING_DATA', entries]])
  expect(box()).toEqual(hasFailed ? expect.stringContaining(FAILURE) : '')
})
