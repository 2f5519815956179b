/*
 * Speaks to the booking service: form posts create, update and cancel a booking, and GET queries
 * look up one booking or the history. Each sender builds its fields in a fixed order, and the
 * shared post and search functions send them and pass the XML reply to readAnswer. A refusal comes
 * back as a normal answer with isAccepted false, so callers must check it as well as catch
 * rejections.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { ZEVO_SERVICES } from '@/core/endpoints'
import { requestXml } from '@/core/http/post'
import { listOf, textOf, type XmlRecord } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import type { BookingDocument } from './bookingDocument'

const appId = 'TL'

export interface Wager {
  /** A terminal has taken it over. */
  isPlayed: boolean
  /** The card's XML in base64. */
  text: string
}

/** Dates are "DD/MM/YYYY HH:mm" in Rome's time. What the answer lacks is the empty text. */
interface ServiceBooking {
  id: string
  expirationDate: string
  dateInsert: string
  dateUpdate: string
  wagers: Wager[]
}

export interface ServiceAnswer {
  isAccepted: boolean
  /**
   * NaN when the result carries no code.
   */
  code: number
  description: string
  bookings: ServiceBooking[]
}

/**
 * Read again for each call; without a stored id the service gets an empty text.
 */
const deviceId = () =>
  (localStorage.getItem(ZEVO_CONFIGURATIONS.nameSaveDeviceID) ?? '').toUpperCase()

const userData = () => `SO=${ZEVO_CONFIGURATIONS.channel}`

/**
 * Keeps the order in which the fields were added and escapes the values: a "+" in base64 goes out
 * as %2B, since a bare one would be read as a space.
 */
const encode = (fields: Record<string, string>) => new URLSearchParams(fields).toString()

// Each call rejects without an answer, or with an unreadable one. The service knows the parameters
// in this order and spelling, the leading "&" and the days that are no number included.

export function sendCreate(booking: BookingDocument): Promise<ServiceAnswer> {
  const fields = { deviceId: deviceId(), appId, booking, userData: userData() }
  return post(ZEVO_SERVICES.CART.ADD_BOOKING, encode(fields))
}

export function sendUpdate(bookingId: string, booking: BookingDocument): Promise<ServiceAnswer> {
  const fields = { deviceId: deviceId(), bookingId, appId, booking, userData: userData() }
  // Update and cancel share one address, and only the action tells them apart. Spreading the
  // fields first keeps it last.
  return post(ZEVO_SERVICES.CART.UPDATE_BOOKING, encode({ ...fields, action: 'update' }))
}

export function sendCancel(bookingId: string, booking: BookingDocument): Promise<ServiceAnswer> {
  const fields = { bookingId, booking, appId, deviceId: deviceId(), userData: userData() }
  // The "&" is joined on after encoding, which would otherwise escape it.
  return post(ZEVO_SERVICES.CART.UPDATE_BOOKING, `&${encode({ ...fields, action: 'cancel' })}`)
}

export function sendLookup(bookingId: string): Promise<ServiceAnswer> {
  return search({ deviceId: deviceId(), appId, bookingId, action: 'searchCust' })
}

export function sendHistory(): Promise<ServiceAnswer> {
  return search({ deviceId: deviceId(), lastDays: appId, action: 'searchAll' })
}

async function post(url: string, data: string): Promise<ServiceAnswer> {
  const contentType = 'application/x-www-form-urlencoded'
  return readAnswer(await requestXml({ url, method: 'POST', contentType, data }))
}

async function search(query: Record<string, string>): Promise<ServiceAnswer> {
  const url = `${ZEVO_SERVICES.CART.GET_BOOKING}?${encode(query)}`
  return readAnswer(await requestXml({ url }))
}

function readAnswer({ response }: XmlRecord): ServiceAnswer {
  const [result] = elementsOf(response, 'result')
  // Thrown inside an async function, so the caller gets a rejection; for an update or a
  // cancellation bookingCalls turns it into Unanswered, not Refused.
  if (!result) throw new TypeError('booking service: the answer has no result')
  // Acceptance hangs on the exact description "OK", not on the code, and a wager counts as played
  // only in state "F".
  return {
    isAccepted: result._description === 'OK',
    code: Number(result._code),
    description: textOf(result._description),
    bookings: elementsOf(response, 'booking').map((booking) => ({
      id: textOf(booking._id),
      expirationDate: textOf(booking._expirationDate),
      dateInsert: textOf(booking._dateInsert),
      dateUpdate: textOf(booking._dateUpdate),
      wagers: elementsOf(booking, 'wager').map((wager) => ({
        isPlayed: wager._state === 'F',
        text: textOf(wager),
      })),
    })),
  }
}

/**
 * A parent that is no record gives an empty list, so a reply without bookings yields [] instead of
 * failing.
 */
function elementsOf(parent: unknown, name: string): Record<string, unknown>[] {
  return isRecord(parent) ? listOf(parent[name]).filter(isRecord) : []
}
