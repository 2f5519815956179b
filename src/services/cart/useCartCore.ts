import { onMounted, watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { logInfo } from '@/core/Logger'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS, useBus } from '@/core/events/viewBus'
import { whileWaiting } from '@/core/waiting'
import type { BookingHistoryEntry } from './booking/history'
import { loadCards } from './cardLists'
import { errorPopUp } from './errorPopUp'
import { saveRequest } from './favorites'
import { parseCard, type SavedCard } from './savedCard'
import { readStoredBooking, type StoredBooking } from './storedBooking'

/** Not in the first load: most starts have no booking. */
const loadCart = () => import('./booking/cart')

/**
 * The one keeper of the favourites, the cart and its booking; everybody else sends it `CartEvents`.
 * Its owner's `onMounted` must have settled the channel before this one runs.
 */
export function useCartCore(): void {
  loadCards('LOCALCARDS')
  loadCards('QRCODECARDS')

  useBus('SAVE_FAVORITE_CARD', saveRequest)
  const changes = changeQueue()
  useCartChanges(changes)
  useScreenChecks(changes)
  useBus('GET_HISTORY_BOOKING', () => void getHistoryBooking())

  onMounted(() => {
    const check = () => void checkStatusCartController()
    if (ZEVO_CONFIGURATIONS.channel === 'MSITE') check()
    else useBus(PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_CheckVersionAppEnd, check)
  })
  watch(
    () => appState.currentContext,
    (section, lastSection) => {
      if (lastSection === 'myCards' && section === 'home') void checkStatusCartController()
    },
  )
}

type ChangeQueue = ReturnType<typeof changeQueue>

/** One change at a time: each starts from the cart that the last one has left. */
function changeQueue() {
  const pending = new Set<SavedCard | number | StoredBooking>()
  let lastChange = Promise.resolve()

  function add(request: SavedCard | number | StoredBooking, work: () => Promise<void>) {
    pending.add(request)
    const done = lastChange.then(work).finally(() => pending.delete(request))
    lastChange = done.catch(() => {}) // whoever added it hears of the failure
    return done
  }

  return { pending, add }
}

function useCartChanges({ pending, add }: ChangeQueue): void {
  function change(request: SavedCard | number, work: () => Promise<void>) {
    void whileWaiting(() => add(request, work).catch(errorPopUp))
  }

  useBus('SAVE_QRCODE_CARD', (text) => {
    if (!parseCard(text) || pending.has(text)) return // a double tap books once
    change(text, async () => (await loadCart()).saveQrcodeRequest(text))
  })
  useBus('REMOVE_CARD_CART', (position) => {
    if (pending.size > 0) return // the position is one of a list that is about to change
    change(position, async () => (await loadCart()).removeCardCartController(position))
  })
}

/** The cart screen and its notice both ask; they share one lookup and its events. */
function useScreenChecks(changes: ChangeQueue): void {
  const running = new Set<string>()

  useBus('CHECK-CART-BOOKING-STATUS', (booking, cards, origin) => {
    if (running.has(booking.bookingId)) return
    running.add(booking.bookingId)
    void whileWaiting(async () => {
      try {
        const { getBooking, resendCart } = await loadCart()
        await getBooking(booking, cards, origin)
        if (readStoredBooking()?.holdsOtherCards) await changes.add(booking, resendCart)
      } catch (error) {
        errorPopUp(error)
        BUS.emit('CART-ERROR')
      } finally {
        running.delete(booking.bookingId)
      }
    })
  })
}

async function checkStatusCartController(): Promise<void> {
  const booking = readStoredBooking()
  if (!booking) return
  try {
    await (await loadCart()).getBooking(booking, [], 'checkStatus')
  } catch (error) {
    logInfo('[core] cart', String(error)) // the player has asked for nothing
  }
}

function getHistoryBooking(): Promise<void> {
  return whileWaiting(async () => {
    const entries: BookingHistoryEntry[] = []
    try {
      const { playedBookings } = await import('./booking/history')
      for await (const entry of playedBookings()) entries.push(entry)
    } catch (error) {
      errorPopUp(error)
    }
    BUS.emit('HISTORY_BOOKING_DATA', entries)
  })
}
