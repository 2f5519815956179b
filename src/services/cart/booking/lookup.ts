import { service } from '@/core/instanceServices'
import { BUS } from '@/core/events/viewBus'
import { changeCartTransfertConfig } from '../cartTransfertConfig'
import type { SavedCard } from '../savedCard'
import { isPast, type StoredBooking } from '../storedBooking'
import { createBooking, removeBooking, updateBooking, type Origin } from './bookingCalls'
import { sendLookup, type Wager } from './bookingService'
import { holdsCards } from './holdsCards'
import { cartTransfertController, isStored, markBooking, resetCart } from './storedCart'

/** LAPSED: open for the service, but past its expiry by the server time. */
type BookingState = 'PLAYED' | 'OPEN' | 'LAPSED' | 'CLOSED' | 'EXPIRED'

interface Finding {
  state: BookingState
  wagers: readonly Wager[]
}

type Action = (
  booking: StoredBooking,
  cards: readonly SavedCard[],
  origin: Origin,
) => Promise<void> | void

const REFUSALS: Partial<Record<number, BookingState>> = { 200: 'CLOSED', 201: 'EXPIRED' }

const nothing: Action = () => {}
const empty: Action = () => resetCart()
const transfer: Action = () => cartTransfertController(true)
const confirm: Action = () => cartTransfertController(false)

/** The old booking takes its other cards with it. */
const bookFirst: Action = (_booking, cards, origin) => createBooking(cards.slice(0, 1), origin)

const cancel: Action = async (booking, cards) => {
  await removeBooking(booking, cards)
  if (isStored(booking)) resetCart()
}

const cancelAndBookFirst: Action = async (booking, cards, origin) => {
  await removeBooking(booking, cards)
  changeCartTransfertConfig({ notify: false })
  resetCart(cards.slice(0, 1))
  await bookFirst(booking, cards, origin)
}

const ACTIONS: Record<Origin, Record<BookingState, Action>> = {
  saveQrcodeRequest: {
    PLAYED: bookFirst,
    OPEN: updateBooking,
    LAPSED: cancelAndBookFirst,
    CLOSED: bookFirst,
    EXPIRED: bookFirst,
  },
  removeCardCartController: {
    PLAYED: bookFirst,
    OPEN: updateBooking,
    LAPSED: cancelAndBookFirst,
    CLOSED: transfer,
    EXPIRED: empty,
  },
  lastremoveCardCartController: {
    PLAYED: cancel,
    OPEN: cancel,
    LAPSED: cancel,
    CLOSED: transfer,
    EXPIRED: empty,
  },
  checkStatus: {
    PLAYED: nothing,
    OPEN: nothing,
    LAPSED: nothing,
    CLOSED: transfer,
    EXPIRED: empty,
  },
  CART: {
    PLAYED: transfer,
    OPEN: confirm,
    LAPSED: cancel,
    CLOSED: transfer,
    EXPIRED: empty,
  },
}

/** Looks the booking up and acts on what has become of it. Throws when a call fails. */
export async function getBooking(
  booking: StoredBooking,
  cards: readonly SavedCard[],
  origin: Origin,
): Promise<void> {
  const isCheck = origin === 'checkStatus' || origin === 'CART'
  const isTooLate = () => isCheck && !isStored(booking)
  const found = await lookUp(booking).catch((error: unknown) => {
    if (!isTooLate()) throw error
  })
  if (!found || isTooLate()) {
    if (origin === 'CART') BUS.emit('UPDATE-CART') // the screen waits for an event all the same
    return
  }

  // An update whose answer never came has left the old list, but the service may have taken it.
  if (origin === 'CART' && found.state === 'OPEN') {
    markBooking(!holdsCards(found.wagers, service('QRCODECARDS')))
  }
  await ACTIONS[origin][found.state](booking, cards, origin)
}

async function lookUp(booking: StoredBooking): Promise<Finding> {
  const { isAccepted, code, description, bookings } = await sendLookup(booking.bookingId)
  if (!isAccepted) {
    const state = REFUSALS[code]
    if (!state) throw new Error(`the lookup was refused: ${description}`)
    return { state, wagers: [] }
  }

  const wagers = bookings[0]?.wagers ?? []
  if (wagers.length === 0) throw new TypeError('the lookup has answered no wagers')
  if (wagers.some((wager) => wager.isPlayed)) return { state: 'PLAYED', wagers }
  return { state: isPast(booking.expired) ? 'LAPSED' : 'OPEN', wagers }
}
