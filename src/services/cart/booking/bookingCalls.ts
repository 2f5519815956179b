import { service } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { errorPopUp } from '../errorPopUp'
import { cleanSession, type SavedCard } from '../savedCard'
import { readStoredBooking, serverTimeStamp, type StoredBooking } from '../storedBooking'
import { convertCartJSon2XML, isConvertible } from './bookingDocument'
import { sendCancel, sendCreate, sendUpdate } from './bookingService'
import { isStored, resetCart, storeBookedCart } from './storedCart'

/** What has set off a call. It decides how the call ends. */
export type Origin =
  | 'saveQrcodeRequest'
  | 'removeCardCartController'
  | 'lastremoveCardCartController'
  | 'checkStatus'
  | 'CART'

// A call that fails throws, and leaves the cart as it was.

export async function createBooking(cards: readonly SavedCard[], origin: Origin): Promise<void> {
  const { isAccepted, description, bookings } = await sendCreate(convertCartJSon2XML(cards))
  const [booking] = bookings
  if (!isAccepted || !booking?.id) throw new Error(`no booking was made: ${description}`)

  const { id: bookingId, expirationDate: expired } = booking
  storeBookedCart({ bookingId, created: serverTimeStamp(), expired }, cards)
  if (origin === 'saveQrcodeRequest') cleanSession()
  BUS.emit('RESPONSE_ADD_QRCODE_CARD', { status: true, errorDescription: '', bookingId })
  announceSaved(origin)
}

export async function updateBooking(
  booking: StoredBooking,
  cards: readonly SavedCard[],
  origin: Origin,
): Promise<void> {
  expectStored(booking)
  const answer = await sendUpdate(booking.bookingId, convertCartJSon2XML(cards))
  const { isAccepted: status, description } = answer
  if (status) storeUpdate(booking, cards)
  else errorPopUp(`the update was refused: ${description}`)

  if (origin === 'saveQrcodeRequest') {
    if (status) cleanSession() // not before: a second try must still replace the edited card
    const errorDescription = status ? '' : description
    const bookingId = answer.bookings[0]?.id ?? ''
    BUS.emit('RESPONSE_ADD_QRCODE_CARD', { status, errorDescription, bookingId })
  } else {
    BUS.emit('RESPONSE_ADD_QRCODE_CARD')
  }
  if (status) announceSaved(origin)
}

/** Makes a booking that holds other cards hold the stored ones again. */
export async function resendCart(): Promise<void> {
  const booking = readStoredBooking()
  if (!booking?.holdsOtherCards) return // a change that came first has seen to it
  const cards = [...service('QRCODECARDS')]
  // What is left of a damaged list is booked only by the player's next change.
  if (cards.length === 0 || !cards.every(isConvertible)) return

  const answer = await sendUpdate(booking.bookingId, convertCartJSon2XML(cards))
  if (!answer.isAccepted) throw new Error(`the update was refused: ${answer.description}`)
  storeUpdate(booking, cards)
  BUS.emit('UPDATE-CART')
}

/** Cancels it with the service; what becomes of the cart is the caller's business. */
export async function removeBooking(
  booking: StoredBooking,
  cards: readonly SavedCard[],
): Promise<void> {
  if (!isStored(booking)) return
  // Nothing is sold here, so a card that cannot be converted must not stand in the way.
  const document = convertCartJSon2XML(cards.filter(isConvertible))
  const { isAccepted, description } = await sendCancel(booking.bookingId, document)
  if (!isAccepted) throw new Error(`the cancellation was refused: ${description}`)
}

function storeUpdate(booking: StoredBooking, cards: readonly SavedCard[]): void {
  expectStored(booking)
  try {
    storeBookedCart(booking, cards)
  } catch (error) {
    resetCart([...service('QRCODECARDS')]) // the code now stands for other cards than the stored ones
    throw error
  }
}

function expectStored(booking: StoredBooking): void {
  if (!isStored(booking)) throw new Error('the booking has gone meanwhile')
}

function announceSaved(origin: Origin): void {
  if (origin === 'removeCardCartController') BUS.emit('UPDATE-CART')
  BUS.emit('RESPONSE-QRCODE-CARD', 'QRCODE_SAVED')
}
