/*
 * Checks the store page in a browser against the simulated operator, for guests and for players
 * who log in there. The clock and the tutorial are settled before each test, while failures and
 * changed documents are set up inside a test ahead of `openApp`, so that the page meets them on
 * its first load. Two tests remove the sources of the page's layout one after the other: first its
 * file, then also the copy in the configuration. The last one turns to the shops near a given
 * position.
 */
import type { Page } from '@playwright/test'
import { sendLogin } from './steps/account'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { button } from './steps/game'

const STORE_FILE = '/app/info/data/config/storeConfig.json'

const tab = (page: Page, name: string) => page.getByRole('navigation').getByText(name)
const titles = (page: Page) => page.locator('.home-store > section h2')
const TITLES = [
  "Segui l'estrazione in app!", // a browser gets no notification
  'Archivio giocate',
  'Vuoi giocare in punto vendita?',
  'Vuoi giocare online?',
]

test.beforeEach(async ({ page, operator }) => {
  operator.clock.set('2025-12-02T10:00')
  await skipTutorial(page)
})

test('a guest finds the boxes, the games and the favourites', async ({ page, operator }) => {
  await openApp(page)
  await tab(page, 'Giocate').click()
  await expect(titles(page)).toHaveText(TITLES)
  // Pictures load after the titles, hence the poll. A broken or pending image has a `naturalWidth`
  // of 0, and the comparison with seven `true` also fails when an image is missing or added.
  await expect
    .poll(() =>
      page
        .locator('.home-store img')
        .evaluateAll((all: HTMLImageElement[]) => all.map(({ naturalWidth }) => naturalWidth > 0)),
    )
    .toEqual(Array(7).fill(true))
  await expectAccessible(page)

  await button(page, 'GIOCA SUBITO').click()
  const sheet = page.getByRole('dialog', { name: 'A cosa vuoi giocare?' })
  await expect(sheet.getByRole('button', { name: /^Gioca / })).toHaveCount(3)
  await expectAccessible(page)
  // Escape has to close the sheet and hand the focus back to the button that opened it, or
  // keyboard users lose their place.
  await page.keyboard.press('Escape')
  await expect(button(page, 'GIOCA SUBITO')).toBeFocused()

  await button(page, 'Schedine preferite').click()
  await expect(page.getByText('Nessuna giocata preferita')).toBeVisible()
  await button(page, 'Indietro').click()
  await expect(titles(page)).toHaveText(TITLES)
  // The page has been left for the favourites and entered again, yet its file was requested once.
  expect(operator.requests.list(STORE_FILE)).toHaveLength(1)
})

test('giulia logs in from the offer and finds all her games in its place', async ({ page }) => {
  await openApp(page, '/#/store')
  await button(page, 'INIZIA SUBITO').click()
  await sendLogin(page)

  const games = page.locator('.online-box').getByRole('button', { name: /^Gioca / })
  await expect(games).toHaveCount(5)
  await expect(button(page, 'INIZIA SUBITO')).toHaveCount(0)
  await expectAccessible(page)

  await button(page, 'GIOCA SUBITO').click()
  // The sheet still offers three games after the login, although the box on the page now lists
  // five.
  await expect(page.getByRole('dialog').getByRole('button', { name: /^Gioca / })).toHaveCount(3)
})

test('without its file the store takes the copy in the configuration', async ({
  page,
  operator,
  expectedConsole,
}) => {
  // The browser logs the failed responses to the console, so the pattern announces them before
  // they occur.
  expectedConsole.push(/status of 500/)
  operator.fail(STORE_FILE, { kind: 'status', status: 500 }, 2)
  await openApp(page, '/#/store')
  await expect(titles(page)).toHaveText(TITLES)

  await button(page, 'INIZIA SUBITO').click()
  await sendLogin(page)
  // A plain string must match the whole text, so the offer is gone after the login and just the
  // box's title is left.
  await expect(page.locator('.online-box')).toHaveText('Vuoi giocare online?')
})

test('without file and layouts all boxes show, and the cart is within reach', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/status of 500/)
  operator.fail(STORE_FILE, { kind: 'status', status: 500 }, 2)
  // With the file failing as well, no layout remains to choose the boxes: eight appear instead of
  // the four in `TITLES`.
  operator.changeDocument('static/configurations.json', { storesConfigurations: null })
  await openApp(page, '/#/store')
  await expect(titles(page)).toHaveCount(8)
  await expectAccessible(page)

  await button(page, 'Accedi').click()
  await sendLogin(page)
  await expect(page.getByText('4 Biglietti acquistati')).toBeVisible()
  await expectAccessible(page)

  await button(page, 'Da giocare in punto vendita').click()
  await expect(page.getByRole('heading', { name: 'Gioca in punto vendita' })).toBeVisible()
})

test('nearby shops: a reason while the position is denied, then the nearest first', async ({
  page,
  context,
}) => {
  // An empty list grants nothing and rejects the rest, so the request for the position is refused.
  await context.grantPermissions([])
  await openApp(page, '/#/store/myCart')
  const locate = button(page, 'Attiva la geolocalizzazione')
  await locate.click()
  await expect(page.getByText('Non è possibile rilevare la tua posizione')).toBeVisible()
  await expectAccessible(page)

  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 41.9056, longitude: 12.4823 })
  await locate.click()
  const shops = page.locator('.near-pdv-card')
  // An array is compared in number and order, so this proves that there are two shops and which
  // one comes first.
  await expect(shops).toContainText([/Sette Fontane/, /Lampioni/])
  await expectAccessible(page)

  // After the reload nobody presses the button again: the shops must come by themselves.
  await page.reload()
  await expect(shops.first()).toContainText('Sette Fontane')
})
