/*
 * Hands slips from the confirm step to the cart, then compares the cart on the screen, the app's
 * storage and the operator's bookings. All cards of a cart belong to one booking, which is changed
 * as cards come, are edited or go. Totals given to `expectBookedCart` are in cents, with the
 * latest card first. The tests also let the booking service refuse or fail, and expect the player
 * to stay at the confirm step with nothing lost. Favourites go through the same editing steps, but
 * are kept apart from the cart.
 */
import type { Page } from '@playwright/test'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import {
  BOOKING_CALLS,
  cartOf,
  chooseCardAction,
  expectBookedCart,
  expectEmptyCart,
  listBookings,
  openCard,
  playAtTerminal,
  readStorage,
  reopenApp,
  scanScreen,
} from './steps/cart'
import {
  answer,
  button,
  confirmSlip,
  expectNumbers,
  expectStep,
  expectTotal,
  leaveGame,
  openGame,
  PLAYING_TIME,
  prepareSlip,
  press,
  sheet,
  step,
  WITHOUT_MOTION,
} from './steps/game'

const UNAVAILABLE = 'Servizio non disponibile.'
/**
 * The request is answered, but with a body that says KO, so the app has to read it to see the
 * refusal.
 */
const REFUSAL = {
  kind: 'text',
  text: '<response><result code="100" description="KO"/></response>',
} as const

const cartCard = (page: Page, index: number) => cartOf(page).getByRole('article').nth(index)
const favorites = (page: Page) =>
  page.getByRole('region', { name: 'Schedine preferite' }).getByRole('article')
/**
 * Changing the hash moves within the loaded document, without a reload. The address is passed as
 * an argument because the function runs in the page and cannot see this scope.
 */
const goTo = (page: Page, address: string) => page.evaluate((to) => (location.hash = to), address)

/** From the confirm step to the cart screen. */
async function handOver(page: Page) {
  await press(page, 'PUNTO VENDITA')
  await expectStep(page, 'booked')
  await press(page, 'VEDI SCHEDINE')
}

/** From the numbers step, on which an edited card opens, to the confirm step. */
async function changeStake(page: Page, numbers: number[], stake: string) {
  await expectStep(page, 'numbers')
  await expectNumbers(page, numbers)
  await press(page, 'PROSEGUI')
  await press(page, stake)
  await confirmSlip(page)
}

test.use(WITHOUT_MOTION)

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
  await openApp(page)
})

test('the terminal sells the two slips that were handed to the cart', async ({
  page,
  operator,
}) => {
  await prepareSlip(page)
  operator.fail(BOOKING_CALLS.create, REFUSAL)
  await press(page, 'PUNTO VENDITA')
  await answer(page, UNAVAILABLE)
  await expectStep(page, 'confirm')
  expect(await readStorage(page)).toMatchObject({ cart: [], booking: null })

  // A double click must hand the slip over once: the cart below has one card of 100 cents.
  await button(step(page), 'PUNTO VENDITA').dblclick()
  await expectStep(page, 'booked')
  await expectTotal(page, '1')
  await expectAccessible(page)
  await press(page, 'VEDI SCHEDINE')
  const { bookingId } = await expectBookedCart(page, operator, [100])

  await prepareSlip(page, { numbers: [90, 3], stake: '2,5 €', draws: ['Legata al Marbo'] })
  await press(page, 'Torna indietro')
  await press(page, 'Vudeva Riv')
  await confirmSlip(page)
  // With this option the total is three times the stake, 3 × 2,5 € = 7,5 €, which is the 750 in
  // the cart.
  await expectTotal(page, '7,5')
  await handOver(page)
  await expectBookedCart(page, operator, [750, 100])

  await page.reload()
  await expectBookedCart(page, operator, [750, 100])
  const [code] = await scanScreen(page)
  // One code sells the whole cart: 750 + 100 = 850 cents. The numbers entered as 90 and 3 come out
  // in ascending order.
  expect(await playAtTerminal(operator, code!)).toMatchObject({
    bookingId,
    total: 850,
    cards: [{ numeri: [3, 90] }, { numeri: [7, 21, 45] }],
  })
  expect(await listBookings(operator)).toHaveLength(1)
})

