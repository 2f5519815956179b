import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { playOf } from '../playOf'
import { isReadable, readCard } from '../readCard'
import { findEditSource, parseCard, withoutEditStamp, type SavedCard } from '../savedCard'
import { readStoredBooking } from '../storedBooking'
import { createBooking, Unanswered, type Origin } from './bookingCalls'
import { isConvertible } from './bookingDocument'
import { actOn, getBooking, lookUp } from './lookup'
import { resetCart } from './storedCart'

// Each change runs alone, on the cart as it is stored when its turn comes.

/** Books the cart with this card first, in the place of the entry that it is an edit of. */
export async function saveQrcodeRequest(text: SavedCard): Promise<void> {
  const card = readCard(parseCard(text))
  if (!card) throw new TypeError('the card cannot be read')

  const others = service('QRCODECARDS').filter(isReadable)
  const source = findEditSource(others, text)
  if (source >= 0) {
    others.splice(source, 1)
  } else if (others.length >= ZEVO_CONFIGURATIONS.limitSaveCardsVirtual) {
    const { QRCODE_LIMIT } = ZEVO_MESSAGES[card.tipo === 'MARBOPIU' ? 'MARBO' : card.tipo]
    const values = [ZEVO_CONFIGURATIONS.limitSaveCardsVirtual]
    showMessage(QRCODE_LIMIT, { buttons: true, values })
    return BUS.emit('RESPONSE-QRCODE-CARD', 'QRCODE_FULL')
  }
  await coreCartController([withoutEditStamp(text), ...others], 'saveQrcodeRequest')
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

/** For a cart that has no code. */
async function bookCart(): Promise<void> {
  const cards = service('QRCODECARDS').filter(isReadable)
  if (cards.length > 0) await coreCartController(cards, 'bookCart')
  else BUS.emit('UPDATE-CART')
}

/**
 * Looks the booking up and gives the work that is left to do. Only that needs a turn: a service that
 * hangs must not hold up a change.
 */
export async function checkBooking(origin: 'CART' | 'checkStatus'): Promise<() => Promise<void>> {
  const booking = readStoredBooking()
  if (!booking) return bookCart

  const before = describeCart()
  const finding = await lookUp(booking)
  return async () => {
    // Whoever has changed it meanwhile has looked it up, too.
    if (describeCart() !== before) return BUS.emit('UPDATE-CART')
    await actOn(finding, booking, service('QRCODECARDS').filter(isReadable), origin)
  }
}

function describeCart(): string {
  return JSON.stringify([readStoredBooking(), service('QRCODECARDS').map(playOf)])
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
