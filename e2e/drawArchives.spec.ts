/*
 * Checks the draw archives: how they are reached, searched by day or number, paged, and how they
 * behave when the service fails or is slow. The operator's clock decides which draws have been
 * held, so the expected dates and numbers follow from the moment that is set before each test. The
 * locators at the top separate the open draw from the calendar, since both have buttons named
 * "Precedente" and "Successiva". Faults are set just before the request that they should spoil.
 */
import type { Locator, Page } from '@playwright/test'
import { marboDraw } from '../operator/draws/marboDraws'
import {
  drag,
  expect,
  expectAccessible,
  openApp,
  skipConsent,
  skipTutorial,
  test,
} from './steps/app'
import { button } from './steps/game'

const MARBO = '/serviziFE/jsonrest/marbo'
const TEN_MARBO = '/serviziFE/jsonrest/10emarbo'
const DORABELLA = '/serviziFE/jsonrest/daily'

/** The day slider, and the result under it. */
const draw = (page: Page) => page.getByRole('region', { name: 'Estrazione', exact: true })
/** Which draw is open, as a screen reader hears it. */
const openDay = (page: Page) => draw(page).locator('[aria-live]')
const calendar = (page: Page) => page.getByRole('region', { name: 'Calendario' })
const cover = (page: Page) => page.locator('.loading--global')

test.beforeEach(async ({ page, operator }) => {
  await skipTutorial(page)
  await skipConsent(page)
  // The newest five-minute draw is that of 18:50, number 226, as 18 × 12 + 10 = 226. The Marbo
  // draw of this Thursday is held at 20:00 and still to come, so its newest is that of Tuesday 9
  // June.
  operator.clock.set('2026-06-11T18:52:20')
})

