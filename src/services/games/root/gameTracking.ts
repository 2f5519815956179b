/*
 * Reports what a player does in a game as tracking events on the bus. Each game supplies its page
 * tag and the fields that describe its play, and the functions here add the type, id, status and
 * error of the transaction. Purchases and bookings share one event and differ in
 * `transactionType`. The purchase id is fetched through a function at the moment of sending, so a
 * later transaction is reported under its own id.
 */
import { BUS } from '@/core/events/viewBus'
import type { BookingAnswer } from '@/services/cart/savedCard'
import type { PurchaseTrackingRecord } from '@/services/tracking/trackingEvents'
import type { TransactionId } from '../purchase/purchaseNotices'

/** What a game says about the play in the tracking of a purchase or a booking. */
export type PlayFields = Omit<
  PurchaseTrackingRecord,
  'transactionType' | 'transactionId' | 'transactionStatus' | 'transactionError'
>

export interface TrackingSetup<Confirmed> {
  /** The first part of every page path. */
  tag: () => string
  purchaseFields: (isBought: boolean) => PlayFields
  bookingFields: (card: Confirmed | null) => PlayFields
}

export function gameTracking<Confirmed>(
  setup: TrackingSetup<Confirmed>,
  transactionId: () => TransactionId | null,
) {
  function tracking(name: string, data?: Record<`$${string}`, unknown>): void {
    const path = `${setup.tag()}:${name}`
    if (data) BUS.emit('TRACKING', path, data)
    else BUS.emit('TRACKING', path)
  }

  // A missing or empty `error` counts as a purchase made: the status is `ok` and the game is asked
  // for its fields with `true`.
  function handlePurchaseTracking(error?: string): void {
    const id = transactionId()
    BUS.emit('TRACKING-ADOBE-PURCHASE', {
      transactionType: 'giocata',
      transactionId: id === null ? null : String(id),
      transactionStatus: error ? 'ko' : 'ok',
      transactionError: error ?? '',
      ...setup.purchaseFields(!error),
    })
  }

  function handleBookingTracking(answer: BookingAnswer, card: Confirmed | null): void {
    BUS.emit('TRACKING-ADOBE-PURCHASE', {
      transactionType: 'prenotazione',
      transactionId: answer.bookingId,
      transactionStatus: answer.status ? 'ok' : 'ko',
      transactionError: answer.status ? '' : answer.errorDescription,
      ...setup.bookingFields(card),
    })
  }

  return { tracking, handlePurchaseTracking, handleBookingTracking }
}

export function trackInteraction(name: string, fields: Record<string, unknown>): void {
  BUS.emit('TRACKING-ADOBE-EVENT-INTERACTION', name, fields)
}

/** A booking's amounts are tracked as texts: 1234.5 gives 1,234.5 */
export function bookedEuro(euro: number): string {
  // Exactly one decimal is written, rounded if need be: 2 gives 2.0 and 1.26 gives 1.3.
  return euro.toLocaleString('en-US', { minimumFractionDigits: 1, maximumFractionDigits: 1 })
}