test('an edited card takes the place of its source, also at the second try', async ({
  page,
  operator,
}) => {
  for (const numbers of [
    [7, 21],
    [3, 4],
  ]) {
    await prepareSlip(page, { numbers })
    await handOver(page)
  }
  const { bookingId } = await expectBookedCart(page, operator, [100, 100])

  // The latest card stands first, so index 1 is the slip 7, 21 that was handed over first. After
  // the edit it moves to the front with its new 200 cents, and no third card appears.
  await chooseCardAction(cartCard(page, 1), 'Modifica')
  await changeStake(page, [7, 21], '2 €')
  operator.fail(BOOKING_CALLS.change, REFUSAL)
  await press(page, 'PUNTO VENDITA')
  await answer(page, UNAVAILABLE)
  await expectStep(page, 'confirm')
  await handOver(page)
  expect(await expectBookedCart(page, operator, [200, 100])).toMatchObject({
    bookingId,
    cards: [{ numeri: [7, 21] }, { numeri: [3, 4] }],
  })

  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await expectBookedCart(page, operator, [100])
  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await expectEmptyCart(page)
  // The booking outlives its last card, as a cancelled one.
  expect(await listBookings(operator)).toMatchObject([{ bookingId, state: 'cancelled' }])
})

test('a favourite is replayed as it was saved, edited, and sent to the cart', async ({
  page,
  operator,
}) => {
  test.slow()
  async function expectReplay() {
    await expectStep(page, 'confirm')
    await expectNumbers(page, [7, 21, 45])
    await expectTotal(page, '5')
    await expect(button(step(page), 'Aggiunta alle preferite')).toBeVisible()
  }

  await prepareSlip(page)
  await press(page, 'Torna indietro')
  // With these options the amounts in this test fit four times the stake plus 1 €: 5 € at 1 €, 7 €
  // at 1,5 € and 9 € at 2 €.
  for (const option of ['Vudeva Riv', 'EXTRA', 'GONG']) await press(page, option)
  for (const key of ['31', 'CONFERMA']) {
    await button(sheet(page, 'Seleziona il numero GONG'), key).click()
  }
  await confirmSlip(page)
  await press(page, 'Aggiungi alle preferite')
  await expect(page.getByText('Schedina aggiunta alle preferite')).toBeVisible()
  await leaveGame(page)

  await openGame(page)
  await step(page).getByRole('tab', { name: 'Preferite' }).click()
  await openCard(step(page).getByRole('article'))
  await expectAccessible(page)
  await press(page, 'Gioca')
  await expectReplay()
  await leaveGame(page)

  await goTo(page, '/store/favorite')
  await button(favorites(page), 'Gioca').click()
  await expectReplay()
  await leaveGame(page)

  await goTo(page, '/store/favorite')
  await chooseCardAction(favorites(page), 'Modifica')
  await changeStake(page, [7, 21, 45], '2 €')
  await press(page, 'Aggiungi alle preferite')
  await leaveGame(page)
  await goTo(page, '/store/favorite')
  // A list of one text also demands a single element: the edited favourite has replaced the old
  // one.
  await expect(favorites(page).locator('.slip__head .amount')).toHaveText(['9 €'])

  await chooseCardAction(favorites(page), 'Modifica')
  await changeStake(page, [7, 21, 45], '1,5 €')
  await handOver(page)
  await expectBookedCart(page, operator, [700])
  await goTo(page, '/store/favorite')
  // The second edit went to the cart, so the favourite keeps its 9 € and does not take on the 7 €
  // that were booked.
  await expect(favorites(page).locator('.slip__head .amount')).toHaveText(['9 €'])
})

