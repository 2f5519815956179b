/*
 * Opens the lists of late and frequent numbers from the game cards on the home and checks how many
 * entries each game shows. `openStatistics` enters from a card and `goBack` returns home, so a
 * test can visit several games in a row. The last two tests disturb the loading: one lets lists
 * fail and asks for them again, the other leaves while a list is held back. Their faults and holds
 * have to be in place before `openStatistics`, which sets off the requests.
 */
import type { Page } from '@playwright/test'
import { expect, expectAccessible, openApp, skipConsent, skipTutorial, test } from './steps/app'

const SERVICE = '/serviziFE/jsonrest'

const heading = (page: Page) =>
  page.getByRole('heading', { name: 'Numeri ritardatari e frequenti' })
/**
 * The cover that lies over the whole app while lists are loading.
 */
const cover = (page: Page) => page.locator('.loading--global')

async function openStatistics(page: Page, game: string) {
  const links = page.getByRole('navigation', { name: `Altro su ${game}`, exact: true })
  await links.getByRole('button', { name: 'Statistiche' }).click()
  // Asks for the heading in the document and not for the lists, so it returns while they may still
  // be on their way. The last test relies on that to find the cover up.
  await expect(heading(page)).toBeAttached()
}

async function goBack(page: Page) {
  await page.getByRole('button', { name: 'Indietro', exact: true }).click()
  await expect(page).toHaveURL(/#\/home/)
}

test.beforeEach(async ({ page, operator }) => {
  await skipTutorial(page)
  await skipConsent(page)
  // Fixes what counts as the latest draw: on 11/06/2026 the Marbo lists have to name the one of
  // 09/06/2026.
  operator.clock.set('2026-06-11T18:52:20')
})

test('the 10eMarbo card leads to the lists of the five-minute draws', async ({ page }) => {
  await openApp(page)
  await openStatistics(page, '10eMarbo')
  const vure = page.getByRole('button', { name: 'FREQUENTI GONG' })
  await expect(vure).toHaveAttribute('aria-expanded', 'false')
  // The panels start closed, and the entries are counted once theirs has been opened.
  await vure.click()
  await expect(page.getByText(/è uscito per \d+ estrazioni/)).toHaveCount(3)
  await page.getByRole('button', { name: 'RITARDATARI D’ORO' }).click()
  await expect(page.getByText(/in ritardo da \d+ estrazioni/)).toHaveCount(6)
  await expectAccessible(page)
  await goBack(page)
})

test('the Marbo card leads to the lists of each wheel', async ({ page }) => {
  await openApp(page)
  await openStatistics(page, 'Marbo')
  await page.getByRole('button', { name: 'Ritardatari Assoluti' }).click()
  await expect(page.getByText('Dati aggiornati al concorso del 09/06/2026')).toBeVisible()
  await expect(page.getByRole('row')).toHaveCount(12)
  await page.getByRole('button', { name: "Ritardatari D'oro" }).click()
  await expect(page.getByRole('listitem')).toHaveCount(110)
  await expectAccessible(page)
  await goBack(page)
})

test('the Dorabella card leads to five lists', async ({ page }) => {
  await openApp(page)
  await openStatistics(page, 'Dorabella')
  // Five entries a list: three lists of late numbers make 15 and two of frequent ones 10, which
  // are the 25 items counted after the retry further down.
  await expect(page.getByText(/in ritardo da \d+ estrazioni/)).toHaveCount(15)
  await expect(page.getByText(/è uscito per \d+ estrazioni/)).toHaveCount(10)
  await expect(cover(page)).toBeHidden()
  await expectAccessible(page)
  await goBack(page)
})

test('a list that fails leaves the others, and all that fail can be asked for again', async ({
  page,
  operator,
  expectedConsole,
}) => {
  expectedConsole.push(/Failed to load resource/)
  await openApp(page)
  // Planted after the start and before the lists are opened, so it meets the request of the
  // statistics page.
  operator.fail(`${SERVICE}/marbo/frequenti.json`, { kind: 'refusal', esito: 'KO' })
  await openStatistics(page, 'Marbo')
  const panels = page.locator('.accordion')
  // Four panels in this order: the failed list leaves no empty panel behind. After the retry the
  // fifth is there.
  await expect(panels).toHaveText([
    'Ritardatari Assoluti',
    'Ritardatari per ruota',
    "Ritardatari D'oro",
    "Frequenti D'oro",
  ])
  await page.getByRole('button', { name: 'Riprova' }).click()
  await expect(panels).toHaveCount(5)
  await goBack(page)

  for (const name of ['frequenti', 'ritardatari', 'ritardatariAssoluti', 'ritardatariOvertime']) {
    operator.fail(`${SERVICE}/daily/${name}.json`, { kind: 'status', status: 500 })
  }
  // An answer that arrives with success but is not JSON has to count as a failure like the four
  // error statuses.
  operator.fail(`${SERVICE}/daily/frequentiOvertime.json`, { kind: 'text', text: '<html>' })
  await openStatistics(page, 'Dorabella')
  await expect(cover(page)).toBeHidden()
  await expect(page.getByText('Servizio non disponibile.')).toBeVisible()
  // The notice that statistics are still to come is a different case and must not stand in for a
  // failure.
  await expect(page.getByText('Le statistiche saranno disponibili quando')).toHaveCount(0)
  await expectAccessible(page)
  await page.getByRole('button', { name: 'Riprova' }).click()
  await expect(page.getByRole('listitem')).toHaveCount(25)
  await goBack(page)
})

test('a player who does not wait takes the cover along, and meets nothing later', async ({
  page,
  operator,
}) => {
  // The promise's function runs at once, so `release` is the real one before the route can use it;
  // the empty function just gives the variable a first value.
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  // Holds the request until `release` is called, which keeps the cover up for as long as the test
  // needs it.
  await page.route(/daily\/frequenti\.json/, (route) => released.then(() => route.continue()))
  await openApp(page)
  await openStatistics(page, 'Dorabella')
  await expect(cover(page)).toBeVisible()
  // The browser's own step back needs no button of the page, which the cover may be lying over.
  await page.goBack()
  await expect(page).toHaveURL(/#\/home/)
  await expect(cover(page)).toBeHidden()

  // Set up before `release`, or the answer could come through before anyone listens.
  const answered = page.waitForResponse(/daily\/frequenti\.json/)
  release()
  await answered
  await openStatistics(page, 'Marbo') // a step in which a next question would have been sent
  await expect(page.getByRole('button', { name: 'Ritardatari Assoluti' })).toBeVisible()
  // The list after the held one was never asked for: leaving has ended the series, and the late
  // answer did not set it going again.
  expect(operator.requests.list(`${SERVICE}/daily/ritardatari.json`)).toEqual([])
})
