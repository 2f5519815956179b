/*
 * Mounts the cart core on filled local storage, with a `fetch` that holds every request until the
 * test replies to it. startCart puts the storage, the lists, the network stub and the event
 * recorder in place before it mounts, because the core reads its lists during setup and can send a
 * lookup as soon as it is mounted. A test then emits on the bus, answers the held calls in turn
 * and reads the outcome through the returned functions. The XML builders supply the answers, and
 * settle lets promises and dynamic imports finish between steps.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { onTestFinished, vi } from 'vitest'
import { h, reactive } from 'vue'
import { appState } from '@/appState'
import MessageAlert from '@/components/layout/messages/MessageAlert.vue'
import '@/core/AlertController'
import { toDateTime } from '@/core/dates/dateTime'
import { BUS, type ViewEvent } from '@/core/events/viewBus'
import { stubService } from '@/testing/stubService'
import { convertCartJSon2XML } from './booking/bookingDocument'
import { readStoredBooking } from './storedBooking'
import { useBooking } from './useBooking'
import { useCartCore } from './useCartCore'

/**
 * A booking that expires at 10:00 is still valid at this moment, 999 ms into the minute. STAMP
 * cuts those milliseconds off, and a new booking must carry the cut value as `created`.
 */
export const NOW = toDateTime('2026-05-03T10:00:00.999')
export const STAMP = NOW.startOf('second').toMillis()
export const FAILURE = 'Servizio non disponibile.'

/** The booking that a cart starts with. */
export const BOOKING = {
  bookingId: 'B1',
  numeroSchedine: 3,
  total: 300,
  created: 5000,
  expired: '03/05/2026 10:00',
}

const ANSWERS = [
  'RESPONSE-SAVE-CARD',
  'RESPONSE-QRCODE-CARD',
  'RESPONSE_ADD_QRCODE_CARD',
  'UPDATE-CART',
  'CART-ERROR',
  'TRANSFERT-CART-CHCKED',
  'HISTORY_BOOKING_DATA',
  'OPEN-DEEP-LINK',
] as const satisfies ViewEvent[]

/** A Marbo play of one euro on this number. */
export function card(number: number, more: object = {}): string {
  const sorti = [{ key: 'ESTRATTO', value: 100 }]
  // `more` is spread last so that it can override a default, as `{ ruote: [] }` does to make a
  // card that costs nothing.
  return JSON.stringify({ numeri: [number], ruote: ['BARI'], sorti, tipo: 'MARBO', ...more })
}

export const accepted = (bookings = '') =>
  `<response><result code="0" description="OK"/>${bookings}</response>`

export const booked = (id: string, ...states: string[]) =>
  accepted(
    `<booking id="${id}" expirationDate="04/05/2026 10:00">` +
      `${states.map((state) => `<wager state="${state}">x</wager>`).join('')}</booking>`,
  )

/** The open booking B1 with the wagers of these cards. */
export const holding = (...cards: string[]) =>
  accepted(convertCartJSon2XML(cards).replace('<booking>', '<booking id="B1">'))

export const refused = (code: number) =>
  `<response><result code="${code}" description="NO"/></response>`

interface Call {
  /** "create", or the `action`. */
  name: string
  /** The form or the query, as it was sent. */
  text: string
  /** Null cuts the connection. */
  reply(answer: string | null): Promise<void>
}

interface Stored {
  favorites?: unknown
  cart?: unknown
  booking?: object
}

/** The cart core with the real message box, on this storage and a network that the test answers. */
export function startCart({ favorites, cart, booking }: Stored = {}) {
  const stored = { ZEVOMyCards: favorites, ZEVOMyQrcodeCardsV2: cart, ZEVOMyCart: booking }
  for (const [key, value] of Object.entries(stored)) {
    if (value) localStorage.setItem(key, JSON.stringify(value))
  }
  localStorage.setItem('ZEVODeviceID', 'ZEVO_abc')
  appState.timeStampServer = NOW
  const memory = {
    ZEVOMyCards: stubService('LOCALCARDS', reactive<string[]>([])),
    ZEVOMyQrcodeCardsV2: stubService('QRCODECARDS', reactive<string[]>([])),
  }
  const calls = holdRequests()
  const events = recordEvents()

  let shownBooking: ReturnType<typeof useBooking>
  const setup = () => {
    // The core comes first because it loads the lists. useBooking compares the stored total with
    // them at once, and would find an empty cart the other way round.
    useCartCore()
    shownBooking = useBooking()
    return () => h(MessageAlert)
  }
  const root = mount({ setup }, { attachTo: document.body })
  onTestFinished(() => root.unmount())

  function list(key: keyof typeof memory): string[] {
    const inStorage = localStorage.getItem(key) ?? '[]'
    // Each read also proves that memory and storage agree, so a change that reaches only one of
    // them fails the test. A missing key counts as an empty list.
    if (inStorage !== JSON.stringify(memory[key])) throw new Error(`memory differs from ${key}`)
    return [...memory[key]]
  }

  return {
    calls,
    events,
    favorites: () => list('ZEVOMyCards'),
    cart: () => list('ZEVOMyQrcodeCardsV2'),
    bookingId: () => readStoredBooking()?.bookingId,
    shownBooking: () => shownBooking.value,
    /** "cover", the text of the message, or nothing. */
    box() {
      if (document.querySelector('[role="status"]')) return 'cover'
      return document.querySelector('[role="alertdialog"]')?.textContent ?? ''
    },
    /** Answers the next calls, each as it comes. */
    async answer(...answers: (string | null)[]) {
      await settle()
      for (const answer of answers) {
        // The latest call gets the answer, even if an older one is still open. That one needs its
        // own `calls[n].reply`.
        if (!calls.at(-1)) throw new Error('no call waits for an answer')
        await calls.at(-1)?.reply(answer)
      }
    },
  }
}

export async function settle(): Promise<void> {
  // The first flush lets the code reach its `import()`, the wait lets the module load, and the
  // second flush runs what follows the import.
  await flushPromises()
  await vi.dynamicImportSettled()
  await flushPromises()
}

/** Refuses every change of this key from now on. */
export function fillStorage(fullKey: string): void {
  const storage = localStorage
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.getItem(key),
    removeItem: (key: string) => storage.removeItem(key),
    clear: () => storage.clear(),
    setItem(key: string, text: string) {
      if (key === fullKey) throw new DOMException('full', 'QuotaExceededError')
      storage.setItem(key, text)
    },
  })
  onTestFinished(() => void vi.stubGlobal('localStorage', storage))
}

function holdRequests(): Call[] {
  const calls: Call[] = []
  vi.stubGlobal(
    'fetch',
    (address: string, { body }: { body?: string }) =>
      new Promise((resolve, reject) => {
        // Forms are read from the body and lookups from the query string. A creation sends no
        // `action`, hence the fallback name below.
        const text = body ?? new URL(address).search
        calls.push({
          name: new URLSearchParams(text).get('action') ?? 'create',
          text,
          reply(answer) {
            // `fetch` itself rejects with a TypeError when the connection fails, whereas a refusal
            // by the service arrives as a normal answer with status 200.
            if (answer === null) reject(new TypeError('cut'))
            else resolve({ ok: true, status: 200, text: () => Promise.resolve(answer) })
            return settle()
          },
        })
      }),
  )
  return calls
}

function recordEvents(): unknown[][] {
  const events: unknown[][] = []
  for (const name of ANSWERS) {
    const record = (...values: unknown[]) => events.push([name, ...values])
    BUS.on(name, record)
    onTestFinished(() => BUS.off(name, record))
  }
  return events
}
