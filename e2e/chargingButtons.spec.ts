import type { Locator, Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import { startAsPlayer } from './steps/account'
import { expect, skipTutorial, test } from './steps/app'
import { expectNoWaiting } from './steps/cart'
import { fillDorabella, openDorabella } from './steps/dorabella'
import {
  answerNotifications,
  button,
  expectHome,
  expectStep,
  fillSlip,
  openGame,
  PLAYING_TIME,
  press,
  sheet,
  step,
} from './steps/game'
import { fillMarbo, openMarbo, TO_SUMMARY } from './steps/marbo'
import { buyButton, openQuickPlay } from './steps/quickPlay'

/** How a slip is filled in, and the button that stands where ONLINE comes to lie. */
const GAMES: Record<string, [fill: (page: Page) => Promise<void>, toSummary: string]> = {
  '10eMarbo': [(page) => openGame(page).then(() => fillSlip(page)), 'CONFERMA'],
  Marbo: [(page) => openMarbo(page).then(() => fillMarbo(page)), TO_SUMMARY],
  Dorabella: [(page) => openDorabella(page).then(() => fillDorabella(page)), 'Vai al riepilogo'],
}

/** From here on no time passes for the app, however slow the test is. */
const stopClock = async (page: Page) =>
  page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))

/** Ends once the app has answered the click, wherever that lands. */
async function tapAtOnce(page: Page, target: Locator) {
  const { x, y } = (await target.boundingBox())!
  const next = await page.evaluateHandle(() => ({
    click: new Promise((resolve) =>
      addEventListener('click', resolve, { capture: true, once: true }),
    ).then(() => {}),
  }))
  await page.touchscreen.tap(x + 20, y + 20)
  await next.evaluate(({ click }) => click)
}

async function expectNothingBought(page: Page, operator: Operator, charging: Locator) {
  await tapAtOnce(page, charging)
  await expectNoWaiting(page)
  expect(operator.requests.list('acquistoGiocata')).toEqual([])
}

for (const [name, [fill, toSummary]] of Object.entries(GAMES)) {
  test(`${name}: a tap meant for what stood there before buys nothing, a key at once`, async ({
    page,
    operator,
  }) => {
    operator.clock.set(PLAYING_TIME)
    await skipTutorial(page)
    await page.clock.install()
    const account = await startAsPlayer(page, operator)
    await fill(page)
    await stopClock(page)
    await press(page, toSummary)
    await expectStep(page, 'confirm')

    const online = button(step(page), 'ONLINE')
    await expectNothingBought(page, operator, online)
    await online.press('Enter')
    await page.clock.resume()
    await expectStep(page, 'bought')
    expect(account()).toMatchObject({ purchaseRequests: 1, spentCents: 100 })

    // Nor does one take the result away.
    await button(page, 'NO, NON CONSENTIRE').click({ trial: true })
    await stopClock(page)
    await answerNotifications(page)
    await page.clock.runFor(600)
    const exit = button(step(page), /^(CHIUDI|Torna in Home)$/)
    await tapAtOnce(page, exit)
    await page.clock.resume()
    await exit.click()
    await expectHome(page)
  })
}

test('the quick play: a second tap on the sheet of the numbers buys nothing', async ({
  page,
  operator,
}) => {
  await skipTutorial(page)
  await page.clock.install()
  const account = await startAsPlayer(page, operator)
  await openQuickPlay(page)
  await button(page, 'Modifica').click()
  const numbers = sheet(page, 'Modifica i tuoi numeri')
  await stopClock(page)
  await button(numbers, 'CONFERMA').click()
  await page.clock.runFor(600) // else the sheet would stay
  await expect(numbers).toBeHidden()
  await expectNothingBought(page, operator, buyButton(page))

  await page.clock.resume()
  await buyButton(page).click()
  await expect(buyButton(page)).toHaveCount(0)
  expect(account()).toMatchObject({ purchaseRequests: 1 })
})
