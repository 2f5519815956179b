import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import type { Locator, Page } from '@playwright/test'
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import type { Operator } from '../../operator/Operator'
import { expect, openApp } from './app'

const TOTEM = '/serviziFE/Booking/services/rest/totem'

/** For `operator.fail` and `operator.requests`. An update and a cancellation share their path. */
export const BOOKING_CALLS = {
  create: `${TOTEM}/addBooking`,
  change: `${TOTEM}/updateBooking`,
  lookUp: `${TOTEM}/searchBooking`,
}

/** As the operator's orders answer it. Amounts are cents. */
interface OperatorBooking {
  bookingId: string
  code: string
  state: 'open' | 'played' | 'closed' | 'cancelled' | 'expired'
  cards: ({ tipologia: string; importo: number; numeri?: number[] } & Record<string, unknown>)[]
  total: number
}

/** Seven favourites, three of them booked; it ends on the tab "Giocate". */
export async function openSampleCards(page: Page) {
  await page.goto('/operator/sample-cards', { waitUntil: 'commit' })
  await expect(page.getByRole('heading', { name: 'Giocate', exact: true, level: 1 })).toBeVisible()
  await expect(page.locator('#splash-container')).toHaveCount(0)
  await expectNoWaiting(page)
}

/** The cart, and each screen with a code, has the booking looked up first. */
export async function expectNoWaiting(page: Page) {
  await expect(page.getByRole('status', { name: 'Caricamento in corso' })).toHaveCount(0)
}

let starts = 0

/** With a new start of the app, which so learns of the operator's clock. */
export async function reopenApp(page: Page, address: string) {
  await openApp(page, `/?start=${++starts}#${address}`) // another hash alone would not reload
}

export const cartOf = (page: Page) => page.getByRole('region', { name: 'Carrello' })
export const bookingCode = (page: Page) =>
  page.getByRole('img', { name: 'QR code della prenotazione' })
export const bookingBox = (page: Page) => page.locator('[data-name="BoxGiocateInPuntoVendita"]')
export const transferNotice = (page: Page) =>
  page.getByRole('alertdialog', { name: 'Schedine trasferite' })

/** Unfolds a card of the cart or of the favourites, unless it is open. */
export async function openCard(card: Locator) {
  const head = card.getByRole('heading').getByRole('button')
  if ((await head.getAttribute('aria-expanded')) === 'false') await head.click()
  await expect(head).toHaveAttribute('aria-expanded', 'true')
}

/** Chooses from a card's sheet: "Modifica", "Elimina", "Aggiungi alle preferite". */
export async function chooseCardAction(card: Locator, action: string) {
  await openCard(card)
  await card.getByRole('button', { name: 'Altre azioni' }).click()
  await card.page().getByRole('button', { name: action, exact: true }).click()
}

/** Nobody learns what has become of a booking until the returned function is called. */
export async function pauseLookups(page: Page) {
  let endPause = () => {}
  const pause = new Promise<void>((resolve) => (endPause = resolve))
  await page.route(`**${BOOKING_CALLS.lookUp}*`, async (route) => {
    await pause
    await route.continue()
  })
  return endPause
}

export function readStorage(page: Page) {
  return page.evaluate(() => {
    const read = <Value>(key: string) => JSON.parse(localStorage.getItem(key) ?? 'null') as Value
    return {
      favorites: read<string[] | null>('ZEVOMyCards') ?? [],
      cart: read<string[] | null>('ZEVOMyQrcodeCardsV2') ?? [],
      booking: read<{ bookingId: string; numeroSchedine: number; total: number } | null>(
        'ZEVOMyCart',
      ),
    }
  })
}

/** Oldest first. */
export async function listBookings(operator: Operator): Promise<OperatorBooking[]> {
  const answer = await fetch(`${operator.origin}/operator/bookings`)
  return (await answer.json()) as OperatorBooking[]
}

/** What the shop's terminal makes of a code: the booking that it has played, or why it has not. */
export async function playAtTerminal(operator: Operator, code: string, close = false) {
  const body = JSON.stringify({ code, close })
  const answer = await fetch(`${operator.origin}/operator/terminal`, { method: 'POST', body })
  return (await answer.json()) as Partial<OperatorBooking> & { problem?: string }
}

/** The texts of all codes that a scanner finds on the screen as it is now. */
export async function scanScreen(page: Page): Promise<string[]> {
  decoder ??= prepareDecoder()
  await decoder
  const found = await readBarcodes(await page.screenshot(), { formats: ['QRCode'] })
  return found.map(({ text }) => text)
}

let decoder: Promise<unknown> | undefined

/** Left to itself the library fetches its code from the network. */
async function prepareDecoder() {
  const file = createRequire(import.meta.url).resolve('zxing-wasm/reader/zxing_reader.wasm')
  const wasmBinary = new Uint8Array(await readFile(file)).buffer
  return prepareZXingModule({ overrides: { wasmBinary }, fireImmediately: true })
}

const euro = (cents: number) =>
  cents % 100 === 0 ? String(cents / 100) : (cents / 100).toFixed(2).replace('.', ',')

/**
 * The cart screen, the storage and the operator's open booking all hold the same cards, at these
 * prices and in this order. Gives that booking.
 */
export async function expectBookedCart(page: Page, operator: Operator, pricesCents: number[]) {
  const total = pricesCents.reduce((sum, cents) => sum + cents, 0)
  const cart = cartOf(page)
  await expect(cart.locator('.slip__head .amount')).toHaveText(
    pricesCents.map((cents) => `${euro(cents)} €`),
  )
  await expect(cart.getByText('Importo totale:')).toHaveText(`Importo totale: € ${euro(total)}`)
  await expect(bookingCode(page)).toBeVisible()

  const stored = await readStorage(page)
  expect(stored.booking).toMatchObject({ numeroSchedine: pricesCents.length, total })
  const { bookingId } = stored.booking!
  await expect(cart.getByText(bookingId, { exact: true })).toBeVisible()

  const booking = (await listBookings(operator)).find((one) => one.bookingId === bookingId)!
  expect(booking).toMatchObject({ state: 'open', total })
  expect(booking.cards.map(({ importo }) => importo)).toEqual(pricesCents)
  expect(booking.cards.map((card) => numbersOf(JSON.stringify(card)))).toEqual(
    stored.cart.map(numbersOf),
  )
  return booking
}

/** The played numbers of a card's text, in the app's layout or in the terminal's. */
function numbersOf(card: string): string[] {
  return [...card.matchAll(/"numeri":\[?([\d,]*\d)/g)].map(([, numbers]) => numbers!)
}

export async function expectEmptyCart(page: Page) {
  await expect(cartOf(page)).toContainText('Nessuna schedina da giocare')
  await expect(bookingCode(page)).toHaveCount(0)
  expect(await readStorage(page)).toMatchObject({ cart: [], booking: null })
}
