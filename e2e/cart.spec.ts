/*
 * Follows cards from the cart to the shop: the app books them under a code, the tests read that
 * code from the screen and play it at a terminal, and the app has to notice. Before each test the
 * clock is set, the configuration changed and the sample cards opened, in that order. The cards
 * and the booking live in the browser's storage, while the operator keeps its own list of
 * bookings, and most checks compare the two sides. Later tests move the clock, damage the storage
 * or make booking calls fail, and then expect both sides to agree again.
 */
import type { Page } from '@playwright/test'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'
import {
  BOOKING_CALLS,
  bookingBox,
  bookingCode,
  cartOf,
  chooseCardAction,
  expectBookedCart,
  expectEmptyCart,
  expectNoWaiting,
  listBookings,
  openCard,
  openSampleCards,
  pauseLookups,
  playAtTerminal,
  readStorage,
  reopenApp,
  scanScreen,
  transferNotice,
} from './steps/cart'
import { button, openTab } from './steps/game'

/** 10eMarbo, Marbo and a full system of Dorabella. */
const SAMPLE_PRICES = [800, 1200, 1200]
/**
 * The home's box shows this text when there is nothing left to play in the shop.
 */
const INVITATION = 'Compila la tua schedina, salvala e giocala in punto vendita'
/**
 * Half an hour more than a day after the time set before each test, by which a booking made then
 * has run out.
 */
const NEXT_DAY = '2025-12-05T10:30'
/**
 * A refusal written in the body of the answer, as opposed to the failing status that other tests
 * use.
 */
const REFUSAL = '<response><result code="100" description="KO"/></response>'

/**
 * Counts from 0 and is looked up anew at each use. Once card 0 is deleted, the same index means
 * the card that came after it.
 */
const cartCard = (page: Page, index: number) => cartOf(page).getByRole('article').nth(index)

/**
 * Changing only the hash loads no page, so the app keeps what it has in memory. Tests that alter
 * the storage use reopenApp instead.
 */
async function openCart(page: Page) {
  await page.evaluate(() => (location.hash = '/store/myCart'))
}

/** Behind the app's back: the booking stays as it is. */
async function storeCart(page: Page, cards: unknown[]) {
  // The function runs in the browser and can't see the test's variables, so the text is passed to
  // it as an argument.
  await page.evaluate(
    (text) => localStorage.setItem('ZEVOMyQrcodeCardsV2', text),
    JSON.stringify(cards),
  )
}

async function dismissFailure(page: Page) {
  await expect(page.getByText('Servizio non disponibile.')).toBeVisible()
  await button(page, 'OK').click()
}

test.beforeEach(async ({ page, operator }) => {
  await skipTutorial(page)
  // The clock comes before the cards, because the age of their booking is counted from this time.
  operator.clock.set('2025-12-04T10:00')
  operator.changeDocument('static/configurations.json', {
    configurations: { pollingTimeStampServer: { value: 1 } },
  })
  // Leaves three cards and their booking, which several tests take as the first entry of
  // listBookings.
  await openSampleCards(page)
})

test('the terminal sells what the scanned code says, and the home tells of it once', async ({
  page,
  operator,
}) => {
  await openTab(page, 'Home')
  await expect(bookingBox(page)).toContainText('Hai delle schedine da giocare in punto vendita!')
  await expectNoWaiting(page)
  await bookingBox(page).scrollIntoViewIfNeeded()
  await expectAccessible(page)
  // The box was scrolled into view above, so that an empty scan speaks for the picture and not for
  // a box outside the screen.
  expect(await scanScreen(page), "the box's picture is no code").toEqual([])

  await button(page, 'Mostra schedine').click()
  const { cards } = await expectBookedCart(page, operator, SAMPLE_PRICES)
  await expectAccessible(page)
  const [code] = await scanScreen(page)
  // The terminal must ask for the sum of the sample prices, 800 + 1200 + 1200 = 3200.
  expect(await playAtTerminal(operator, code!)).toMatchObject({ cards, total: 3200 })

  await openTab(page, 'Home')
  await expect(transferNotice(page)).toContainText('Puoi recuperare le tue giocate')
  await expectAccessible(page)
  await button(page, 'Chiudi').click()
  await expect(bookingBox(page)).toContainText(INVITATION)

  await reopenApp(page, '/home')
  await button(page, 'Gioca subito').click()
  await expect(page.getByRole('dialog', { name: 'A cosa vuoi giocare?' })).toBeVisible()
  await expectAccessible(page)
  // The notice was closed before the app was reopened, so it must not come a second time. The
  // dialog is awaited first, which gives a wrong notice time to appear.
  await expect(transferNotice(page)).toHaveCount(0)
  expect(await readStorage(page)).toMatchObject({ cart: [], booking: null })
})