test('with the booking service down a hand-over loses nothing, and its retry books once', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/Failed to load resource/)
  await prepareSlip(page)
  await handOver(page)
  const booked = await expectBookedCart(page, operator, [100])
  const stored = await readStorage(page)

  await prepareSlip(page, { numbers: [3], stake: '2 €' })
  // First the look-up fails, then the change itself. After either failure the storage and the
  // booking have to be as before, so that the next press starts from the same state.
  for (const [call, times] of [
    [BOOKING_CALLS.lookUp, 1],
    [BOOKING_CALLS.change, 2], // the second try comes by itself
  ] as const) {
    operator.fail(call, { kind: 'status', status: 503 }, times)
    await press(page, 'PUNTO VENDITA')
    await answer(page, UNAVAILABLE)
    await expectStep(page, 'confirm')
    expect(await readStorage(page)).toMatchObject(stored)
    expect(await listBookings(operator)).toEqual([booked])
  }

  // The service takes the card, and its answer is lost.
  operator.fail(BOOKING_CALLS.change, { kind: 'cut', afterwards: true })
  await handOver(page)
  // The cart has two cards and the booking its old code, so the lost answer did not lead to the
  // card being added twice.
  expect(await expectBookedCart(page, operator, [200, 100])).toMatchObject({ code: booked.code })
})

test('the eleventh favourite and the eleventh card of the cart are refused', async ({
  page,
  operator,
}) => {
  await prepareSlip(page, { numbers: [1] })
  await handOver(page)
  await expectBookedCart(page, operator, [100])
  // A stored card serves as the pattern for nine others. The list is stored as a text whose
  // entries are themselves JSON texts, hence the two calls of `stringify`.
  const card = JSON.parse((await readStorage(page)).cart[0]!) as object
  const cards = [1, 2, 3, 4, 5, 6, 7, 8, 9].map((n) => JSON.stringify({ ...card, numeri: [n] }))
  await page.evaluate((text) => {
    for (const key of ['ZEVOMyCards', 'ZEVOMyQrcodeCardsV2']) localStorage.setItem(key, text)
  }, JSON.stringify(cards))
  // The app is opened again so that it reads what was written behind its back. The tenth card then
  // goes in by the usual way, as the last that fits.
  await reopenApp(page, '/home')

  await prepareSlip(page, { numbers: [10] })
  await press(page, 'Aggiungi alle preferite')
  await handOver(page)
  const booked = await expectBookedCart(page, operator, Array<number>(10).fill(100))
  const stored = await readStorage(page)
  expect(stored.favorites).toHaveLength(10)

  await prepareSlip(page, { numbers: [11] })
  await press(page, 'Aggiungi alle preferite')
  await expect(page.getByText('Limite di 10 schedine raggiunto')).toBeVisible()
  await press(page, 'PUNTO VENDITA')
  await answer(page, 'Hai superato il limite di 10 schedine aggiunte al carrello.')
  await expectStep(page, 'confirm')
  expect(await readStorage(page)).toEqual(stored)
  expect(await listBookings(operator)).toEqual([booked])
})

test('two tabs fill one cart', async ({ page, operator }) => {
  // A page of the same context shares its storage with the first. The set-up before each test
  // covers `page` alone, so this one is prepared here.
  const otherTab = await page.context().newPage()
  await skipTutorial(otherTab)
  await openApp(otherTab)

  await prepareSlip(page, { numbers: [1, 2, 3] })
  await press(page, 'PUNTO VENDITA')
  await expectStep(page, 'booked')
  await prepareSlip(otherTab, { numbers: [4, 5, 6] })
  await handOver(otherTab)
  await expectBookedCart(otherTab, operator, [100, 100])

  // This tab still stands at the step after its own hand-over, and its cart must include the card
  // the other tab has added since.
  await press(page, 'VEDI SCHEDINE')
  await expectBookedCart(page, operator, [100, 100])
  await chooseCardAction(cartCard(otherTab, 0), 'Elimina')
  await expectBookedCart(page, operator, [100])
  expect(await listBookings(operator)).toHaveLength(1)
})
