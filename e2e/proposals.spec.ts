/*
 * Checks where the proposed plays appear and where they lead: playing one goes to the summary with
 * its price, changing one goes to the slip with its numbers chosen. They are tried on the home, in
 * an empty cart, in an empty list of favourites and inside a game. On the home the carousels are
 * scrolled to first, since their request is sent after the app has opened.
 */
import type { Page } from '@playwright/test'
import { expect, expectAccessible, openApp, scrollTo, skipTutorial, test } from './steps/app'
import { reopenApp } from './steps/cart'
import {
  button,
  chooseNumbers,
  expectNumbers,
  expectStep,
  expectTotal,
  openGame,
  PLAYING_TIME,
  step,
  WITHOUT_MOTION,
} from './steps/game'

const SERVICE = '/BachecaPdvPg/getProposteGiocataPdv'

const section = (page: Page, name: string) => page.locator(`[data-name="${name}"]`)
const quickPlays = (page: Page) => section(page, 'NowListGames').getByRole('listitem')
const proposals = (page: Page) => section(page, 'QuickGames').locator('.proposal')

async function openHome(page: Page) {
  await reopenApp(page, '/home')
  await scrollTo(section(page, 'QuickGames'))
}

test.use(WITHOUT_MOTION)

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set(PLAYING_TIME)
  await skipTutorial(page)
})

test('the carousels come into the place that the home keeps for them', async ({ page }) => {
  let release = () => {}
  // The promise hands out its resolver at once, so release is ready before the route can need it.
  // Until it is called the request hangs, and the home can be measured while still empty.
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(`**${SERVICE}`, (route) => released.then(() => route.continue()))
  await openApp(page)
  // Listens before the scroll that sends the request, or the wait could start too late and never
  // end.
  const asked = page.waitForRequest(`**${SERVICE}`)
  await scrollTo(section(page, 'QuickGames'))
  await asked
  // Not the next section's place, which moves a little as that one itself arrives.
  const placeBelow = async () => {
    const { y, height } = (await section(page, 'QuickGames').boundingBox())!
    return y + height
  }
  // This is the lower edge of the reserved place, top plus height. With a top of 400 and a height
  // of 300 it is 700, and after the answer it must still lie less than 2 pixels from there.
  const before = await placeBelow()
  release()

  // Counts just the items that offer a button, and there must be exactly these four, although the
  // carousel holds seven items.
  const wins = quickPlays(page).filter({ has: page.getByRole('button') })
  await expect(wins).toHaveText([
    /1€\s*Vinci max\s*2,70 €/,
    /2€\s*Vinci max\s*62 €/,
    /3€\s*Vinci max\s*9\.600 €/,
    /2€\s*Vinci max\s*3\.470 €/,
  ])
  await expect(proposals(page).first()).toContainText(/5€\s*6 numeri/)
  expect(Math.abs((await placeBelow()) - before)).toBeLessThan(2)
  await expectAccessible(page)

  await expect(quickPlays(page)).toHaveCount(7)
  const row = section(page, 'NowListGames').locator('.carousel__viewport')
  // Scrolling to the far end makes the list grow from 7 to 14. The seventh item must keep its
  // index and stay wholly in view, so the growth may not shift what the player is looking at.
  await row.evaluate((one) => (one.scrollLeft = one.scrollWidth))
  await expect(quickPlays(page)).toHaveCount(14) // and what is in view stays there
  await expect(quickPlays(page).nth(6)).toContainText(/5€\s*Vinci max\s*5 MILIONI/)
  await expect(quickPlays(page).nth(6)).toBeInViewport({ ratio: 1 })
  await expect(quickPlays(page).nth(3)).toBeInViewport()
  await quickPlays(page).nth(6).getByRole('button').click()
  await expect(page.getByText('Vure 26')).toBeVisible() // in the quick play
})

test('without proposals the home has no gap and no message', async ({ page, operator }) => {
  operator.fail(SERVICE, { kind: 'refusal', esito: 'KO' }, 2)
  await openApp(page)
  await scrollTo(section(page, 'QuickGames'))
  // The scroll above has already found the section, so these counts wait for it to disappear and
  // do not pass on a home that has yet to draw it.
  await expect(section(page, 'NowListGames')).toHaveCount(0)
  await expect(section(page, 'QuickGames')).toHaveCount(0)
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
})

test('a proposal of each kind reaches the summary at its price, or the slip', async ({ page }) => {
  // The home is opened nine times in this test, so it gets three times the usual time.
  test.slow()
  for (const [index, game, price] of [
    [0, '10eMarbo', '5'],
    [1, 'Marbo', '12'],
    [2, 'Dorabella', '4'],
    [3, 'Marbo Più', '3'],
    [4, 'Dorabella', '21'],
    [5, 'Dorabella', '1'],
    [6, '10eMarbo', '2'],
    [7, 'Marbo', '3'],
  ] as const) {
    await openHome(page)
    const card = proposals(page).nth(index)
    await expect(card).toContainText(`${price}€`)
    await button(card, `gioca a ${game}`).click()
    await expectStep(page, 'confirm')
    // The summary shows 10eMarbo prices without cents: "5" stays "5", while "12" for Marbo becomes
    // "12,00".
    await expectTotal(page, game === '10eMarbo' ? price : `${price},00`)
  }

  await openHome(page)
  await button(proposals(page).nth(1), 'Mostra i dettagli').click()
  await expect(proposals(page).nth(1)).toContainText('Estrazione il 02/12')
  await expectAccessible(page)
  await button(proposals(page).nth(1), /^modifica/).click()
  // The pressed buttons must be exactly the five numbers of the proposal, in this order and with
  // nothing added.
  await expectStep(page, 'numbers')
  await expect(step(page).getByRole('button', { pressed: true })).toHaveText(
    [8, 19, 44, 71, 90].map(String),
  )
})

for (const [host, address] of [
  ['cart', '/#/store/myCart'],
  ['list of favourites', '/#/store/favorite'],
]) {
  test(`an empty ${host} offers the proposals`, async ({ page }) => {
    await openApp(page, address)
    await button(page, 'gioca a 10eMarbo').first().click()
    await expectStep(page, 'confirm')
    await expectTotal(page, '5')
  })
}

test('inside 10eMarbo a proposal replaces the half-filled slip', async ({ page }) => {
  await openApp(page)
  await openGame(page)
  // Neither 7 nor 50 is among the six numbers expected below, so a proposal that was added to the
  // slip instead of replacing it would show.
  await chooseNumbers(page, [7, 50])
  await step(page).getByRole('tab', { name: 'Precompilate' }).click()
  await expectAccessible(page)
  // "Cancella tutto" comes where the button was.
  await button(step(page), 'modifica la giocata di 10eMarbo').first().dblclick()
  await expectNumbers(page, [5, 18, 33, 47, 62, 81])

  await step(page).getByRole('tab', { name: 'Precompilate' }).click()
  await button(step(page), 'gioca a 10eMarbo').first().click()
  await expectStep(page, 'confirm')
  await expectTotal(page, '5')
})