test("the home's code is looked up when it is put away; the notice can be switched off", async ({
  page,
  operator,
}) => {
  await openTab(page, 'Home')
  await button(page, 'Apri il codice QR').click()
  const dialog = page.getByRole('dialog', { name: 'Codice della prenotazione' })
  // Prices are kept in cents: the 3200 of the sample cards are shown as € 32.
  await expect(dialog).toContainText('Importo totale: € 32')
  await expect(bookingCode(page)).toBeVisible()
  await expectAccessible(page)
  // Played while the dialog still shows the code. Closing it with Escape is what makes the app ask
  // and find the transfer.
  await playAtTerminal(operator, (await scanScreen(page))[0]!)

  await page.keyboard.press('Escape')
  await transferNotice(page).getByLabel('Non mostrare più questo messaggio').check()
  await button(page, 'Chiudi').click()
  await expect(bookingBox(page)).toContainText(INVITATION)
  await expect(bookingBox(page)).toBeFocused()

  await openSampleCards(page)
  // The first booking stays in the list as played, so the one for the new cards is at index 1.
  await playAtTerminal(operator, (await listBookings(operator))[1]!.code)
  await openCart(page)
  await expectEmptyCart(page)
  // The cart has emptied, so the app knows of the transfer; it keeps quiet because the notice was
  // switched off above.
  await expect(transferNotice(page)).toHaveCount(0)
})

test('a transfer that the start has found is told on the next screen with a code', async ({
  page,
  operator,
}) => {
  await playAtTerminal(operator, (await listBookings(operator))[0]!.code, true)
  await skipConsent(page)
  await openApp(page, '/?device=android#/store/favorite') // only a phone checks at its start
  // Waits until the start has cleared the stored booking. Opening the cart earlier could let the
  // cart itself find the transfer, which is not what is tested here.
  await expect.poll(async () => (await readStorage(page)).booking).toBeNull()

  await openCart(page)
  await transferNotice(page).getByRole('button', { name: 'Chiudi' }).click()
  await expectEmptyCart(page)
})

test('the code alone fits a small phone, and goes when its booking is played', async ({
  page,
  operator,
}) => {
  await page.setViewportSize({ width: 320, height: 568 })
  const { bookingId, code } = (await listBookings(operator))[0]!
  await reopenApp(page, '/store/playCart/B000000') // the address outlives its booking
  // A ratio of 1 asks for the whole number to be within the viewport, not just a part of it.
  await expect(page.getByText(bookingId)).toBeInViewport({ ratio: 1 })
  // Scans repeatedly, as the code may be drawn later than the number. The list must hold this code
  // and no other.
  await expect.poll(() => scanScreen(page)).toEqual([code])
  await expectAccessible(page)

  await playAtTerminal(operator, code)
  await page.reload()
  await transferNotice(page).getByRole('button', { name: 'Chiudi' }).click()
  await expect(page.getByText('Nessuna schedina da giocare')).toBeVisible()
  await expect(bookingCode(page)).toHaveCount(0)
})

test('"Elimina" changes the same booking, down to the empty cart', async ({ page, operator }) => {
  await openCart(page)
  const { bookingId } = await expectBookedCart(page, operator, SAMPLE_PRICES)

  await chooseCardAction(cartCard(page, 1), 'Elimina')
  // Deleting the middle card changes the booking without replacing it, so the number stays the
  // same and the other two cards keep their order.
  expect(await expectBookedCart(page, operator, [800, 1200])).toMatchObject({
    bookingId,
    cards: [{ tipologia: 'DIECI_E_MARBO' }, { tipologia: 'DORA_BELLA' }],
  })
  // The button that was pressed is gone with its card, so the focus has to go to something that
  // remains.
  await expect(cartOf(page)).toBeFocused()

  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await expectBookedCart(page, operator, [1200])
  // A reload shows that the shorter cart was stored and not just displayed.
  await page.reload()
  await expectBookedCart(page, operator, [1200])

  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await expectEmptyCart(page)
  await expectAccessible(page)
  // Deleting the last card cancels the booking. The comparison also fixes the length of the list,
  // so no second booking may have been made on the way.
  expect(await listBookings(operator)).toMatchObject([{ bookingId, state: 'cancelled' }])
})