test('the home cards lead to the archives, and the arrow leads back', async ({ page }) => {
  await openApp(page)
  for (const [game, newest] of [
    ['10eMarbo', '11 Giugno 2026 -n. 226'],
    ['Marbo', '9 Giugno 2026'],
    ['Dorabella', 'giovedì 11/06 13:00'],
  ] as const) {
    const links = page.getByRole('navigation', { name: `Altro su ${game}`, exact: true })
    await links.getByRole('button', { name: 'Archivio estrazioni' }).click()
    await expect(page.getByRole('heading', { name: 'Archivio estrazioni' })).toBeVisible()
    // The text may occur more than once, and an assertion on a locator that matches several
    // elements fails, so one of them is picked.
    await expect(page.getByText(newest).last()).toBeVisible()
    await expectAccessible(page)
    await button(page, 'Indietro').click()
    await expect(page).toHaveURL(/#\/home/)
  }
})

test('finds a Marbo draw of eleven months ago, and pages on from there', async ({ page }) => {
  await openApp(page, '/#/generic/archiveMarbo')
  await button(page, 'Cerca estrazione').click()
  const search = calendar(page)
  // Without exact, "9" would match 19 and 29 as well.
  const day = (name: string) => search.getByRole('button', { name, exact: true })
  await expect(day('9')).toBeEnabled()
  await expect(search.locator('.carousel').getByText('Giugno 2026')).toBeInViewport()
  // The draw of the 11th has not been held yet, so its day cannot be chosen.
  await expect(day('11')).toBeDisabled()
  await expectAccessible(page)

  const earlier = search.getByRole('button', { name: 'Precedente' })
  // Eleven steps back from June 2026 lead to July 2025, where the calendar ends. The button just
  // pressed disappears there, so the focus has to pass to the other one.
  for (let month = 0; month < 11; month++) await earlier.click()
  await expect(earlier).toBeHidden()
  await expect(search.getByRole('button', { name: 'Successiva' })).toBeFocused()
  await day('31').click()
  const pageButton = (name: string) => draw(page).getByRole('button', { name })
  // The first round turns no page and checks the draw that the calendar opened; the next two go
  // one draw back and return. In summer 18:00Z is 20:00 in Italy, and marboDraw gives the numbers
  // for that moment, to be compared with the row.
  for (const [turn, date, drawAt] of [
    [undefined, 'Giovedì 31 Luglio 2025', '2025-07-31T18:00Z'],
    ['Precedente', 'Martedì 29 Luglio 2025', '2025-07-29T18:00Z'],
    ['Successiva', 'Giovedì 31 Luglio 2025', '2025-07-31T18:00Z'],
  ] as const) {
    if (turn) await pageButton(turn).click()
    await expect(openDay(page)).toHaveText(date)
    const [bari] = marboDraw(Date.parse(drawAt)).ruote
    const row = draw(page).getByRole('row', { name: 'Bari' })
    await expect(row).toHaveText(`Bari${bari!.numeriEstratti.join('')}`)
  }
})

test('finds a five-minute draw by its number', async ({ page, operator }) => {
  await openApp(page, '/#/generic/archive10eMarbo')
  await expect(openDay(page)).toContainText('-n. 226')
  operator.clock.set('2026-06-11T18:57:20') // the next draw is held while the page is open
  await button(page, 'Cerca estrazione').click()
  await calendar(page).getByRole('button', { name: '11', exact: true }).click()
  const keypad = page.getByRole('dialog', { name: "Numero dell'estrazione" })
  await expect(keypad).toContainText('11 Giugno 2026')
  await expectAccessible(page)

  // A day has 24 × 60 / 5 = 288 draws, so 289 does not exist. Number 228 is due at 19:00, still
  // ahead at 18:57:20, whereas 227 was held at 18:55.
  for (const [number, refusal] of [
    ['289', "L'estrazione selezionata non esiste."],
    ['228', 'Estrazione non disponibile.'],
  ] as const) {
    for (const digit of number) await keypad.getByRole('button', { name: digit }).click()
    await button(page, 'Conferma').click()
    await expect(page.getByText(refusal)).toBeVisible()
    await button(page, 'OK').click()
    // A refused number stays on the keypad, and the digits entered next start a new one instead of
    // being added to it.
    await expect(keypad).toContainText(number)
  }
  await page.keyboard.type('227')
  await page.keyboard.press('Enter')
  await expect(openDay(page)).toContainText('11 Giugno 2026 -n. 227')
  // Neighbouring draws may be in the slider too, so only the numbers in sight are counted.
  await expect(draw(page).getByRole('listitem').filter({ visible: true })).toHaveCount(20)

  const label = draw(page).getByText('-n. 227', { exact: true }).first()
  // The label has to be wholly in view before it can be dragged. Pulling it to the right brings
  // the earlier draw.
  await expect(label).toBeInViewport({ ratio: 1 })
  await drag(page, label, 200, 0)
  await expect(openDay(page)).toContainText('-n. 226')

  await page.getByRole('tab', { name: 'Legata al Marbo' }).click()
  await expect(openDay(page)).toContainText('Martedì 9 Giugno 2026')
  await expect(openDay(page)).not.toContainText('-n.')
})

test('offers the draw that it counts down to, and leaves the open one in sight', async ({
  page,
  operator,
}) => {
  await page.clock.install()
  await openApp(page, '/#/generic/archive10eMarbo')
  await expect(openDay(page)).toContainText('-n. 226')
  const next = button(draw(page), 'Successiva')
  await expect(next).toBeHidden()
  // The operator is now past the draw of 18:55, and the page gets twenty seconds of its own time
  // to notice. The new draw is only offered: 226 stays open until the player turns to it.
  operator.clock.set('2026-06-11T18:55:40')
  await page.clock.runFor(20_000)
  await expect(next).toBeVisible()
  await expect(openDay(page)).toContainText('-n. 226')
  await next.click()
  await expect(openDay(page)).toContainText('-n. 227')
})

test.describe('on a phone abroad', () => {
  test.use({ timezoneId: 'America/New_York' })

  test('a new month begins with the last draws of the old one', async ({ page, operator }) => {
    // Two minutes into June the first draw of the day, at 00:05, is still ahead, so the newest is
    // number 288 of 31 May. In New York it is 18:02 on 31 May, and times read in the phone's zone
    // would be six hours off.
    operator.clock.set('2026-06-01T00:02')
    await openApp(page, '/#/generic/archive10eMarbo')
    await expect(openDay(page)).toContainText('Domenica 31 Maggio 2026 -n. 288')
    await page.getByRole('tab', { name: 'Legata al Marbo' }).click()
    await expect(openDay(page)).toContainText('Sabato 30 Maggio 2026')

    await openApp(page, '/#/generic/archiveMarbo')
    await expect(openDay(page)).toContainText('Sabato 30 Maggio 2026')
    await button(page, 'Cerca estrazione').click()
    // The calendar has to open on May, the month of the newest Marbo draw, although June has
    // begun.
    await expect(calendar(page)).toContainText('Maggio 2026')
    await expect(calendar(page).getByRole('button', { name: '30', exact: true })).toBeEnabled()

    await openApp(page, '/#/generic/archive5eMarbo')
    await expect(page.getByRole('listitem').first()).toContainText('domenica 31/05 20:30')
  })
})

test('says that draws cannot be had, and asks for them again', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/Failed to load resource/)
  const retry = (within: Page | Locator) => button(within, 'Riprova')
  for (const [archive, request, newest] of [
    ['archive5eMarbo', `${DORABELLA}/ultimeEstrazioni.json`, 'giovedì 11/06 13:00'],
    ['archive10eMarbo', `${TEN_MARBO}/raccolteFrequentiGiornaliere.json`, '-n. 226'],
    ['archiveMarbo', `${MARBO}/estrazioniMensile.json`, '9 Giugno 2026'],
  ] as const) {
    // Set before the page opens, so that its first load fails. The fault spoils one request, and
    // the retry gets through.
    operator.fail(request, { kind: 'status', status: 500 })
    await openApp(page, `/#/generic/${archive}`)
    await expect(page.getByText('Servizio non disponibile.')).toBeVisible()
    await retry(page).click()
    await expect(page.getByText(newest).last()).toBeVisible()
  }

  await button(page, 'Cerca estrazione').click()
  // This is an answer that says KO, not a failed status. The calendar still turns to May and
  // offers a retry of its own.
  operator.fail(`${MARBO}/calendarioMensile.json`, { kind: 'refusal', esito: 'KO' })
  await button(calendar(page), 'Precedente').click()
  await expect(calendar(page)).toContainText('Maggio 2026')
  await expectAccessible(page)
  await retry(calendar(page)).click()

  operator.fail(`${MARBO}/estrazioniMensile.json`, { kind: 'status', status: 500 })
  await button(calendar(page), '9').click()
  await expect(page.getByText('Servizio non disponibile.')).toBeVisible()
  await expect(draw(page)).toHaveCount(0) // that of another day would pass for the sought one
  // The retry has to ask for the sought 9 May again and not fall back on the newest draw.
  await retry(page).click()
  await expect(openDay(page)).toContainText('9 Maggio 2026')
})

test('takes its loading cover along when the player leaves', async ({ page, operator }) => {
  await openApp(page)
  // The answer is held back for twenty seconds, so that the cover is still up when the player goes
  // back.
  operator.fail(`${TEN_MARBO}/raccolteFrequentiGiornaliere.json`, { kind: 'late', delayMs: 20_000 })
  const links = page.getByRole('navigation', { name: 'Altro su 10eMarbo' })
  await links.getByRole('button', { name: 'Archivio estrazioni' }).click()
  // It is enough that the heading is in the document, whether or not it can be seen during the
  // loading.
  await expect(page.getByRole('heading', { name: 'Archivio estrazioni' })).toBeAttached()
  await expect(cover(page)).toBeVisible()
  await page.goBack()
  await expect(cover(page)).toBeHidden()
  await expect(page).toHaveURL(/#\/home/)
})
