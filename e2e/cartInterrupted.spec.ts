/*
 * Tests the cart and its code when something cuts in: a push message, the back button, a lookup
 * that hangs, an answer that gets lost or a game that doesn't start. Each test begins on a phone's
 * page with the sample cards already booked. The faults are placed on the booking calls, either
 * through the operator or by a route in the browser that decides when the answer is dropped. What
 * the screen shows is then compared with what the operator has booked, because a code must never
 * stand for cards other than those on screen.
 */
import type { Page } from '@playwright/test'
import { expect, skipConsent, skipTutorial, test } from './steps/app'
import {
  BOOKING_CALLS,
  bookingBox,
  bookingCode,
  cartOf,
  chooseCardAction,
  expectBookedCart,
  listBookings,
  openCard,
  openSampleCards,
  pauseLookups,
  playAtTerminal,
  reopenApp,
  transferNotice,
} from './steps/cart'
import {
  answer,
  button,
  expectNumbers,
  expectStep,
  openGame,
  openTab,
  PLAYING_TIME,
  tapPush,
} from './steps/game'

const cartCard = (page: Page, index: number) => cartOf(page).getByRole('article').nth(index)

test.beforeEach(async ({ page, operator }) => {
  await skipTutorial(page)
  operator.clock.set(PLAYING_TIME)
  await openSampleCards(page)
  await skipConsent(page) // and with that the page is a phone's
})

// Each row gives a name for the test, the address to start from and the steps that open a dialog
// there.
for (const [name, address, open] of [
  ["the home's code", '/home', (page: Page) => button(page, 'Apri il codice QR').click()],
  [
    "a card's sheet",
    '/store/myCart',
    async (page: Page) => {
      await openCard(cartCard(page, 0))
      await button(page, 'Altre azioni').click()
    },
  ],
] as const) {
  test(`${name} gives way to the game that a push message opens`, async ({ page }) => {
    await reopenApp(page, address)
    await open(page)
    await expect(page.getByRole('dialog')).toBeVisible()

    await tapPush(page, '10eMarbo')
    await expectStep(page, 'numbers')
    // The game's step is awaited first, so this shows that the dialog has gone and isn't lying
    // over the game.
    await expect(page.getByRole('dialog')).toHaveCount(0)
  })
}

test("the back button does nothing under the home's code", async ({ page }) => {
  // Presses back inside the page and answers how many times the app has asked to go to the
  // background so far. The count adds up over the presses.
  const pressBack = () =>
    page.evaluate(() => {
      const { standIns } = window.brivana!
      standIns.pressBack()
      return standIns.calls.filter(({ operation }) => operation.endsWith('moveToBackground')).length
    })
  await reopenApp(page, '/home')
  await page.waitForFunction(() => window.brivana)
  await button(page, 'Apri il codice QR').click()
  await expect(bookingCode(page)).toBeVisible()
  expect(await pressBack()).toBe(0)

  await button(page, 'Close modal').click()
  // The poll presses back again until the count is 1, as a press made while the dialog is still
  // closing may have no effect.
  await expect.poll(pressBack).toBe(1)
})

test('a lookup that hangs covers no screen and hides no code, and its answer counts when it comes', async ({
  page,
  operator,
}) => {
  // Paused before the app is reopened, so that the lookups it makes from then on are left without
  // an answer.
  const endPause = await pauseLookups(page)
  await reopenApp(page, '/home')
  await openTab(page, 'Giocate')
  await button(page, 'Mostra schedine').click()
  await answer(page, 'Servizio non disponibile.')
  await expect(bookingCode(page)).toBeVisible()

  await openTab(page, 'Home')
  await button(page, 'Apri il codice QR').click()
  await answer(page, 'Servizio non disponibile.')
  await expect(bookingCode(page)).toBeVisible()

  // The shop plays the cards while the app is still waiting. The answer released below comes after
  // the failure was told, and it must still count.
  await playAtTerminal(operator, (await listBookings(operator))[0]!.code)
  endPause()
  await transferNotice(page).getByRole('button', { name: 'Chiudi' }).click()
  await expect(button(bookingBox(page), 'Gioca subito')).toBeVisible()
})

test('after a lost answer the code stands for the cards on screen, or there is none', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500|net::ERR/)
  await reopenApp(page, '/store/myCart')
  // The operator carries out the change and the connection is cut afterwards, so the app can't
  // tell whether it was done. It has to end with the two remaining cards booked either way.
  operator.fail(BOOKING_CALLS.change, { kind: 'cut', afterwards: true })
  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await expectBookedCart(page, operator, [1200, 1200])

  // The shop's terminal knows one card less, and nobody can ask it.
  const breakDown = () => operator.fail(BOOKING_CALLS.lookUp, { kind: 'status', status: 500 }, 99)
  let codesMeanwhile: number | undefined // a terminal reads them through the cover
  // The operator gets the change and carries it out, but the app sees only a broken request. In
  // between, the codes on screen are counted and the lookups are made to fail, so the app can't
  // find out what happened.
  await page.route(`**${BOOKING_CALLS.change}`, async (route) => {
    await route.fetch()
    codesMeanwhile = await bookingCode(page).count()
    breakDown()
    await route.abort()
  })
  await chooseCardAction(cartCard(page, 0), 'Elimina')
  await answer(page, 'Servizio non disponibile.')
  expect(codesMeanwhile).toBe(0)
  // The operator now holds one card for 1200 while the screen still shows two. The old code would
  // sell less than the player sees, so none may be shown.
  expect((await listBookings(operator)).at(-1)).toMatchObject({ total: 1200 })
  await expect(cartOf(page).getByRole('article')).toHaveCount(2)
  await expect(bookingCode(page)).toHaveCount(0)

  await reopenApp(page, '/home')
  await expect(button(bookingBox(page), 'Gioca subito')).toBeVisible()

  await page.unroute(`**${BOOKING_CALLS.change}`)
  operator.faults.clear()
  await reopenApp(page, '/store/myCart')
  // With the service back, the booking is brought into line with the two cards on screen, 1200
  // each.
  await expectBookedCart(page, operator, [1200, 1200])
})

test('an edit whose game did not start is over when the game is left', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500/)
  await reopenApp(page, '/store/myCart')
  // The game's logon fails for as long as the edit is being tried, so the game never gets to the
  // card's numbers.
  operator.fail('/serviziFE/jsonrest/10emarbo/postLogon.json', { kind: 'status', status: 500 }, 99)
  await chooseCardAction(cartCard(page, 0), 'Modifica')
  await answer(page, 'Servizio non disponibile.')
  operator.faults.clear()
  await tapPush(page, 'myCards')

  await openGame(page)
  await button(page, '1').tap()
  // Only the number just tapped may be chosen. If the edit were still pending, the numbers of the
  // old card would be there too.
  await expectNumbers(page, [1])
})
