import type { BookingHistoryEntry } from './booking/history'
import type { BookingAnswer, SavedCard } from './savedCard'
import type { StoredBooking } from './storedBooking'

declare module '@/core/events/viewBus' {
  /** How the rest of the app talks to the cart core. Its "RESPONSE-SAVE-CARD" stands with the toast. */
  interface ViewEvents {
    SAVE_FAVORITE_CARD: [card: SavedCard]
    SAVE_QRCODE_CARD: [card: SavedCard]
    /** The position in `QRCODECARDS`, which may hold entries that no screen draws. */
    REMOVE_CARD_CART: [position: number]
    'CHECK-CART-BOOKING-STATUS': [
      booking: StoredBooking,
      cards: readonly SavedCard[],
      origin: 'CART',
      isSilent?: boolean,
    ]
    /** The cart on screen has no code: its cards get one. It is answered as a check is. */
    'BOOK-CART': [isSilent?: boolean]
    GET_HISTORY_BOOKING: []

    'RESPONSE-QRCODE-CARD': [code: 'QRCODE_SAVED' | 'QRCODE_FULL']
    /** Without an answer after the removal of a card. */
    RESPONSE_ADD_QRCODE_CARD: [answer?: BookingAnswer]
    'UPDATE-CART': []
    /** Whether the service may have other cards under the code than the cart shows. */
    'BOOKING-IN-DOUBT': [isInDoubt: boolean]
    /** A check or a booking that a screen asked for has failed. */
    'CART-ERROR': []
    /** A check has set `notify` of the `CartTransfertConfig`; a transferred cart is still there. */
    'TRANSFERT-CART-CHCKED': []
    HISTORY_BOOKING_DATA: [entries: BookingHistoryEntry[]]
  }
}
