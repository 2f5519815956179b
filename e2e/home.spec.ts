/*
 * Checks the home screen from a set moment, 12:57:20 on 4 December 2025, on which the expected
 * draws and countdowns depend. `card` finds a section by its `data-name`, and the tests read its
 * texts, open it or scroll to it. One test moves the operator's clock through a draw. Others look
 * at what stays when the player goes elsewhere and returns: the opened card, the element itself,
 * the place on the page.
 */
import type { Page } from '@playwright/test'
import {
  expect,
  expectAccessible,
  openApp,
  scrollTo,
  skipTutorial,
  startLiveDraw,
  test,
} from './steps/app'

const card = (page: Page, name: string) => page.locator(`[data-name="${name}"]`)

test.beforeEach(async ({ page, operator }) => {
  await skipTutorial(page)
  operator.clock.set('2025-12-04T12:57:20')
})

test('shows the last draws and the next ones, and keeps the opened card', async ({ page }) => {
  await openApp(page)
  // The pattern takes 01:00 to 02:59, which leaves room for the time the page needs to load.
  await expect(card(page, 'estrazione10emarbo')).toContainText(/Estrazione tra\s*0[12]:\d\d/)
  await expect(card(page, 'estrazione10emarbo')).toContainText('n° 155 del 04/12')
  await expect(card(page, 'estrazioneDR')).toContainText('Estrazione del 03/12 alle 20:30')
  await expect(card(page, 'estrazioneMarbo').getByRole('row')).toHaveCount(12)
  await expectAccessible(page)

  await card(page, 'estrazioneDR').getByRole('button', { name: 'Apri' }).click()
  await expect(card(page, 'estrazioneDR')).toContainText('mercoledì 03 dicembre')
  await expectAccessible(page)
  // The opened state has to survive a fresh load of the document.
  await page.reload()
  await expect(card(page, 'estrazioneDR')).toContainText('mercoledì 03 dicembre')
})

test('names each card for who cannot see it, and keeps the focus in it', async ({
  page,
  operator,
}) => {
  startLiveDraw(operator)
  const button = (name: string) => page.getByRole('button', { name })
  await openApp(page)
  await expect(page.getByRole('heading', { level: 1 })).toHaveAccessibleName('Brivana')
  for (const game of ['10eMarbo', 'Dorabella', 'Marbo']) {
    const draws = page.getByRole('region', { name: `Estrazioni di ${game}` })
    await expect(draws.getByRole('button', { name: `gioca a ${game}` })).toHaveText('gioca')
    await expect(draws.getByRole('navigation')).toHaveAccessibleName(`Altro su ${game}`)
  }

  // The pairs build on each other: the second closes what the first opened. A pressed button gives
  // way to another, so the focus has to be moved on, or someone at the keyboard would lose her
  // place. That is why `Enter` is pressed here instead of a click.
  for (const [pressed, focused] of [
    ['Apri la scheda di Dorabella', 'Riduci la scheda di Dorabella'],
    ['Riduci la scheda di Dorabella', 'Apri la scheda di Dorabella'],
    ['Guarda la diretta Live Show', 'Chiudi la scheda di 10eMarbo'],
  ] as const) {
    await button(pressed).press('Enter')
    await expect(button(focused)).toBeFocused()
    await expect(button(focused)).toBeInViewport()
  }
  await expectAccessible(page)
})

test('"Gioco responsabile" leads to the same page as on the login', async ({ page }) => {
  await openApp(page, '/#/profile')
  await page.getByRole('button', { name: 'Gioco responsabile' }).last().click()
  await expect(page).toHaveURL(/#\/newsinfo\/pages\//)
  // Taken from the first way, so that the second can be compared with it without a fixed page
  // address in the test.
  const address = page.url()

  await page.getByRole('navigation').getByText('Home').click()
  await page.getByRole('button', { name: 'Gioco responsabile 18+' }).click()
  await expect(page).toHaveURL(address)
})

test('stays in the document behind other screens, and begins at its top again', async ({
  page,
}) => {
  await openApp(page)
  const table = card(page, 'estrazioneMarbo').getByRole('table')
  await table.scrollIntoViewIfNeeded()
  // A handle holds this very element, where a locator would also find a newly built one.
  // `isConnected` at the end tells that the home was hidden and not removed.
  const home = await page.locator('.home').elementHandle()

  await page.getByRole('navigation').getByText('Conto Gioco').click()
  await expect(page.locator('.home')).toBeHidden()
  await page.getByRole('navigation').getByText('Home').click()

  await expect(table).toBeVisible()
  await expect(page.getByText('Gioco responsabile').first()).toBeInViewport()
  expect(await home?.evaluate((element) => element.isConnected)).toBe(true)
})

test('is found where it was left on the way back, but not by its tab', async ({ page }) => {
  await openApp(page)
  const topWins = card(page, 'topWins')
  await scrollTo(topWins)
  await expect(topWins).toContainText('20.000,00 €')
  const link = page.getByRole('button', { name: 'Informativa privacy app' })
  // The app's button and the browser's history both have to lead back to the link; the tab,
  // further below, leads to the top instead.
  for (const goBack of [
    () => page.getByRole('button', { name: 'Indietro' }).click(),
    () => page.goBack(),
  ]) {
    await link.click()
    await expect(page).toHaveURL(/#\/newsinfo\/pages\//)
    await goBack()
    await expect(link).toBeInViewport()
  }

  await link.click()
  await page.getByRole('navigation', { name: 'Sezioni' }).getByText('Home').click()
  await expect(page.getByText('Gioco responsabile').first()).toBeInViewport()
})

test('follows a Dorabella draw from its countdown to its numbers', async ({ page, operator }) => {
  const eachSecond = { value: 1 }
  // Set before the app opens. After that the test moves the operator's clock alone, so the page
  // has to ask again by itself to notice the draw.
  operator.changeDocument('static/configurations.json', {
    configurations: { pollingDataProssimaEstrazione5eMarboLong: eachSecond },
  })
  await openApp(page)
  const dorabella = card(page, 'estrazioneDR')
  await expect(dorabella).toContainText(/l'estrazione alle\s*13:00/)

  operator.clock.set('2025-12-04T13:05')
  await expect(dorabella).toContainText('Estrazione in corso')
  // While the draw is on, the last result is still that of the evening before; the one of 13:00 is
  // expected at 13:11.
  await expect(dorabella).toContainText('Estrazione del 03/12 alle 20:30')
  await expectAccessible(page)

  operator.clock.set('2025-12-04T13:11')
  await expect(dorabella).toContainText('Qui stasera alle 20:30')
  await expect(dorabella).toContainText('Estrazione del 04/12 alle 13:00')
})

test('fetches the shelves below only when their place comes into view', async ({
  page,
  operator,
}) => {
  await openApp(page)
  await expect(card(page, 'estrazioneMarbo').getByRole('table')).toBeVisible()
  // The table is awaited first, since before the home is filled an empty list would prove nothing.
  expect(operator.requests.list('/app/info/data/topWins.json')).toHaveLength(0)

  for (const [name, text] of [
    ['BoxNivarra', 'Vedi i tuoi biglietti'],
    ['giochiForFun', 'Gioca'],
    ['topWins', '20.000,00 €'],
  ] as const) {
    await scrollTo(card(page, name))
    await expect(card(page, name)).toContainText(text)
  }
  // To the end, where the tab bar hides no part of a link.
  await page.getByRole('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))
  await expectAccessible(page)
})
