import { onMounted, onScopeDispose, watch } from 'vue'
import { appState } from '@/appState'
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { service } from '@/core/instanceServices'
import { logInfo } from '@/core/Logger'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { BUS, useBus } from '@/core/events/viewBus'
import { sharedQueue, watchOtherTabs } from '@/core/otherTabs'
import { settledWithin } from '@/core/settledWithin'
import { whileWaiting } from '@/core/waiting'
import type { BookingHistoryEntry } from './booking/history'
import { loadCards, storageKey } from './cardLists'
import { errorPopUp } from './errorPopUp'
import { saveRequest } from './favorites'
import { parseCard, type SavedCard } from './savedCard'
import { readStoredBooking } from './storedBooking'

/** Not in the first load: most starts have no booking. */
const loadCart = () => import('./booking/cart')

/** How long a player waits for the lookup before the booking shows as it is stored. */
const PATIENCE_MS = 4_000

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
      const before = storedBookingText()
      try {
        await work(cart)
      } catch (error) {
        // A code that is gone, or of which nobody knows what it stands for, must leave the screens.
        if (storedBookingText() !== before) BUS.emit('UPDATE-CART')
        throw error
      }
    })
}

const storedBookingText = () => localStorage.getItem(ZEVO_CONFIGURATIONS.nameMyLocalCartStore)

function useCartChanges(takeTurn: TakeTurn): void {
  const pending = new Set<SavedCard>()

  async function change(text: SavedCard, work: CartWork) {
    pending.add(text)
    await takeTurn(work).catch(errorPopUp)
    pending.delete(text)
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

interface Check {
  /** The service has answered the lookup. */
  isAnswered: boolean
  lookup: Promise<unknown>
  /** What the answer asks for has been done, too. */
  done: Promise<void>
}

/**
 * The screens and their notice all ask; they share one lookup and its events. Only a player's tap gets
 * the cover and hears of a failure. It waits for a short while, but the answer counts whenever it comes.
 */
function useScreenChecks(takeTurn: TakeTurn): void {
  let latest: Check | undefined

  function beginCheck(): Check {
    const lookup = loadCart().then((cart) => cart.checkBooking('CART'))
    const done = lookup.then((work) => {
      check.isAnswered = true
      // Within the turn: nobody may join a check that has sent its last event.
      return takeTurn(() => work().finally(() => forget(check)))
    })
    const check: Check = { isAnswered: false, lookup, done }
    done.catch((error: unknown) => {
      forget(check)
      logInfo('[core] cart', String(error))
    })
    return check
  }

  function forget(check: Check) {
    if (latest === check) latest = undefined
  }

  async function answerPlayer(check: Check) {
    try {
      await settledWithin(PATIENCE_MS, check.lookup)
      if (!check.isAnswered) throw new Error('the lookup has no answer')
      await check.done
    } catch (error) {
      forget(check) // the next tap asks anew
      errorPopUp(error)
      BUS.emit('CART-ERROR')
    }
  }

  function ask(isSilent = false) {
    const check = (latest ??= beginCheck())
    if (!isSilent) void whileWaiting(() => answerPlayer(check))
  }

  useBus('CHECK-CART-BOOKING-STATUS', (_booking, _cards, _origin, isSilent) => ask(isSilent))
  useBus('BOOK-CART', ask)
}

function useSilentChecks(takeTurn: TakeTurn): void {
  function checkStatusCartController() {
    if (!readStoredBooking()) return
    loadCart()
      .then((cart) => cart.checkBooking('checkStatus'))
      .then(takeTurn)
      .catch((error: unknown) => logInfo('[core] cart', String(error))) // nobody has asked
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
