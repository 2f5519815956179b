/*
 * Checks the favourite plays: opening, removing, the combinations of a system, the link with
 * checked receipts, and a layout set by the operator. Most tests put sample cards into the
 * browser's storage before the app starts and then work on the page as a player would. Removal is
 * followed through a reload or into the archive, so that what was stored counts and not just what
 * is drawn. Changes to the operator's documents come before the app opens.
 */
import type { Page } from '@playwright/test'
import { SAMPLE_CARDS } from '../operator/bookings/sampleCards'
import { expect, expectAccessible, openApp, skipTutorial, test } from './steps/app'
import { camera, typeCode } from './steps/camera'
import { openTab } from './steps/game'

const FAVORITES = '/#/store/favorite'
const DEVELOPMENT = '/serviziFE/jsonrest/daily/getSviluppoSistemaIntegrale.json'
/**
 * Every card is a JSON text of its own, and openFavorites wraps the list in JSON again: the
 * storage holds an array of strings, not of objects.
 */
const SAMPLES = SAMPLE_CARDS.map((card) => JSON.stringify(card))

const cards = (page: Page) => page.getByRole('article')
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const tabBar = (page: Page) => page.getByRole('navigation', { name: 'Sezioni' })

/** Only once: a reload must find what the app has stored since. */
async function openFavorites(page: Page, texts: readonly string[], address = FAVORITES) {
  // An init script runs at each load of the page, hence the look at the key. An empty list is
  // stored as "[]", which counts as present.
  await page.addInitScript((stored) => {
    if (!localStorage.getItem('ZEVOMyCards')) localStorage.setItem('ZEVOMyCards', stored)
  }, JSON.stringify(texts))
  await openApp(page, address)
}

test.beforeEach(async ({ page, operator }) => {
  await skipTutorial(page)
  operator.clock.set('2025-12-04T10:00')
})

test('opens a card of every kind, one at a time, also on a small phone', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  // The first text is no valid JSON. It must cost neither the page nor the other cards: seven
  // cards are expected for seven details.
  await openFavorites(page, ['{damaged', ...SAMPLES])
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Preferite')
  const details = [
    /Vure\s*31/,
    'Zevoro Rez:',
    'Quaterna:',
    'Dalla prima estrazione disponibile',
    '20:30',
    'Sistema integrale',
    '13:00',
  ]
  const onePerGame = [0, 1, 4]
  await expect(cards(page)).toHaveCount(details.length)
  await expect(page.getByText('Vure non è piu giocabile')).toBeHidden()

  for (const [index, detail] of details.entries()) {
    const card = cards(page).nth(index)
    // The first card is open from the start; a click would close it.
    if (index > 0) await card.getByRole('button').click()
    await expect(card).toContainText(detail)
    // Opening a card has to close the one before it.
    await expect(page.getByRole('button', { expanded: true })).toHaveCount(1)
    // Content wider than its card would give a difference above 0, which shows up first at a width
    // of 320.
    expect(await card.evaluate((one) => one.scrollWidth - one.clientWidth)).toBe(0)
    if (onePerGame.includes(index)) await expectAccessible(page)
  }
})

test('removes favourites by keyboard, down to the games’ doors', async ({ page }) => {
  await openFavorites(page, SAMPLES.slice(0, 2))
  const sheet = page.getByRole('dialog', { name: 'Azioni della schedina' })
  const list = page.getByRole('region', { name: 'Schedine preferite' })
  const more = button(page, 'Altre azioni')

  // The locator must match one button, which holds as long as only the open card shows its
  // actions.
  await more.press('Enter')
  // The empty text belongs to a button without written words.
  await expect(sheet.getByRole('button')).toHaveText(['', 'Rimuovi dalle preferite', 'Modifica'])
  await expectAccessible(page)
  await page.keyboard.press('Escape')
  await expect(more).toBeFocused()

  await more.press('Enter')
  await button(page, 'Rimuovi dalle preferite').press('Enter')
  await expect(page.getByText('Schedina rimossa dalle preferite')).toBeVisible()
  // The button that opened the sheet has gone with its card, so the focus can't return there and
  // goes to the list.
  await expect(list).toBeFocused()

  // The card left after the reload shows that the removal was stored and that the init script
  // didn't put the samples back.
  await page.reload()
  await expect(cards(page)).toHaveText([/^Marbo/])
  await more.click()
  await button(page, 'Rimuovi dalle preferite').click()
  await expect(page.getByText('Nessuna giocata preferita')).toBeVisible()
  await expect(list.getByRole('button', { name: /^Gioca / })).toHaveCount(3)
  await expectAccessible(page)
})

