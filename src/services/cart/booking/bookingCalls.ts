import { BUS } from '@/core/events/viewBus'
import { cleanSession, type BookingAnswer, type SavedCard } from '../savedCard'
import { readStoredBooking, serverTimeStamp, type StoredBooking } from '../storedBooking'
import { convertCartJSon2XML, isConvertible } from './bookingDocument'
import { sendCancel, sendCreate, sendUpdate, type ServiceAnswer } from './bookingService'
import { markBooking, storeBookedCart } from './storedCart'

/** What has set off a call. It decides how the call ends. */
export type Origin =
  | 'saveQrcodeRequest'
  | 'removeCardCartController'
  | 'lastremoveCardCartController'
  | 'bookCart'
  | 'checkStatus'
  | 'CART'

/** A change was sent, and may have been carried out or not. */
export class Unanswered extends Error {}

/** The service has not changed the booking. */
export class Refused extends Error {}

// A call that fails throws, and leaves the cart as it was.

export async function createBooking(cards: readonly SavedCard[], origin: Origin): Promise<void> {
  const { isAccepted, description, bookings } = await sendCreate(convertCartJSon2XML(cards))
  const [booking] = bookings
  if (!isAccepted || !booking?.id) throw new Error(`no booking was made: ${description}`)

  const { id: bookingId, expirationDate: expired } = booking
  storeBookedCart({ bookingId, created: serverTimeStamp(), expired }, cards)
  endEdit(origin)
  const answer = { status: true, errorDescription: '', bookingId }
  if (isChange(origin)) BUS.emit('RESPONSE_ADD_QRCODE_CARD', answer)
  announceSaved(origin)
}

export async function updateBooking(
  booking: StoredBooking,
  cards: readonly SavedCard[],
  origin: Origin,
): Promise<void> {
  const document = convertCartJSon2XML(cards)
  const answer = await sendChange(() => sendUpdate(booking.bookingId, document))
  const bookingId = answer.bookings[0]?.id ?? ''
  if (answer.isAccepted) return acceptUpdate(booking, cards, origin, bookingId)

  const { description: errorDescription } = answer
  answerUpdate(origin, { status: false, errorDescription, bookingId })
  throw new Refused(`the update was refused: ${errorDescription}`)
}

/** The service holds these cards under the booking; now the cart does, too. */
export function acceptUpdate(
  booking: StoredBooking,
  cards: readonly SavedCard[],
  origin: Origin,
  bookingId: string,
): void {
  storeBookedCart(booking, cards)
  endEdit(origin)
  answerUpdate(origin, { status: true, errorDescription: '', bookingId })
  announceSaved(origin)
}

/** Cancels it with the service; what becomes of the cart is the caller's business. */
export async function removeBooking(
  { bookingId }: StoredBooking,
  cards: readonly SavedCard[],
): Promise<void> {
  // Nothing is sold here, so a card that cannot be converted must not stand in the way.
  const document = convertCartJSon2XML(cards.filter(isConvertible))
  const { isAccepted, description } = await sendChange(() => sendCancel(bookingId, document))
  if (!isAccepted) throw new Refused(`the cancellation was refused: ${description}`)
}

/**
 * Until the service has answered, nobody knows which cards the code stands for. The mark takes it off
 * the screens, also when the answer never comes or the app is closed meanwhile.
 */
async function sendChange(send: () => Promise<ServiceAnswer>): Promise<ServiceAnswer> {
  const wasMarked = readStoredBooking()?.holdsOtherCards === true
  markBooking(true)
  const answer = await send().catch((error: unknown) => {
    throw new Unanswered(String(error))
  })
  if (!answer.isAccepted) markBooking(wasMarked)
  return answer
}

function answerUpdate(origin: Origin, answer: BookingAnswer): void {
  if (origin === 'saveQrcodeRequest') BUS.emit('RESPONSE_ADD_QRCODE_CARD', answer)
  else if (isChange(origin)) BUS.emit('RESPONSE_ADD_QRCODE_CARD')
}

/** Not before the card is booked: a second try must still replace the edited one. */
function endEdit(origin: Origin): void {
  if (origin === 'saveQrcodeRequest') cleanSession()
}

function announceSaved(origin: Origin): void {
  if (origin !== 'saveQrcodeRequest') BUS.emit('UPDATE-CART')
  if (isChange(origin)) BUS.emit('RESPONSE-QRCODE-CARD', 'QRCODE_SAVED')
}

/** The player has added or removed a card. */
function isChange(origin: Origin): boolean {
  return origin === 'saveQrcodeRequest' || origin === 'removeCardCartController'
}
