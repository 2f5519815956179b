import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { isReadable, readCard } from '../readCard'
import { findEditSource, parseCard, playOf, withoutEditStamp, type SavedCard } from '../savedCard'
import { readStoredBooking } from '../storedBooking'
import { createBooking, Unanswered, type Origin } from './bookingCalls'
import { isConvertible } from './bookingDocument'
import { getBooking } from './lookup'
import { resetCart } from './storedCart'

// Each runs alone, on the cart as it is stored when its turn comes.

/** Books the cart with this card first, in the place of the entry that it is an edit of. */
export async function saveQrcodeRequest(text: SavedCard): Promise<void> {
  const card = readCard(parseCard(text))
  if (!card) throw new TypeError('the card cannot be read')

  const others = service('QRCODECARDS').filter(isReadable)
  const source = findEditSource(others, text)
  if (source >= 0) {
    others.splice(source, 1)
  } else if (isLoneCard(others, text)) {
    others.pop()
  } else if (others.length >= ZEVO_CONFIGURATIONS.limitSaveCardsVirtual) {
    const { QRCODE_LIMIT } = ZEVO_MESSAGES[card.tipo === 'MARBOPIU' ? 'MARBO' : card.tipo]
    const values = [ZEVO_CONFIGURATIONS.limitSaveCardsVirtual]
    showMessage(QRCODE_LIMIT, { buttons: true, values })
    return BUS.emit('RESPONSE-QRCODE-CARD', 'QRCODE_FULL')
  }
  await coreCartController([withoutEditStamp(text), ...others], 'saveQrcodeRequest')
}

/** A refused renewal leaves its card in the cart, unbooked; sending it again is a second try. */
function isLoneCard(cart: readonly SavedCard[], text: SavedCard): boolean {
  return !readStoredBooking() && cart.length === 1 && cart.map(playOf).includes(playOf(text))
}

/** The card that stood at this position when the player chose it. */
export async function removeCardCartController(text: SavedCard, position: number): Promise<void> {
  const cart = [...service('QRCODECARDS')]
  const at = cart[position] === text ? position : cart.indexOf(text)
  if (at < 0) return BUS.emit('UPDATE-CART') // another tab was quicker

  const left = cart.filter((other, index) => index !== at && isReadable(other))
  if (left.length > 0) await coreCartController(left, 'removeCardCartController')
  else if (readStoredBooking()) await coreCartController(cart, 'lastremoveCardCartController')
  else resetCart()
}

/** For a cart on screen that has no code. */
export async function bookCart(): Promise<void> {
  const cards = service('QRCODECARDS').filter(isReadable)
  if (cards.length > 0) await coreCartController(cards, 'bookCart')
  else BUS.emit('UPDATE-CART')
}

/** Looks the booking up for a screen that shows its code, or silently. */
export async function checkBooking(origin: 'CART' | 'checkStatus'): Promise<void> {
  const booking = readStoredBooking()
  if (booking) await getBooking(booking, service('QRCODECARDS').filter(isReadable), origin)
  else if (origin === 'CART') BUS.emit('UPDATE-CART') // the screen waits for an event all the same
}

/** The cart becomes these cards once the booking service has accepted them. */
async function coreCartController(cards: readonly SavedCard[], origin: Origin): Promise<void> {
  const isRemoval = origin === 'lastremoveCardCartController'
  if (!isRemoval && !cards.every(isConvertible)) throw new TypeError('a card cannot be booked')
  const booking = readStoredBooking()
  if (!booking) return createBooking(cards, origin)

  try {
    await getBooking(booking, cards, origin)
  } catch (error) {
    if (!(error instanceof Unanswered)) throw error
    // The second try begins by looking what the service has made of the first.
    await getBooking({ ...booking, holdsOtherCards: true }, cards, origin)
  }
}
