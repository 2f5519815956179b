import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { DateTime } from '@/core/dates/dateTime'
import { service } from '@/core/instanceServices'
import { isRecord } from '@/core/isRecord'
import { readJson } from '@/core/readJson'
import { BUS } from '@/core/events/viewBus'
import { isReadable } from './readCard'

/** `ZEVO_BOOKING`: the booking that holds the cart. */
export interface StoredBooking {
  bookingId: string
  numeroSchedine: number
  /** Cents. */
  total: number | null
  /** Server time in milliseconds. */
  created: number
  /** "DD/MM/YYYY HH:mm" in Rome's time, as the service gave it. */
  expired: string
  /** The service may have other plays under its code than the stored cards. */
  holdsOtherCards?: true
}

/** Also one that is past its expiry. Screens show that of `useBooking`. */
export function readStoredBooking(): StoredBooking | undefined {
  const stored = readJson(localStorage.getItem(ZEVO_CONFIGURATIONS.nameMyLocalCartStore))
  if (!isRecord(stored)) return undefined
  const { bookingId, numeroSchedine, total, created, expired, holdsOtherCards } = stored
  if (!bookingId || typeof bookingId !== 'string') return undefined
  return {
    bookingId,
    numeroSchedine: Number(numeroSchedine) || 0,
    total: typeof total === 'number' ? total : null,
    created: Number(created) || 0,
    expired: typeof expired === 'string' ? expired : '',
    ...(holdsOtherCards === true && { holdsOtherCards }),
  }
}

/** Whether a screen must not show a code yet: a shop may have played it, or the cart has none. */
export function needsBookingCheck(): boolean {
  return readStoredBooking() !== undefined || service('QRCODECARDS').some(isReadable)
}

/**
 * Has the stored booking looked up for a screen, and a cart without one booked. False when there is
 * neither: no answer will come. Silent is what no player has tapped for.
 */
export function requestBookingCheck({ isSilent = false } = {}): boolean {
  if (!needsBookingCheck()) return false
  const booking = readStoredBooking()
  const cards = [...service('QRCODECARDS')]
  if (booking) BUS.emit('CHECK-CART-BOOKING-STATUS', booking, cards, 'CART', isSilent)
  else BUS.emit('BOOK-CART', isSilent)
  return true
}

/** The server time in milliseconds, cut to whole seconds; the device's until it is known. */
export function serverTimeStamp(): number {
  return Math.floor((appState.timeStampServer?.toMillis() ?? Date.now()) / 1000) * 1000
}

/** Also by some days. No expiry is past while it cannot be read or the server time is unknown. */
export function isPast(expiry: string, days = 0): boolean {
  if (!appState.timeStampServer) return false
  const end = DateTime.fromFormat(expiry, 'dd/MM/yyyy HH:mm').plus({ days })
  return end.toMillis() < serverTimeStamp()
}
