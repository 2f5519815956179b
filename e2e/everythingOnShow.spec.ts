/*
 * Walks through what the home offers and checks that it opens something and can be left again. One
 * test follows a lottery ticket from the banner to the player's own plays; the others are
 * generated from the operator's home configuration, one for each section. Those tests build the
 * section whole, note its labels, then press the controls by index and return home after each, so
 * the order of controls must stay the same between visits.
 */
import type { Locator, Page } from '@playwright/test'
import { HOME_CONFIG } from '../operator/resources/homeConfig'
import { startAsPlayer } from './steps/account'
import { expect, openApp, skipTutorial, test } from './steps/app'
import { button, message, openTab, WITHOUT_MOTION } from './steps/game'
import { frames, partnerPage as shop } from './steps/partnerPage'

/** What these do shows on the home itself. */
const STAYS_ON_HOME = /^(Apri la scheda|Mostra i dettagli|Precedente|Successivo)/

/** The row of quick plays has no end: it begins again. */
const LONGEST_ROW = 8

const section = (page: Page, name: string) => page.locator(`[data-name="${name}"]`)

const controls = (within: Locator) => within.getByRole('button').or(within.getByRole('link'))

/** Brings a section into view and all its cards: both are built only then. */
async function showWhole(shown: Locator) {
  // Scrolling is part of the retry: what is built above can push the section out of view again.
  // The short timeout leaves room for further tries.
  await expect(async () => {
    await shown.evaluate((element) => element.scrollIntoView({ block: 'center' }))
    await expect(controls(shown).first()).toBeVisible({ timeout: 1000 })
  }).toPass()
  const places = await shown.locator('.carousel__slide').all()
  for (const place of places.slice(0, LONGEST_ROW)) {
    await place.scrollIntoViewIfNeeded()
    await expect(controls(place).first()).toBeVisible()
  }
}

test.use(WITHOUT_MOTION)

test.beforeEach(({ page }) => skipTutorial(page))

test('the home’s banner leads to a lottery ticket, which then stands among the player’s own', async ({
  page,
  operator,
}) => {
  test.slow()
  await startAsPlayer(page, operator)
  await openTab(page, 'Home')
  await showWhole(section(page, 'bannerNivarra'))
  await button(section(page, 'bannerNivarra'), 'Scopri').click()
  await expect(page).toHaveURL(/#\/home\/nivarra$/)
  await button(page, 'Acquista').click()
  await button(shop(page), 'G 045927').click()
  await button(shop(page), 'Acquista a 5 €').click()
  await expect(shop(page).getByRole('definition').first()).toHaveText('G 045927')

  await openTab(page, 'Home')
  await showWhole(section(page, 'BoxNivarra'))
  await button(section(page, 'BoxNivarra'), 'Vedi i tuoi biglietti').click()
  await expect(shop(page).getByRole('heading')).toHaveText('I tuoi biglietti')
  await expect(button(shop(page), 'G 045927')).toBeVisible()

  await openTab(page, 'Giocate')
  // The partner's frame must be gone first, so that the ticket is then found in the app's own
  // list.
  await expect(frames(page)).toHaveCount(0)
  await button(page, /Biglietti online Nivarra/).click()
  await expect(page.locator('.plays').getByRole('listitem').first()).toContainText('G 045927')
})

/** Whether the player sees the home and nothing over it. */
async function isHomeInSight(page: Page) {
  // Looks at what lies in the middle of the window. The count of dialogs covers a box that leaves
  // the middle free.
  const isOnTop = await page.evaluate(() =>
    Boolean(document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('.home')),
  )
  return isOnTop && (await page.getByRole('dialog').count()) === 0
}

/** Without what lies under a message or the camera. */
const reachable = (page: Page) => page.locator(':not([inert] *)')

/** Every screen has a button for it; a game asks first, and a later step leads back one by one. */
async function leave(page: Page) {
  const exit = page
    .getByRole('button', { name: /^(Indietro|Chiudi|ESCI|Home)$/ })
    .or(button(message(page), 'Conferma'))
    .and(reachable(page))
  // Looks before it clicks, so a control that only opened an outside page needs no exit. Several
  // screens may lie on each other; the last matching button is tried, and a button that vanishes
  // costs one second.
  await expect(async () => {
    if (!(await isHomeInSight(page))) await exit.last().click({ timeout: 1000 })
    expect(await isHomeInSight(page)).toBe(true)
  }).toPass()
}

for (const { name } of HOME_CONFIG.sortComponents) {
  test(`all that the home’s section ${name} offers opens, and can be left`, async ({
    page,
    context,
  }) => {
    test.slow()
    // Counts pages opened outside the app. They are closed at once, and the count returns to 0
    // after each control, so one popup can't vouch for the next control.
    let outside = 0
    context.on('page', (opened) => {
      outside += 1
      void opened.close()
    })
    await openApp(page)
    const shown = section(page, name)
    await showWhole(shown)
    const labels = await controls(shown).evaluateAll((all) =>
      all.map((one) => one.getAttribute('aria-label') ?? one.textContent ?? ''),
    )
    // A section without controls would otherwise pass with nothing tried.
    expect(labels).not.toEqual([])

    for (const [index, label] of labels.entries()) {
      if (STAYS_ON_HOME.test(label)) continue
      await test.step(label, async () => {
        // The home may have been rebuilt since the last visit; with cards still missing, the index
        // would point to another control.
        await showWhole(shown)
        await controls(shown).nth(index).click()
        await expect.poll(async () => outside > 0 || !(await isHomeInSight(page))).toBe(true)
        const waiting = page.getByRole('status', { name: 'Caricamento in corso' })
        await expect(waiting.and(reachable(page))).toHaveCount(0)
        await expect(message(page)).toHaveCount(0)
        // Matches "non disponibile" as well as "non sono ancora disponibili".
        await expect(page.getByText(/non (è |sono )?(ancora )?disponibil/i)).toHaveCount(0)
        outside = 0
        await leave(page)
      })
    }
  })
}
