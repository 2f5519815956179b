/*
 * Lets a push message lead the player away while the app waits for an answer, and checks what
 * becomes of the purchase and of the game opened next. `catchRequest` holds the awaited request
 * back, a tap on the push leaves the game, and the test then releases or aborts the held route.
 * The last test uses the same hold to change the configuration in the middle of a purchase.
 */
import type { Page, Route } from '@playwright/test'
import { logIn } from './steps/account'
import { expect, openApp, skipConsent, skipTutorial, test } from './steps/app'
import { BOOKING_CALLS, expectNoWaiting, reopenApp } from './steps/cart'
import {
  answer,
  answerNotifications,
  button,
  chooseNumbers,
  expectHome,
  expectNumbers,
  expectStep,
  fillSlip,
  message,
  openGame,
  PLAYING_TIME,
  prepareSlip,
  press,
  skipProcessing,
  tapPush,
  watchAccount,
  WITHOUT_MOTION,
} from './steps/game'

const STATUS = /statoSchedina\/\d+\.json/
const CHARGED_ONCE = { purchaseRequests: 1, spentCents: 100, movementsCents: [-100] }

/** The next request to the address, which waits until the test says what becomes of it. */
async function catchRequest(page: Page, address: RegExp, ask: () => Promise<void>) {
  // A promise runs its function at once, so `keep` is set before the route is registered; the `!`
  // tells the compiler so.
  let keep!: (route: Route) => void
  const caught = new Promise<Route>((resolve) => (keep = resolve))
  // Later requests to the address go through. The caller has to finish the returned route with
  // `fallback` or `abort`, or the app waits on.
  await page.route(address, keep, { times: 1 })
  await ask()
  return caught
}

async function enterAnew(page: Page) {
  await tapPush(page, 'home')
  // The old game has to be gone first, or the check below could find it instead of the new one.
  await expect(page.locator('.game')).toHaveCount(0)
  await tapPush(page, '10eMarbo')
  await expect(page.locator('.game:not(.disabled)')).toBeVisible()
}

test.use(WITHOUT_MOTION)

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set(PLAYING_TIME)
  await skipProcessing(page, operator)
  await skipTutorial(page)
  await skipConsent(page)
  await openApp(page, '/?device=android')
})

test('a purchase that a push message interrupts is filed once, with or without the game', async ({
  page,
  operator,
}) => {
  const subscriptions = () => operator.requests.list('subscribeNotificationOnline').length
  async function buyUntilStatus() {
    await prepareSlip(page, { draws: ['Legata al Marbo'] })
    return catchRequest(page, STATUS, () => press(page, 'ONLINE'))
  }
  await logIn(page)
  await answer(page, 'Riconoscimento Biometrico', 'Non ora')

  let account = watchAccount(operator)
  let status = await buyUntilStatus()
  await tapPush(page, 'home')
  await expect(page.locator('.game')).toHaveCount(0)
  // Listened for before the route is released, as the request could otherwise go out unnoticed.
  const balanceAsked = page.waitForRequest(/saldo/i)
  await status.fallback()
  await answerNotifications(page, true)
  await button(message(page).filter({ hasText: 'è stata acquistata' }), 'OK').click()
  await balanceAsked
  await expect.poll(subscriptions).toBe(1)
  await expectNoWaiting(page)
  await expectHome(page)
  expect(account()).toEqual(CHARGED_ONCE)

  account = watchAccount(operator)
  status = await buyUntilStatus()
  await enterAnew(page)
  // Counted once the new game is open; from here to the end of the test one more request for the
  // balance is expected.
  const balanceCount = operator.requests.list('saldo').length
  await status.fallback()
  await expectStep(page, 'bought')
  await expect(page.getByText('Giocate salvate nella sezione Giocate online')).toBeVisible()
  await expect.poll(subscriptions).toBe(2)
  await press(page, 'GIOCA ANCORA')
  await expectStep(page, 'numbers')
  expect(operator.requests.list('saldo')).toHaveLength(balanceCount + 1)
  expect(account()).toMatchObject({ purchaseRequests: 1, spentCents: 100 })
})

test('what an earlier visit asked leaves a fresh game alone', async ({ page, expectedConsole }) => {
  expectedConsole.push(/Failed to load resource/)
  async function expectFreshGame() {
    await expectNoWaiting(page)
    await expectStep(page, 'numbers')
    await expect(message(page)).toHaveCount(0)
    await chooseNumbers(page, [1])
    await expectNumbers(page, [1])
    // Ends outside the game, where the next round begins.
    await tapPush(page, 'home')
  }

  const open = () => button(page, 'Gioca 10eMarbo').click()
  // Three answers come late: the one asked for on entry fails, those of the pre-validation and of
  // the booking arrive. None may leave a wait, a message or another step in the new game.
  const postLogOn = await catchRequest(page, /postLogon/, open)
  await enterAnew(page)
  await postLogOn.abort()
  await expectFreshGame()

  await openGame(page)
  await fillSlip(page)
  const preValidation = await catchRequest(page, /preconvalida/, () => press(page, 'CONFERMA'))
  await enterAnew(page)
  await preValidation.fallback()
  await expectFreshGame()

  await prepareSlip(page)
  const handOver = () => press(page, 'PUNTO VENDITA')
  const booking = await catchRequest(page, new RegExp(BOOKING_CALLS.create), handOver)
  await enterAnew(page)
  await booking.fallback()
  await expectFreshGame()
})

test('a changed configuration takes nothing away, and comes once the result has been left', async ({
  page,
  operator,
}) => {
  const changeVersions = (change: object) =>
    operator.changeDocument('static/configurations.json', { check_version: change })
  const nextCheck = () => page.waitForResponse(/static\/configurations\.json/)
  changeVersions({ CHECK_UPDATE_TIME: { value: 0.02 } })
  await reopenApp(page, '/home')
  await logIn(page)
  await answer(page, 'Riconoscimento Biometrico', 'Non ora')
  await prepareSlip(page)
  const account = watchAccount(operator)

  const status = await catchRequest(page, STATUS, () => press(page, 'ONLINE'))
  changeVersions({ CACHE_VERSION: { value: 2 } })
  // The app has to receive the new version before the purchase is answered, or the test would not
  // show that the result stays on the screen in spite of it.
  await nextCheck()
  await status.fallback()
  await answerNotifications(page)
  const checked = nextCheck()
  await page.evaluate(() => window.brivana!.BUS.emit('VISIBILITY-CHANGE', true))
  await checked
  await expectStep(page, 'bought')

  // Registered before the click, since the reload may start as soon as the game is left.
  const restarted = page.waitForEvent('load')
  await button(page, 'Chiudi').click()
  await expectHome(page)
  await restarted
  expect(account()).toEqual(CHARGED_ONCE)
})
