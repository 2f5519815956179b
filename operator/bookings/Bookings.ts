import { inRome, type Clock } from '../clock'
import type { Wager } from './wagers'

export interface Booking {
  readonly id: string
  readonly deviceId: string
  wagers: Wager[]
  readonly createdAt: number
  updatedAt: number
  expiresAt: number
  /** A terminal has taken the wagers over. */
  isPlayed: boolean
  /** The terminal is done with it. */
  isClosed: boolean
  isCancelled: boolean
}

export type BookingState = 'open' | 'played' | 'closed' | 'cancelled' | 'expired'

const OPEN_HOURS = 24
/** The app's archive lists a played booking only until it expires. */
const PLAYED_DAYS = 60

/** The carts that wait for a shop's terminal, and those that it has played. */
export class Bookings {
  private readonly bookings = new Map<string, Booking>()

  constructor(private readonly clock: Clock) {}

  create(deviceId: string, wagers: Wager[]): Booking {
    const now = this.clock.now()
    const booking = {
      id: newBookingId(),
      deviceId,
      wagers,
      createdAt: now,
      updatedAt: now,
      // The app is told the minute, and must not think it past while the terminal does not.
      expiresAt: inRome(now).plus({ hours: OPEN_HOURS }).startOf('minute').toMillis(),
      isPlayed: false,
      isClosed: false,
      isCancelled: false,
    }
    this.bookings.set(booking.id, booking)
    return booking
  }

  find(id: unknown): Booking | undefined {
    return this.bookings.get(String(id))
  }

  /** Oldest first. */
  list(): Booking[] {
    return [...this.bookings.values()]
  }

  stateOf(booking: Booking): BookingState {
    if (booking.isCancelled) return 'cancelled'
    if (booking.isClosed) return 'closed'
    if (booking.isPlayed) return 'played'
    return booking.expiresAt < this.clock.now() ? 'expired' : 'open'
  }

  replaceWagers(booking: Booking, wagers: Wager[]) {
    this.change(booking, { wagers })
  }

  cancel(booking: Booking) {
    this.change(booking, { isCancelled: true })
  }

  play(booking: Booking, isClosed: boolean) {
    const expiresAt = inRome(booking.expiresAt).plus({ days: PLAYED_DAYS }).toMillis()
    this.change(booking, { isPlayed: true, isClosed, expiresAt })
  }

  private change(booking: Booking, change: Partial<Booking>) {
    Object.assign(booking, change, { updatedAt: this.clock.now() })
  }
}

const ID_LENGTH = 6
let lastSerial = 0

/** Counts on from the true time, as a browser keeps its booking over a restart of the operator. */
function newBookingId(): string {
  lastSerial = Math.max(lastSerial + 1, Math.floor(Date.now() / 100))
  return `B${lastSerial.toString(36).slice(-ID_LENGTH).toUpperCase()}`
}