test('cards that a shop has played are not offered again', async ({ page, operator }) => {
  await openCart(page)
  const { code } = await expectBookedCart(page, operator, SAMPLE_PRICES)
  // The open cart doesn't know of the sale yet. The deletion makes the app find out, and the cards
  // must then go instead of being booked again.
  await playAtTerminal(operator, code)
  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await transferNotice(page).getByRole('button', { name: 'Chiudi' }).click()
  await expectEmptyCart(page)

  await openSampleCards(page)
  // Holds back the answers to lookups, so the code can be opened while the app doesn't yet know
  // that it was played. When the pause ends, the late answer must take the code away.
  const endPause = await pauseLookups(page)
  await openTab(page, 'Home')
  await playAtTerminal(operator, (await listBookings(operator))[1]!.code)
  await button(page, 'Apri il codice QR').click()
  endPause()
  await expect(transferNotice(page)).toBeVisible()
  await expect(bookingCode(page)).toHaveCount(0)
  expect(await listBookings(operator)).toMatchObject([{ state: 'played' }, { state: 'played' }])
})

// With null the stored booking is removed; the other text is JSON that breaks off in the middle
// and can't be parsed.
for (const [what, damaged] of [
  ['no booking', null],
  ['a damaged booking', '{"bookingId":"B1'],
] as const) {
  test(`a cart with ${what} is booked when it opens`, async ({ page, operator }) => {
    await page.evaluate((text) => {
      if (text) localStorage.setItem('ZEVOMyCart', text)
      else localStorage.removeItem('ZEVOMyCart')
    }, damaged)
    // The first attempt to book is refused, which shows the cart without a booking. The fault is
    // then used up, so "Riprova" can succeed.
    operator.fail(BOOKING_CALLS.create, { kind: 'text', text: REFUSAL })
    await reopenApp(page, '/store/myCart')
    await dismissFailure(page)
    await expect(cartOf(page)).not.toContainText('tutte le giocate presenti nel tuo QR code')
    await expectAccessible(page)

    await button(page, 'Riprova').click()
    await expectBookedCart(page, operator, SAMPLE_PRICES)
  })
}

test('a card of every kind opens, and the terminal asks the price that it shows', async ({
  page,
  operator,
}) => {
  const { favorites } = await readStorage(page)
  // Puts the first favourite in twice, making eight cards, while the booking still holds the three
  // samples. Deleting the extra one below makes the app bring the booking into line with the seven
  // that remain.
  await storeCart(page, [favorites[0], ...favorites])
  await reopenApp(page, '/store/myCart')
  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await expectBookedCart(page, operator, [800, 1200, 400, 300, 500, 1200, 500])

  test.slow() // axe-core runs for each card
  // Playwright's all() takes the cards that are there at that moment and doesn't wait, so the
  // booked cart has to be complete before it.
  for (const card of await cartOf(page).getByRole('article').all()) {
    await openCard(card)
    await expectAccessible(page)
  }
})

test("hearts a card of the cart, and lists a system's combinations", async ({ page, operator }) => {
  await openCart(page)
  await expectBookedCart(page, operator, SAMPLE_PRICES)
  const marbo = cartCard(page, 1)
  await chooseCardAction(marbo, 'Rimuovi dalle preferite')
  await expect(page.getByText('Schedina rimossa dalle preferite')).toBeVisible()
  await expect(marbo.getByRole('img', { name: 'Preferita' })).toHaveCount(0)
  await chooseCardAction(marbo, 'Aggiungi alle preferite')
  await expect(marbo.getByRole('img', { name: 'Preferita' })).toBeVisible()
  await expect(marbo.locator('.chip--promo')).toHaveText('BARI')
  const { cart, favorites: stored } = await readStorage(page)
  // The card was taken out and put back, so there are still seven favourites, and it now stands
  // first, equal to the card in the cart.
  expect([stored.length, stored[0]]).toEqual([7, cart[1]])

  await openCard(cartCard(page, 2))
  await page.getByRole('button', { name: '6 Giocate generate' }).click()
  const combinations = page.getByRole('dialog', { name: '6 giocate generate' })
  // Looks for the sixth combination with its five numbers, whatever white space lies between them.
  await expect(combinations).toContainText(/6°\s*15\s*22\s*36\s*41\s*53/)
  await expectAccessible(page)
  // More than one button of the dialog can match this name, and a click needs a single one.
  await combinations.getByRole('button', { name: 'Chiudi' }).last().click()
  await expectBookedCart(page, operator, SAMPLE_PRICES)
})

