import type { Locator, Page } from '@playwright/test'
import type { Operator } from '../operator/Operator'
import { startAsPlayer } from './steps/account'
import { expect, skipTutorial, test } from './steps/app'
import { expectNoWaiting } from './steps/cart'
import { fillDorabella, openDorabella } from './steps/dorabella'
import {
  button,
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

/** Once the app has answered it, wherever it lands. */
const nextClick = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<void>((resolve) => addEventListener('click', () => resolve(), { once: true })),
  )

/** From here on no time passes for the app, however slow the test is. */
const stopClock = async (page: Page) =>
  page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))

async function expectNothingBought(page: Page, operator: Operator, charging: Locator) {
  const { x, y } = (await charging.boundingBox())!
  const tapped = nextClick(page)
  await page.touchscreen.tap(x + 20, y + 20)
  await tapped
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
