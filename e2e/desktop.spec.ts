/*
 * Checks how the app is laid out on a wide screen and used without a finger: the column and what
 * lies over it, focus moved by Tab, and the live window dragged by mouse. The expected positions
 * are plain pixels, so they hold only for the viewport set here.
 */
import type { Locator } from '@playwright/test'
import { expect, openApp, skipConsent, skipTutorial, startLiveDraw, test } from './steps/app'

/**
 * 430 pixels wide and centred in the viewport of 1440: (1440 - 430) / 2 = 505, and 505 + 430 =
 * 935.
 */
const COLUMN = { left: 505, right: 935 }

async function sidesOf(element: Locator) {
  const { x, width } = (await element.boundingBox())!
  return { left: Math.round(x), right: Math.round(x + width) }
}

test.use({ viewport: { width: 1440, height: 900 }, hasTouch: false })

test.beforeEach(({ page }) => skipTutorial(page))

test('with a mouse the app is a column, and so is what lies over it', async ({
  page,
  operator,
}) => {
  operator.clock.set('2025-12-04T12:57:20')
  await skipConsent(page)
  await openApp(page, '/?device=android') // only a phone gets push messages
  const numbers = page.locator('[data-name="estrazione10emarbo"] ol')
  await expect(numbers).toBeInViewport({ ratio: 1 })
  expect(await sidesOf(page.getByRole('main'))).toEqual(COLUMN)

  await page.getByRole('navigation').getByText('Conto Gioco').click()
  await page.getByRole('button', { name: /^Rivenditore/ }).click()
  await page.getByRole('button', { name: 'Filtri' }).click()
  const sheet = page.getByRole('dialog', { name: 'Filtri' })
  expect(await sidesOf(sheet)).toEqual(COLUMN)
  await sheet.getByRole('button', { name: 'Chiudi' }).click()

  await page.evaluate(() => window.brivana!.standIns.receivePush({ title: 'Ciao', body: 'Novità' }))
  // The message keeps 8 pixels from each side, so it spans 513 to 927.
  await expect
    .poll(() => sidesOf(page.locator('.push-message')))
    .toEqual({ left: COLUMN.left + 8, right: COLUMN.right - 8 })
})

test('by keys alone each card of a row comes into view', async ({ page }) => {
  await openApp(page)
  const row = page.locator('[data-name="QuickGames"]')
  await row.scrollIntoViewIfNeeded()
  await row.getByRole('button').first().focus()
  for (let step = 0; step < 6; step += 1) {
    await page.keyboard.press('Tab')
    // Fails as well if the focus leaves the row, so the row needs at least seven stops for the Tab
    // key.
    await expect(row.locator(':focus')).toBeInViewport({ ratio: 1 })
  }
})

test('the live window follows the mouse within the column, and a drag is no click', async ({
  page,
  operator,
}) => {
  startLiveDraw(operator)
  await openApp(page)
  const open = page.getByRole('button', { name: 'Guarda in una finestra' })
  const floating = page.getByRole('region', { name: 'Estrazione in diretta' })
  const close = floating.getByRole('button', { name: 'Chiudi' })

  async function dragByCloseButton(byX: number, byY: number) {
    // Measured for each drag, since the button travels with the window.
    const { x, y } = (await close.boundingBox())!
    await page.mouse.move(x + 5, y + 5)
    await page.mouse.down()
    await page.mouse.move(x + 5 + byX, y + 5 + byY)
    await page.mouse.up()
  }

  await open.click()
  await dragByCloseButton(60, 300)
  await page.mouse.move(700, 400) // over the window, with the button up
  // The drag moved the window 60 to the right and 300 down; the later move without a button must
  // add nothing.
  expect(await floating.boundingBox()).toMatchObject({ x: COLUMN.left + 65, y: 320 })
  // Far more than there is room for, so the window has to stop at the column's edge.
  await dragByCloseButton(500, 0)
  expect((await sidesOf(floating)).right).toBe(COLUMN.right)
  await close.press('Enter')
  await expect(floating).toBeHidden()

  await open.click()
  await dragByCloseButton(2, 2) // an unsteady click
  await expect(floating).toBeHidden()
})

test.describe('with a finger', () => {
  test.use({ hasTouch: true })

  test('the column is wider, and a phone on its side is filled', async ({ page }) => {
    await openApp(page)
    // 600 pixels wide and centred: (1440 - 600) / 2 = 420.
    expect(await sidesOf(page.getByRole('main'))).toEqual({ left: 420, right: 1020 })
    await page.setViewportSize({ width: 844, height: 390 })
    await expect.poll(() => sidesOf(page.getByRole('main'))).toEqual({ left: 0, right: 844 })
  })
})
