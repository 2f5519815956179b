import type { DisplayCard } from '../displayCard'
import { isPast } from '../storedBooking'
import { sendHistory } from './bookingService'
import { convertXml2JSonSchedina } from './readBookedCard'

/** A booking that was played in a shop. Its dates are "DD/MM/YYYY HH:mm" in Rome's time. */
export interface BookingHistoryEntry {
  bookingId: string
  cards: DisplayCard[]
  created: string
  update: string
}

/** One by one, so that a booking that cannot be decoded leaves the caller those before it. */
export async function* playedBookings(): AsyncGenerator<BookingHistoryEntry> {
  const { isAccepted, bookings } = await sendHistory()
  if (!isAccepted) return // how the service says that this device has none

  for (const { id, wagers, expirationDate, dateInsert, dateUpdate } of bookings) {
    if (isPast(expirationDate) || !wagers.some((wager) => wager.isPlayed)) continue
    const cards = wagers.flatMap(({ text }) => convertXml2JSonSchedina(atob(text)) ?? [])
    yield { bookingId: id, cards, created: dateInsert, update: dateUpdate }
  }
}
