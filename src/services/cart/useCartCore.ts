import { onMounted, onScopeDispose, watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS, useBus } from '@/core/events/viewBus'
import { sharedQueue, watchOtherTabs } from '@/core/otherTabs'
import { whileWaiting } from '@/core/waiting'
import type { BookingHistoryEntry } from './booking/history'
import { loadCards, storageKey } from './cardLists'
import { errorPopUp } from './errorPopUp'
import { saveRequest } from './favorites'
import { parseCard, type SavedCard } from './savedCard'
import { readStoredBooking } from './storedBooking'

/** Not in the first load: most starts have no booking. */
const loadCart = () => import('./booking/cart')

type CartWork = (cart: Awaited<ReturnType<typeof loadCart>>) => Promise<void>
type TakeTurn = (work: CartWork) => Promise<void>

/**
 * The one keeper of the favourites, the cart and its booking; everybody else sends it `CartEvents`.
 * Its owner's `onMounted` must have settled the channel before this one runs.
 */
export function useCartCore(): void {
  readLists()
  const keys = [storageKey('LOCALCARDS'), storageKey('QRCODECARDS')]
  onScopeDispose(
    watchOtherTabs([...keys, ZEVO_CONFIGURATIONS.nameMyLocalCartStore], () => {
      readLists()
      BUS.emit('UPDATE-CART')
    }),
  )

  useBus('SAVE_FAVORITE_CARD', saveRequest)
  const takeTurn = cartTurns()
  useCartChanges(takeTurn)
  useScreenChecks(takeTurn)
  useSilentChecks(takeTurn)
  useBus('GET_HISTORY_BOOKING', () => void getHistoryBooking())
}

function readLists(): void {
  loadCards('LOCALCARDS')
  loadCards('QRCODECARDS')
}

/** Whoever asks or changes something does it alone, and begins from what the last one has stored. */
function cartTurns(): TakeTurn {
  const queue = sharedQueue('cart')
  return (work) =>
    queue(async () => {
      const cart = await loadCart()
      loadCards('QRCODECARDS')
      await work(cart)
    })
}

function useCartChanges(takeTurn: TakeTurn): void {
  const pending = new Set<SavedCard>()

  async function change(text: SavedCard, work: CartWork) {
    pending.add(text)
    await takeTurn(work).catch(errorPopUp)
    pending.delete(text)
    // Nobody knows what its code stands for now: the screens must drop it.
    if (readStoredBooking()?.holdsOtherCards) BUS.emit('UPDATE-CART')
  }

  useBus('SAVE_QRCODE_CARD', (text) => {
    if (!parseCard(text) || pending.has(text)) return // a double tap books once
    void whileWaiting(() => change(text, (cart) => cart.saveQrcodeRequest(text)))
  })
  useBus('REMOVE_CARD_CART', (position) => {
    const text = service('QRCODECARDS')[position]
    if (text === undefined || pending.size > 0) return // a double tap removes one
    void whileWaiting(() => change(text, (cart) => cart.removeCardCartController(text, position)))
  })
}

/** The cart screen and its notice both ask; they share one lookup and its events. */
function useScreenChecks(takeTurn: TakeTurn): void {
  let isAsked = false

  function answerScreen(work: CartWork) {
    if (isAsked) return
    isAsked = true
    void whileWaiting(async () => {
      try {
        await takeTurn(work)
      } catch (error) {
        errorPopUp(error)
        BUS.emit('CART-ERROR')
      } finally {
        isAsked = false
      }
    })
  }

  useBus('CHECK-CART-BOOKING-STATUS', (_booking, _cards, origin) =>
    answerScreen((cart) => cart.checkBooking(origin)),
  )
  useBus('BOOK-CART', () => answerScreen((cart) => cart.bookCart()))
}

function useSilentChecks(takeTurn: TakeTurn): void {
  function checkStatusCartController() {
    if (!readStoredBooking()) return
    takeTurn((cart) => cart.checkBooking('checkStatus')).catch(
      (error: unknown) => logInfo('[core] cart', String(error)), // the player has asked for nothing
    )
  }

  onMounted(() => {
    if (ZEVO_CONFIGURATIONS.channel === 'MSITE') checkStatusCartController()
    else
      useBus(PUBLIC_EVENTS_ZEVO.CLIENT_VIEW.viewEmit_CheckVersionAppEnd, checkStatusCartController)
  })
  watch(
    () => appState.currentContext,
    (section, lastSection) => {
      if (lastSection === 'myCards' && section === 'home') checkStatusCartController()
    },
  )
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
