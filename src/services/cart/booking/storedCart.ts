import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { storeCards } from '../cardLists'
import { changeCartTransfertConfig } from '../cartTransfertConfig'
import { getTotal } from '../displayCard'
import { withoutEditStamp, type SavedCard } from '../savedCard'
import { readStoredBooking, type StoredBooking } from '../storedBooking'

/** Stores both or, when storage is full, throws and stores neither. */
export function storeBookedCart(
  { bookingId, created, expired }: Pick<StoredBooking, 'bookingId' | 'created' | 'expired'>,
  cards: readonly SavedCard[],
): void {
  const total = getTotal(cards)
  const booking = { bookingId, numeroSchedine: cards.length, total, created, expired }
  const cardsBefore = [...service('QRCODECARDS')]
  // An edit that has begun since the cards were sent must still find its source, even beside its twin.
  const stampedSince = (card: SavedCard) =>
    cardsBefore.find((stored) => stored !== card && withoutEditStamp(stored) === card)
  storeCards(
    'QRCODECARDS',
    cards.map((card) => stampedSince(card) ?? card),
  )
  try {
    localStorage.setItem(ZEVO_CONFIGURATIONS.nameMyLocalCartStore, JSON.stringify(booking))
  } catch (error) {
    storeCards('QRCODECARDS', cardsBefore)
    throw error
  }
  BUS.emit('BOOKING-IN-DOUBT', false)
}

/** Stored, so that a code that is known to be wrong does not come back with a reload. */
export function markBooking(holdsOtherCards: boolean): void {
  const booking = readStoredBooking()
  if (!booking || Boolean(booking.holdsOtherCards) === holdsOtherCards) return
  const marked = { ...booking, holdsOtherCards: holdsOtherCards || undefined }
  try {
    localStorage.setItem(ZEVO_CONFIGURATIONS.nameMyLocalCartStore, JSON.stringify(marked))
  } catch (error) {
    if (holdsOtherCards) resetCart([...service('QRCODECARDS')])
    throw error
  }
  BUS.emit('BOOKING-IN-DOUBT', holdsOtherCards)
}

/** The cards stay, to be booked anew. */
export function forgetBooking(): void {
  localStorage.removeItem(ZEVO_CONFIGURATIONS.nameMyLocalCartStore)
}

/** Leaves a cart without a booking, which holds the cards that are kept. */
export function resetCart(kept: readonly SavedCard[] = []): void {
  forgetBooking()
  try {
    storeCards('QRCODECARDS', kept)
  } finally {
    BUS.emit('UPDATE-CART')
  }
}

/**
 * Tells the screens that the cart was looked up, and empties it if it went to a terminal. The notice of
 * an earlier transfer stays due: only the player closes it.
 */
export function cartTransfertController(isTransferred: boolean): void {
  if (isTransferred) changeCartTransfertConfig({ notify: true })
  BUS.emit('TRANSFERT-CART-CHCKED')
  if (isTransferred) resetCart()
}
