/*
 * Checks that a tap meant for an earlier screen neither buys nor moves on when a new button comes
 * to lie under the finger, while the Enter key and continued tapping still get through. The tests
 * stop the app's clock around the change of screen, touch raw coordinates and move time on by
 * hand, so the delays are exact and cost no waiting. openSummary brings a slip as far as its
 * summary; the account watch and the operator's request list then show what was bought. The clock
 * has to be installed before the app starts and resumed before a purchase is waited for.
 */
import type { Locator, Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import { sendLogin, startAsPlayer } from './steps/account'
import { expect, openApp, skipTutorial, test } from './steps/app'
import { expectNoWaiting } from './steps/cart'
import { stopClock } from './steps/clock'
import { fillDorabella, openDorabella } from './steps/dorabella'
import {
  answerNotifications,
  button,
  expectHome,
  expectStep,
  fillSlip,
  message,
  openGame,
  openTab,
  PLAYING_TIME,
  press,
  sheet,
  step,
  type watchAccount,
} from './steps/game'
import { fillMarbo, openMarbo, TO_SUMMARY } from './steps/marbo'
import { buyButton, openQuickPlay } from './steps/quickPlay'

/** How a slip is filled in, and the button that stands where ONLINE comes to lie. */
const GAMES: Record<string, [fill: (page: Page) => Promise<void>, toSummary: string]> = {
  '10eMarbo': [(page) => openGame(page).then(() => fillSlip(page)), 'CONFERMA'],
  Marbo: [(page) => openMarbo(page).then(() => fillMarbo(page)), TO_SUMMARY],
  Dorabella: [(page) => openDorabella(page).then(() => fillDorabella(page)), 'Vai al riepilogo'],
}

/** Quick enough for the halves of a double tap. */
const TAP_EVERY_MS = 350

/**
 * A function and not a value, because expect.poll calls it again until the counts match.
 */
type AccountWatch = ReturnType<typeof watchAccount>

/** Ends once the app has answered the click, wherever that lands, or has refused the touch. */
async function tapAtOnce(page: Page, target: Locator | { x: number; y: number }) {
  // A Locator has no x, so this tells the two kinds of target apart.
  const { x, y } = 'x' in target ? target : (await target.boundingBox())!
  // The listeners must be in place before the tap, or its answer could be missed. The promise is
  // wrapped in an object because evaluateHandle would wait for a bare one, and the tap would never
  // be sent.
  const next = await page.evaluateHandle(() => ({
    answer: new Promise<void>((resolve) => {
      addEventListener('click', () => resolve(), { capture: true, once: true })
      // A refused touch is followed by no click, so waiting for the click alone would hang.
      // Listening on the window in the capture phase, this sees only a refusal by a window
      // listener that was added earlier.
      addEventListener('touchend', (event) => event.defaultPrevented && resolve(), {
        capture: true,
        once: true,
      })
    }),
  }))
  // Twenty pixels in from the corner, so the target has to be larger than that both ways.
  await page.touchscreen.tap(x + 20, y + 20)
  await next.evaluate(({ answer }) => answer)
}

/** On the place where the target is now, whatever comes there. The app's clock must stand still. */
async function keepTapping(page: Page, target: Locator, durationMs: number) {
  // Measured once, so that later taps hit whatever has replaced the target.
  const place = (await target.boundingBox())!
  for (let passedMs = 0; passedMs < durationMs; passedMs += TAP_EVERY_MS) {
    await tapAtOnce(page, place)
    await page.clock.runFor(TAP_EVERY_MS)
  }
}

/**
 * The request list is read only after the tap has been answered, so an empty list means that the
 * tap sent no purchase.
 */
async function expectNothingBought(page: Page, operator: Operator, charging: Locator) {
  await tapAtOnce(page, charging)
  await expectNoWaiting(page)
  expect(operator.requests.list('acquistoGiocata')).toEqual([])
}

/** The summary has just appeared, and the app's clock stands still. */
async function openSummary(page: Page, operator: Operator, game: string) {
  const [fill, toSummary] = GAMES[game]!
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
  // Must come before the app is opened, so that its timers run on the clock that the test
  // controls.
  await page.clock.install()
  const account = await startAsPlayer(page, operator)
  await fill(page)
  // Stopped before the press that brings the summary, so that none of the buttons' delay has
  // passed when the caller takes over.
  await stopClock(page)
  await press(page, toSummary)
  await expectStep(page, 'confirm')
  return account
}

async function expectBoughtByTapping(page: Page, charging: Locator, account: AccountWatch) {
  // Nine taps, at 0, 350 and so on up to 2800 ms; those that come after the purchase has begun
  // must not start a second one.
  await keepTapping(page, charging, 3000)
  await page.clock.resume()
  await expect.poll(account).toMatchObject({ purchaseRequests: 1, spentCents: 100 })
}

for (const name of Object.keys(GAMES)) {
  test(`${name}: a tap meant for what stood there before buys nothing, a key at once`, async ({
    page,
    operator,
  }) => {
    const account = await openSummary(page, operator, name)

    const online = button(step(page), 'ONLINE')
    await expectNothingBought(page, operator, online)
    // Not a millisecond of app time has passed since the refused tap, so the key is shown to need
    // no delay.
    await online.press('Enter')
    await page.clock.resume()
    await expectStep(page, 'bought')
    expect(account()).toMatchObject({ purchaseRequests: 1, spentCents: 100 })

    // Nor does one take the result away.
    await button(page, 'NO, NON CONSENTIRE').click({ trial: true })
    // The trial click above waits until the question can be pressed, without pressing it. Only
    // then does the clock stop.
    await stopClock(page)
    await answerNotifications(page)
    await page.clock.runFor(600)
    const exit = button(step(page), /^(CHIUDI|Torna in Home)$/)
    // Had this tap closed the result, the click on the same button below would find nothing and
    // time out.
    await tapAtOnce(page, exit)
    await page.clock.resume()
    await exit.click()
    await expectHome(page)
  })

  test(`${name}: whoever taps on and on has bought after three seconds, and once`, async ({
    page,
    operator,
  }) => {
    const account = await openSummary(page, operator, name)
    await expectBoughtByTapping(page, button(step(page), 'ONLINE'), account)
  })
}

test('10eMarbo: a tap too many on PUNTO VENDITA opens no other slip in place of the booked one', async ({
  page,
  operator,
}) => {
  await openSummary(page, operator, '10eMarbo')
  const pointOfSale = button(step(page), 'PUNTO VENDITA')
  // Long enough after the summary appeared for the next tap to count, as the step "booked" then
  // shows.
  await page.clock.runFor(1300)
  const place = (await pointOfSale.boundingBox())!
  await tapAtOnce(page, place)
  await expectStep(page, 'booked')
  await page.clock.runFor(1000)
  // The same spot one second into the new step. If this tap acted, VEDI SCHEDINE would not be
  // there to lead to the booking's code.
  await tapAtOnce(page, place)
  await page.clock.resume()
  await button(step(page), 'VEDI SCHEDINE').click()
  await expect(page.getByRole('img', { name: 'QR code della prenotazione' })).toBeVisible()
})

test('the quick play: a second tap on the sheet of the numbers buys nothing, going on does', async ({
  page,
  operator,
}) => {
  await skipTutorial(page)
  await page.clock.install()
  const account = await startAsPlayer(page, operator)
  operator.slips.orderOutcomes(['PERDENTE'])
  await openQuickPlay(page)
  await button(page, 'Modifica').click()
  const numbers = sheet(page, 'Modifica i tuoi numeri')
  await stopClock(page)
  await button(numbers, 'CONFERMA').click()
  await page.clock.runFor(600) // else the sheet would stay
  await expect(numbers).toBeHidden()
  await expectNothingBought(page, operator, buyButton(page))
  await expectBoughtByTapping(page, buyButton(page), account)
})

test('the quick play: a tap too many on "SALTA L\'ESTRAZIONE" takes no other play in place of the outcome', async ({
  page,
  operator,
}) => {
  await skipTutorial(page)
  await page.clock.install()
  await startAsPlayer(page, operator)
  operator.slips.orderOutcomes(['PERDENTE'])
  await openQuickPlay(page)
  await buyButton(page).click()
  const skip = button(page, "SALTA L'ESTRAZIONE")
  await skip.click({ trial: true })
  await stopClock(page)
  await skip.click()
  await page.clock.runFor(1000)
  const outcome = page.getByRole('heading', { name: 'non hai vinto!' })
  await expect(outcome).toBeVisible()

  const nextPlay = button(page, /Vinci max 2,70 €/).first() // on a small phone it lies there
  // One second after the skip this tap has to be ignored; another 2.5 seconds later the same tap
  // has to lead to the next play.
  await tapAtOnce(page, nextPlay)
  await expect(outcome).toBeVisible()
  await page.clock.runFor(2500)
  await tapAtOnce(page, nextPlay)
  await expect(buyButton(page)).toBeVisible()
})

test('whoever taps on and on closes the message about a wrong password', async ({ page }) => {
  await skipTutorial(page)
  await page.clock.install()
  await openApp(page)
  await openTab(page, 'Conto Gioco')
  await stopClock(page)
  await sendLogin(page, 'nessuno')
  const ok = button(message(page), 'OK')
  // Three taps, at 0, 350 and 700 ms, of which one must close the message.
  await keepTapping(page, ok, 1000)
  await expect(ok).toHaveCount(0)
})