test.describe('the combinations of a system', () => {
  // The failure provoked below makes the browser write an error with this status to the console.
  test.use({ expectedConsole: [/500/] })

  test('come at the second try, and the tab bar returns however they are left', async ({
    page,
    operator,
  }) => {
    await openFavorites(
      page,
      SAMPLES.filter((text) => text.includes('INTEGRALE')),
      '/#/store',
    )
    // The start at the store leaves an entry in the history beneath the favourites.
    await page.goto(FAVORITES)
    const link = button(page, '6 Giocate generate')
    const list = page.getByRole('dialog', { name: '6 giocate generate' })

    operator.fail(DEVELOPMENT, { kind: 'status', status: 500 })
    await link.click()
    await expect(page.getByRole('alertdialog')).toContainText('Servizio non disponibile.')
    await button(page, 'OK').click()

    // The fault was spent on the first try, so the same button must now succeed without a reload.
    await link.click()
    await expect(list.getByRole('list')).toHaveCount(6)
    await expect(list.getByRole('img', { name: 'Con Rodaz' })).toHaveCount(6)
    await expect(tabBar(page)).toBeHidden()
    await expectAccessible(page)
    await list.getByText('Chiudi').click()
    await expect(tabBar(page)).toBeVisible()
    await expect(link).toBeFocused()

    await link.click()
    await expect(list).toBeVisible()
    // The second way out: the browser's back closes the list and must restore the tab bar, just as
    // "Chiudi" did.
    await page.goBack()
    await expect(list).toBeHidden()
    await expect(tabBar(page)).toBeVisible()
  })
})

test('a play that was kept when its receipt was checked is known in the archive, at one price', async ({
  page,
}) => {
  await openApp(page)
  // Receipt, price at the check, and row in the archive. "3,00 €" and "3 €" are one price in two
  // notations; the constant tuple keeps the pattern's type apart from the texts.
  for (const [receipt, paid, row] of [
    ['10E-ATTESA', '3,00 €', /^10eMarbo .* 3 €/],
    ['DORA-SISTEMA', '6,00 €', /^Dorabella .* 6 €/i],
  ] as const) {
    await openTab(page, 'Verifica vincite')
    await typeCode(camera(page), `BRIVANA-${receipt}`)
    await expect(page.getByRole('heading', { name: `Hai giocato ${paid}` })).toBeVisible()
    await button(page, 'Aggiungi alle preferite').click()
    await button(page, 'Salva lo scontrino in app').click()
    await expect(page.getByText('Scontrino salvato in Archivio Giocate')).toBeVisible()

    await page.goto('/#/store/myArchive')
    await button(page, row).click()
    // The offer to remove shows that the archive knows the play as a favourite. Removing it also
    // leaves the list empty for the second receipt.
    await button(page, 'Rimuovi dalle preferite').click()
    await expect(button(page, 'Aggiungi alle preferite')).toBeVisible()
    await page.goto(FAVORITES)
    await expect(page.getByText('Nessuna giocata preferita')).toBeVisible()
  }
})

test('follows the operator’s layout, with the banners that it switches on', async ({
  page,
  operator,
}) => {
  const entry = (componentName: string, position: number, config = {}, title = '') => ({
    componentName,
    position,
    config,
    title,
    visible: true,
  })
  // The positions differ from the order in the array, and "Sconosciuto" comes first by position;
  // the page must still show just the two headings expected below.
  const components = [
    entry('Breadcrumb', 2, { title: 'Preferite' }),
    entry('Sconosciuto', 0),
    entry('QuickQR', 1, {}, 'Giocate veloci'),
    entry('QuickGames', 3, {}, 'Giocate precompilate'),
  ]
  operator.changeDocument('static/configurations.json', {
    storesConfigurations: { Favorite: { components } },
  })
  // The title is now given twice. The heading expected below is this one, not "Preferite" from the
  // layout.
  operator.changeDocument('info/data/config/storeConfig.json', {
    View: { Favorite: { Breadcrumb: { title: 'Le mie schedine' } } },
  })
  await openFavorites(page, [])

  await expect(page.getByRole('heading', { level: 2 })).toHaveText([
    'Giocate veloci',
    'Giocate precompilate',
  ])
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Le mie schedine')
  await expect(page.locator('#wrapper_banner_quickQR img').first()).toBeVisible()
  await expectAccessible(page)
})
