import { changeCartTransfertConfig } from '../cartTransfertConfig'
import { getTotal } from '../displayCard'
import type { SavedCard } from '../savedCard'
import { isPast, type StoredBooking } from '../storedBooking'
import {
  acceptUpdate,
  createBooking,
  Refused,
  removeBooking,
  updateBooking,
  type Origin,
} from './bookingCalls'
import { sendLookup, type Wager } from './bookingService'
import { holdsCards } from './holdsCards'
import { cartTransfertController, forgetBooking, markBooking, resetCart } from './storedCart'

/**
 * LAPSED: open for the service, but past its expiry by the server time. FORGOTTEN: expired so long ago
 * that the service may no longer know of its sale.
 */
type BookingState = 'PLAYED' | 'OPEN' | 'LAPSED' | 'CLOSED' | 'EXPIRED' | 'FORGOTTEN'

export interface Finding {
  state: BookingState
  wagers: readonly Wager[]
}

type Action = (
  booking: StoredBooking,
  cards: readonly SavedCard[],
  origin: Origin,
  wagers: readonly Wager[],
) => Promise<void> | void

const REFUSALS: Partial<Record<number, BookingState>> = { 200: 'CLOSED', 201: 'EXPIRED' }

/** Past the expiry; the service tells for weeks that a shop has played a booking. */
const REMEMBERED_DAYS = 30

const nothing: Action = () => {}
const empty: Action = () => resetCart()
const transfer: Action = () => cartTransfertController(true)

/**
 * An update whose answer never came has left the old cards here, but the service may have taken it. Then
 * the wagers prove nothing: a second one may have followed the lookup and been lost, too.
 */
const agree: Action = async (booking, cards, origin, wagers) => {
  const isSame = !booking.holdsOtherCards && holdsCards(wagers, cards) !== false
  const isAgreed = isSame && booking.total === getTotal(cards)
  markBooking(!isAgreed)
  if (!isAgreed && cards.length > 0) await updateBooking(booking, cards, origin)
  cartTransfertController(false)
}

/** The old booking takes its other cards with it. */
const bookFirst: Action = (_booking, cards, origin) => createBooking(cards.slice(0, 1), origin)

/** A shop has taken the other cards over, or an edited one before its edit: the next screen tells. */
const bookFirstAndTell: Action = async (...sale) => {
  await bookFirst(...sale)
  changeCartTransfertConfig({ notify: true })
}

/** A first try whose answer was lost can have arrived, and been played: it must not be sold again. */
const bookFirstUnlessSold: Action = (booking, cards, origin, wagers) =>
  booking.holdsOtherCards && holdsCards(wagers, cards)
    ? acceptUpdate(booking, cards, origin, booking.bookingId)
    : bookFirstAndTell(booking, cards, origin, wagers)

const cancel: Action = async (booking, cards) => {
  await removeBooking(booking, cards)
  resetCart()
}

/** The old booking has run out, and none of its cards was sold. */
const bookAnew: Action = async (_booking, cards, origin) => {
  forgetBooking()
  if (cards.length > 0) await createBooking(cards, origin)
  else resetCart()
}

const cancelAndBook: Action = async (booking, cards, ...more) => {
  await removeBooking(booking, cards)
  await bookAnew(booking, cards, ...more)
}

/** For what is left on screen: nothing that a shop has sold may be offered again. */
const BOOK_THE_REST: Record<BookingState, Action> = {
  PLAYED: transfer,
  OPEN: updateBooking,
  LAPSED: cancelAndBook,
  CLOSED: transfer,
  EXPIRED: bookAnew,
  FORGOTTEN: empty,
}

const ACTIONS: Record<Origin, Record<BookingState, Action>> = {
  saveQrcodeRequest: {
    PLAYED: bookFirstUnlessSold,
    OPEN: updateBooking,
    LAPSED: cancelAndBook,
    CLOSED: bookFirstAndTell,
    EXPIRED: bookAnew,
    FORGOTTEN: bookFirst,
  },
  removeCardCartController: BOOK_THE_REST,
  bookCart: BOOK_THE_REST,
  lastremoveCardCartController: {
    PLAYED: transfer,
    OPEN: cancel,
    LAPSED: cancel,
    CLOSED: transfer,
    EXPIRED: empty,
    FORGOTTEN: empty,
  },
  checkStatus: {
    PLAYED: nothing,
    OPEN: nothing,
    LAPSED: nothing,
    CLOSED: transfer,
    EXPIRED: bookAnew,
    FORGOTTEN: empty,
  },
  CART: { ...BOOK_THE_REST, OPEN: agree },
}

/** Looks the booking up and acts on what has become of it. Throws when a call fails. */
export async function getBooking(
  booking: StoredBooking,
  cards: readonly SavedCard[],
  origin: Origin,
): Promise<void> {
  await actOn(await lookUp(booking), booking, cards, origin)
}

export async function actOn(
  finding: Finding,
  booking: StoredBooking,
  cards: readonly SavedCard[],
  origin: Origin,
): Promise<void> {
  const act = ({ state, wagers }: Finding) => ACTIONS[origin][state](booking, cards, origin, wagers)
  try {
    await act(finding)
  } catch (error) {
    if (!(error instanceof Refused)) throw error
    const latest = await lookUp(booking) // a shop may have played it meanwhile
    if (latest.state === finding.state) throw error
    await act(latest)
  }
}

export async function lookUp(booking: StoredBooking): Promise<Finding> {
  const hasLapsed = isPast(booking.expired) // as it was asked: a late answer tells of that moment
  const { isAccepted, code, description, bookings } = await sendLookup(booking.bookingId)
  if (!isAccepted) {
    const state = REFUSALS[code]
    if (!state) throw new Error(`the lookup was refused: ${description}`)
    const isForgotten = state === 'EXPIRED' && isPast(booking.expired, REMEMBERED_DAYS)
    return { state: isForgotten ? 'FORGOTTEN' : state, wagers: [] }
  }

  const wagers = bookings[0]?.wagers ?? []
  if (wagers.length === 0) throw new TypeError('the lookup has answered no wagers')
  if (wagers.some((wager) => wager.isPlayed)) return { state: 'PLAYED', wagers }
  return { state: hasLapsed ? 'LAPSED' : 'OPEN', wagers }
}
