import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { BUS } from '@/core/events/viewBus'
import { readCard } from '../readCard'
import { findEditSource, parseCard, playOf, withoutEditStamp, type SavedCard } from '../savedCard'
import { readStoredBooking } from '../storedBooking'
import { createBooking, resendCart, type Origin } from './bookingCalls'
import { isConvertible } from './bookingDocument'
import { getBooking } from './lookup'
import { resetCart } from './storedCart'

export { getBooking, resendCart }

/** No screen draws a damaged entry, so nobody could remove it: it goes with the next change. */
const isReadable = (text: SavedCard) => readCard(parseCard(text)) !== undefined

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

export async function removeCardCartController(position: number): Promise<void> {
  const cart = [...service('QRCODECARDS')]
  const left = cart.filter((text, at) => at !== position && isReadable(text))
  if (cart.length > 1 && left.length > 0) {
    return coreCartController(left, 'removeCardCartController')
  }

  const booking = readStoredBooking()
  if (booking) await getBooking(booking, cart, 'lastremoveCardCartController')
  else resetCart()
}

/** The cart becomes these cards once the booking service has accepted them. */
async function coreCartController(cards: readonly SavedCard[], origin: Origin): Promise<void> {
  if (!cards.every(isConvertible)) throw new TypeError('a card cannot be booked')
  const booking = readStoredBooking()
  await (booking ? getBooking(booking, cards, origin) : createBooking(cards, origin))
}
