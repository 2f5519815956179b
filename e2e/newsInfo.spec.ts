/*
 * Checks the news and help screen and the lottery's page: their buttons must open the right page
 * and lead back to the very address they were pressed at. Other tests cover a logged-in player,
 * whose support opens in a browser page of its own, and a settings file that fails to load. Shared
 * steps log in, switch tabs and find buttons by their label.
 */
import type { Locator, Page } from '@playwright/test'
import { logIn } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { button, openTab } from './steps/game'

test.beforeEach(({ page }) => skipTutorial(page))

/** Follows a button to its info page and goes back. */
async function visitPage(page: Page, link: Locator, title: string) {
  // Remembered before the click and compared as a whole afterwards, so the helper works from
  // whichever screen it is called on.
  const address = page.url()
  await link.click()
  await expect(page.getByRole('heading', { level: 1 })).toHaveText(title)
  await button(page, 'Indietro').click()
  await expect(page).toHaveURL(address)
}

test('news, help and responsible gaming lead to their pages and back', async ({ page }) => {
  await openApp(page, '/#/newsinfo')
  const news = button(page.locator('#news_slider'), /come inquadrare lo scontrino/).first()
  await expect(news).toBeVisible()
  await expectAccessible(page)
  await visitPage(page, news, 'Dove è il codice?')
  await visitPage(page, button(page, 'Dorabella'), 'Come si gioca a Dorabella')
  await visitPage(page, button(page, 'Assistenza'), 'Assistenza')
  await visitPage(page, button(page, 'Autoesclusione'), 'Autoesclusione')
})

test("a player's support is the retailer's, and the tutorial leads back to the news", async ({
  page,
  context,
}) => {
  await openApp(page)
  await logIn(page)
  for (const screen of ['Conto Gioco', 'News&info']) {
    await openTab(page, screen)
    // The wait is set up before the taps and awaited after them, so that the new page cannot open
    // unnoticed. The double tap must open just one, which the last line of the test confirms.
    const opened = context.waitForEvent('page')
    await button(page, 'Assistenza').dblclick()
    const retailerPage = await opened
    await expect(retailerPage.getByRole('heading')).toHaveText('Assistenza · Ormavero')
    await retailerPage.close()
  }

  // The tutorial is opened twice, left first by its button and then by Escape. Both must end on
  // the news.
  for (let time = 0; time < 2; time += 1) {
    await button(page, 'Apri').click()
    const tutorial = page.getByRole('dialog', { name: 'Tutorial' })
    await expect(tutorial.getByRole('heading', { name: 'Benvenuto in piazza' })).toBeVisible()
    if (time === 0) await button(tutorial, 'Salta').click()
    else await page.keyboard.press('Escape') // which is the phone's back button, too
    await expect(tutorial).toHaveCount(0)
    await expect(page).toHaveURL(/#\/newsinfo$/)
  }
  // A single step back reaches the profile, the tab visited before. Had either round left an entry
  // of its own in the history, this step would stay on the news.
  await page.goBack()
  await expect(page).toHaveURL(/\/profile\//)
  expect(context.pages()).toEqual([page]) // no second tap has opened another one
})

test('help stays in reach when the file of the screen does not come', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500/)
  const file = '/app/info/data/config/newsInfo.json'
  operator.fail(file, { kind: 'status', status: 500 }, Infinity)
  await openApp(page, '/#/newsinfo')
  await expect(button(page, 'Assistenza')).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Gioco responsabile' })).toBeVisible()
  // Only the news depend on the file, so their heading goes too instead of standing over an empty
  // space.
  await expect(page.getByRole('heading', { name: 'News', exact: true })).toHaveCount(0)
})

test("the lottery's page sells tickets in their season, and explains them", async ({
  page,
  operator,
}) => {
  // Set before the app opens, so that the page is built for a day in November, when tickets can be
  // bought.
  operator.clock.set('2026-11-10T10:00')
  await openApp(page, '/#/home/nivarra')
  await expect(button(page, 'Regolamento')).toBeVisible()
  await expectAccessible(page)
  await visitPage(page, button(page, 'Premi ed estrazioni'), 'Premi ed estrazioni')
  await button(page, 'Acquista').click()
  await expect(page.locator('.stack-navigation iframe')).toBeVisible()
})