test.describe('a day later', () => {
  test('the code leaves the screen that has stood open', async ({ page, operator }) => {
    await openTab(page, 'Home')
    await button(page, 'Apri il codice QR').click()
    await expect(bookingCode(page)).toBeVisible()

    // Nobody touches the page after this. The app has to notice by itself that the code has run
    // out.
    operator.clock.set(NEXT_DAY)
    await expect(bookingCode(page)).toHaveCount(0)
    await button(page, 'Mostra schedine').click()
    await expectBookedCart(page, operator, SAMPLE_PRICES)
    // The old booking is cancelled before the cards get a new one, so they can't be played under
    // both codes.
    expect(await listBookings(operator)).toMatchObject([{ state: 'cancelled' }, { state: 'open' }])
    await expect(transferNotice(page)).toHaveCount(0)
  })

  test('a change of the cart gets a new booking', async ({ page, operator }) => {
    await openCart(page)
    const old = await expectBookedCart(page, operator, SAMPLE_PRICES)

    operator.clock.set(NEXT_DAY)
    await expect(bookingCode(page)).toHaveCount(0)
    await chooseCardAction(cartCard(page, 2), 'Elimina')
    await expectBookedCart(page, operator, [800, 1200])
    // The terminal refuses the old code, which a player could still have as a picture or on paper.
    expect(await playAtTerminal(operator, old.code)).toEqual({
      problem: 'the booking is cancelled',
    })
  })

  for (const [state, time] of [
    ['has run out', NEXT_DAY],
    ['is no longer known', '2025-12-05T12:00'],
  ] as const) {
    test(`the cards of a booking that ${state} are booked once more, in whichever tab`, async ({
      page,
      operator,
    }) => {
      // Pages of one context share their storage, so both tabs see the same cart and booking. The
      // setup before each test covers only the first page, hence the tutorial is skipped here
      // again.
      const otherTab = await page.context().newPage()
      await skipTutorial(otherTab)
      operator.clock.set(time)
      await Promise.all([page, otherTab].map((tab) => reopenApp(tab, '/store/myCart')))
      const { bookingId } = await expectBookedCart(page, operator, SAMPLE_PRICES)
      expect(await expectBookedCart(otherTab, operator, SAMPLE_PRICES)).toMatchObject({ bookingId })
      // The old booking and one new one. Had each tab booked for itself, there would be three.
      expect(await listBookings(operator)).toHaveLength(2)
    })
  }

  test('a failed cancellation shows the cards, but not the old code', async ({
    page,
    operator,
  }) => {
    operator.clock.set(NEXT_DAY)
    // The expired booking has to be cancelled before a new one is made, and it is this call that
    // is refused. The cards must still be shown, without a code that no longer holds.
    operator.fail(BOOKING_CALLS.change, { kind: 'text', text: REFUSAL })
    await reopenApp(page, '/store/myCart')
    await dismissFailure(page)
    await expect(cartOf(page).getByRole('article')).toHaveCount(3)
    await expect(bookingCode(page)).toHaveCount(0)

    await page.reload()
    await expectBookedCart(page, operator, SAMPLE_PRICES)
  })
})

test('with the service down the code stays readable, nothing is lost, and the retry counts once', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 503/)
  // The last argument lets the fault answer up to 99 calls, so the lookup stays down through the
  // retries until the faults are cleared.
  operator.fail(BOOKING_CALLS.lookUp, { kind: 'status', status: 503 }, 99)
  await openCart(page)
  await dismissFailure(page)
  const { code } = await expectBookedCart(page, operator, SAMPLE_PRICES)
  await expect(cartOf(page).locator('.slip--greyed')).toHaveCount(3)
  await expectAccessible(page)
  expect(await scanScreen(page)).toEqual([code])

  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await dismissFailure(page)
  // The deletion could not be carried out, so all three cards and their booking must still be
  // there.
  await expectBookedCart(page, operator, SAMPLE_PRICES)

  operator.faults.clear()
  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await expectBookedCart(page, operator, [1200, 1200])
  // One change in total: the attempt during the failure sent none, so the deletion can't have been
  // counted twice.
  expect(operator.requests.list(BOOKING_CALLS.change)).toHaveLength(1)
})

test('a damaged card leaves the booking, which holds what the cart shows', async ({
  page,
  operator,
}) => {
  const { cart } = await readStorage(page)
  // The first card breaks off in the middle of its JSON. The app must drop it, keep the other two
  // and reduce the booking to them, since the terminal would otherwise sell a card that the cart
  // doesn't show.
  await storeCart(page, ['{"numeri":[7,', cart[1], cart[2]])
  await reopenApp(page, '/store/myCart')
  const { cards } = await expectBookedCart(page, operator, [1200, 1200])
  expect(cards).toMatchObject([{ tipologia: 'MARBO' }, { tipologia: 'DORA_BELLA' }])
})
