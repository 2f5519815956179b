/*
 * Checks the two shelves of the home, whose tickets stand in a partner's page inside an iframe,
 * and the showcase that a ticket opens in an iframe of its own. The locators tickets and showcase
 * reach into those frames, and what happens there is checked again on the home. One test follows a
 * favourite through login and logout, the other leaves the home and counts the requests for a
 * shelf.
 */
import type { Page } from '@playwright/test'
import { logOut, sendLogin } from './steps/account'
import { expect, expectAccessible, openApp, scrollTo, skipTutorial, test } from './steps/app'
import { answer, button, goBack, openTab } from './steps/game'

const shelf = (page: Page, name: 'scfClassic' | 'scfOnline') =>
  page.locator(`[data-name="${name}"]`)
/** The partner's page on the shelf. */
const tickets = (page: Page, name: 'scfClassic' | 'scfOnline') =>
  shelf(page, name).frameLocator('iframe').getByRole('button')
/** The partner's page in the showcase. */
const showcase = (page: Page) => page.frameLocator('.stack-navigation iframe').locator('body')

test.beforeEach(({ page }) => skipTutorial(page))

test('a game on the home opens; marked, it stands in front until the player logs out', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await expect(page.locator('.draw-card')).toHaveCount(3)
  // The draw cards are awaited first, so the home stands by now, and the online shelf has not been
  // asked for before it is scrolled to.
  expect(operator.requests.list('/scalfito/home/online')).toHaveLength(0)

  await scrollTo(shelf(page, 'scfOnline'))
  const games = tickets(page, 'scfOnline')
  await expect(games).toHaveText(['Lampioni', 'Sette fontane', 'Gran pavese', 'Mercato'])
  await games.filter({ hasText: 'Mercato' }).click()
  await expect(showcase(page).getByRole('heading')).toHaveText('Mercato')
  await button(showcase(page), 'Preferito').click()
  await answer(page, 'Per giocare online devi effettuare l’accesso')
  await sendLogin(page)
  await expect(button(showcase(page), 'Gioca a 3,00 €')).toBeVisible()
  // The press that led to the login has not marked the game, so it takes a second one.
  await button(showcase(page), 'Preferito').click()
  await expect(button(showcase(page), 'Preferito')).toHaveAttribute('aria-pressed', 'true')

  await goBack(page)
  await expect(games.first()).toHaveText('Mercato')
  await logOut(page)
  await openTab(page, 'Home')
  // The locator is looked up anew at each use, so it sees the first order again.
  await expect(games.first()).toHaveText('Lampioni')
})

test('the shops’ tickets: the winnings grow, and the home keeps its pages', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await scrollTo(shelf(page, 'scfClassic'))
  await button(page, 'Apri la scheda dei biglietti Scalfito').click()
  const counter = shelf(page, 'scfClassic').getByRole('img', { name: / €$/ })
  const firstAmount = (await counter.getAttribute('aria-label'))!
  await expect(counter).not.toHaveAccessibleName(firstAmount)
  await scrollTo(shelf(page, 'scfOnline'))
  await expect(tickets(page, 'scfOnline')).toHaveCount(4)
  await expect(page.locator('.home').getByRole('status')).toHaveCount(0)
  await expectAccessible(page)

  await tickets(page, 'scfClassic').filter({ hasText: 'Sette fontane' }).click()
  await expect(showcase(page).getByRole('heading')).toHaveText('Sette fontane')
  await openTab(page, 'News&info')
  // The two shelves are still in the page under the other tab; the showcase would be a third
  // frame.
  await expect(page.locator('iframe')).toHaveCount(2)
  await openTab(page, 'Home')
  await expect(tickets(page, 'scfClassic')).toHaveCount(4)
  // Leaving and coming back has not loaded the shelf again, or there would be two requests.
  expect(operator.requests.list('/scalfito/home/biglietti')).toHaveLength(1)
})
